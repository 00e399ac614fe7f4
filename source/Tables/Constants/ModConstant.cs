namespace Overdrift.Tables;

public static class ModConstant
{
    /// <summary>The six places where a car takes a part.</summary>
    public enum ModType
    {
        UNKNOWN = -1,
        EMPENNAGE = 0,
        AIRPOART = 1,
        WHEEL = 2,
        SPOILER = 3,
        SHELL = 4,
        AIRMODEL = 5,
    }
}
