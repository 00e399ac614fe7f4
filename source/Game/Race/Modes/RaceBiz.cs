namespace Overdrift.Game;

/// <summary>Sets races up: which one, on which track, who drives in it.</summary>
public sealed partial class RaceBiz
{
    /// <summary>The player's own picture, shown on their car.</summary>
    public string headURL = EntityManager.Instance._userEntity.headURL;

    /// <summary>Of the race being set up or run.</summary>
    public StageConstant.CompetitionType _competitionType { get; set; }
    public CompetitionData? _competitionData { get; set; }
    /// <summary>The player's car as it is raced.</summary>
    public CarInfo? _playerCarRaceData { get; set; }
    /// <summary>The last licence test was not passed.</summary>
    public bool _isLicenseFail { get; set; }
}
