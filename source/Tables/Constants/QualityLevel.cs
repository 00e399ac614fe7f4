namespace Overdrift.Tables;

/// <summary>How much a machine can draw.</summary>
public enum QualityLevel
{
    UNONWN,
    WORST,
    LOW,
    MID,
    HIGH,
}
