namespace Overdrift.Game;

/// <summary>Where the player stands on the ladder, and what the server last said about it.</summary>
public sealed class LadderEntity
{
    /// <summary>The ladder score.</summary>
    public int _integral { get; set; }
    public List<LadderPlayer> _topListList { get; set => field = value ?? []; } = [];
    /// <summary>Newest first.</summary>
    public List<LadderRecord> _recount { get; set => field = value ?? []; } = [];
    public Dictionary<int, float>? _fastRecord { get; set; }
    /// <summary>Seconds of the fastest race on the track of the last match.</summary>
    public string? _fast { get; set; }
    /// <summary>Season awards that wait for the player.</summary>
    public LadderAward? _reward { get; set; }
    /// <summary>They have come, and the player has not read of them yet.</summary>
    public bool _isRewardNew { get; set; }
    public string _seasonId { get; set; } = "";
    public string? _startTime { get; set; }
    public string? _endTime { get; set; }
    public string? _seasonAwardInfo { get; set; }
    /// <summary>The last race of each account, until a server has said what it brings.</summary>
    public Dictionary<uint, List<PlayerRankInfo>> _unsettled { get; set => field = value ?? []; } = [];
    /// <summary>The special item for the next race.</summary>
    public UserConstant.PropType _curId { get; set; }
    /// <summary>Special items are on offer before a match.</summary>
    public bool _isHasSupply { get; set; }

    public void setSeasonId(SeasonInfoRespMsg log)
    {
        (_startTime, _endTime) = (log.startTime, log.endTime);
        (_integral, _isHasSupply, _seasonId) = (log.integral, log.isHasSupply, log.id);
    }

    public void setSeasonId(SeasonConfigRes log)
    {
        (_startTime, _endTime, _seasonAwardInfo) = (log.startTime, log.endTime, log.desc);
        if (int.TryParse(log.integral, out int score)) _integral = score;
        _seasonId = log.id;
    }
}

/// <summary>One of the best.</summary>
public sealed class LadderPlayer
{
    public string _machineId = "";
    public int _head;
    public byte _roleId, _roleLevel;
    public int _integral, _grade;
    public string _name = "";
    public CarInfo _carInfo = new();
}

/// <summary>A ladder race that the player drove.</summary>
public sealed class LadderRecord
{
    public string _trackName = "";
    public int _rank;
    /// <summary>Ladder points won or lost.</summary>
    public float _getGrade;
    public int _carId;
    public float _time;
    public string _date = "";
}

public sealed class LadderAward
{
    public List<AwardInfo> _awardInfo { get; set; } = [];
}

public sealed class AwardInfo
{
    public int id, seasonId;
    public string des = "";
    /// <summary>The ladder score before and after.</summary>
    public int start, end;
    public Dictionary<UserConstant.PropType, int> _awardMap = [];
}

/// <summary>What a rank pays the first time, under its emblem.</summary>
public sealed class LadderAwardData
{
    public string _pictureName = "";
    public int _firstGoldAward, _firstAppAward;
    public string _awardDes = "";
}

/// <summary>An award and the words for it.</summary>
public sealed class AwardDes
{
    public Dictionary<UserConstant.PropType, int> _num = [];
    public string _des = "";
}

/// <summary>A player who won something in the last season.</summary>
public sealed class LadderAwardInfo
{
    /// <summary>The device that the player plays on.</summary>
    public string _id = "";
    public string _name = "", _items = "";
}
