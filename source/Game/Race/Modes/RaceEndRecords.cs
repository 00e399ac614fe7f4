namespace Overdrift.Game;

/// <summary>How an item race ended, for its result screen.</summary>
public sealed class ItemEndData
{
    /// <summary>The player left before the end.</summary>
    public bool _isBreak;
    public int _stageId;
    /// <summary>First to last; a player who left stands last.</summary>
    public List<PlayRankInfo> _rank = [];
    /// <summary>What the ladder has paid already; null when it is still to be asked.</summary>
    public LadderSettleRespMsg? _paid;
}

public sealed class PlayRankInfo
{
    /// <summary>−1 for a car that has not finished.</summary>
    public float _time;
    public string _name = "";
    public float _integral;
    public string? _id;
    public short _carId;
}

/// <summary>What a ladder race brings.</summary>
public sealed class EndAward
{
    public int gold, extraGold, refit, addIntegral;
}

/// <summary>Who came over the line, in which place and after which time.</summary>
public sealed class BreakTapeData
{
    public long _uid;
    public byte _rank;
    public int _final_time;
}
