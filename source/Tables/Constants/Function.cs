namespace Overdrift.Tables;

/// <summary>The parts of the game that a new player may have to earn.</summary>
public enum Function
{
    UNKNOWN,
    ROLE,
    REFIT,
    LADDER,
    ACHIEVEMENT,
    DEBUG,
    LICENSE,
    SIGNIN,
}

/// <summary>What has to hold before a function opens or a lesson starts.</summary>
public enum ConditionType
{
    None,
    Level,
    Role,
    Function,
    Secene,
    GameSatate,
    ExistView,
    NotExistView,
    FinishGuideId,
    DeleyTime,
    WayPoint,
    RankScore,
    HasBeatLevel,
    HasNumber,
    CURLEVEL,
    HasName,
    HasNetworkBlock,
    GarageLevel,
    GreaterNumber,
}
