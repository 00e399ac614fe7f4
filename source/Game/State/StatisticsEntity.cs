namespace Overdrift.Game;

/// <summary>What the player has done since the game was started. Achievements compare it with their goals.</summary>
public sealed class StatisticsEntity
{
    public int _itemRaceNum, _itemRankFirst, _itemRankLast, _itemAttackNum, _itemDefenseNum, _itemAcc, _itemPickItemBox;
    /// <summary>Streaks of three and five wins; goals count on from these numbers.</summary>
    public const int FirstThreeWin = 8, FirstFiveWin = 9;
    public int _itemThreeWin = FirstThreeWin, _itemFiveWin = FirstFiveWin;
    public int _gold, _modMoney;
    /// <summary>Metres drifted, seconds of nitro and in the air, boards crossed.</summary>
    public float _drift, _accTime, _airTime;
    public int _accTimes;

    /// <summary>Ladder wins on the way to a streak.</summary>
    public int _threeCount { get; set; }
    public int _fiveCount { get; set; }
}
