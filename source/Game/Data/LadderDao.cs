/*
 * Reads the ladder's tables and keeps the player's standing. The ranking and award tables are cut
 * into groups by picture, and the two grade tables are joined into tiers by loadLadderRuleData. A
 * table load replaces its earlier result, so it can be repeated. loadData puts the standing into
 * EntityManager, and saveData writes it from there.
 */
namespace Overdrift.Game;

/// <summary>The ladder's grades, tracks, awards and score rule, and where the player stands on it.</summary>
public sealed class LadderDao
{
    public const string KEY_LADDER = "LadderEntity", KEY_LADDER_ONLINE = "LadderOnline",
        RANKING_PATH = "System/ranking_rangking.qv", AWRAD_PATH = "System/ranking_award.qv", RANK_AI_PATH = "Item/ladderAI_data.qv",
        ladder_Race_Data = "Stage/stage_ladder.qv", ELO_Data_Path = "Item/ELO_data.qv";

    /// <summary>Rows of one picture after another make a group.</summary>
    public Dictionary<int, List<RankingData>> _ladder { get; private set; } = [];
    public Dictionary<int, List<AwardData>> _awrad { get; private set; } = [];
    public List<LadderRaceData> _ladderData { get; private set; } = [];
    public List<ELOData> _ELODataMap { get; private set; } = [];
    public List<LadderRuleData> _ladderRuleMap { get; private set; } = [];
    public Dictionary<int, SmallGradeData> _smallMap { get; private set; } = [];
    public List<BigGradeData> _bigMap { get; private set; } = [];
    public List<LadderAIData> _ai { get; private set; } = [];

    public void loadDataFromRankingData() => _ladder = group(TableFile.Load<RankingData>(RANKING_PATH), row => row._pictureName);
    public void loadDataFromAwardData() => _awrad = group(TableFile.Load<AwardData>(AWRAD_PATH), row => row._pictureName);
    public void loadRaceData() => _ladderData = TableFile.Load<LadderRaceData>(ladder_Race_Data);
    public void loadELOData() => _ELODataMap = TableFile.Load<ELOData>(ELO_Data_Path);
    public void loadDataFromRankingAIData() => _ai = TableFile.Load<LadderAIData>(RANK_AI_PATH);

    /// <summary>
    /// Groups get the keys 0, 1, 2 in table order, with a new one wherever the picture differs from
    /// the row before. Pictures a, a, b, a give group 0 with two rows and groups 1 and 2 with one
    /// each, so moving rows in the table changes the groups and their numbers.
    /// </summary>
    static Dictionary<int, List<T>> group<T>(List<T> rows, Func<T, string> picture)
    {
        var groups = new Dictionary<int, List<T>>();
        for (int i = 0; i < rows.Count; i++)
        {
            // The test for the first row opens group 0, so that rows[i - 1] is not read at 0 and
            // the line below finds a group to add to.
            if (i == 0 || picture(rows[i]) != picture(rows[i - 1])) groups[groups.Count] = [];
            groups[groups.Count - 1].Add(rows[i]);
        }
        return groups;
    }

    public void loadLadderRuleData()
    {
        _bigMap = TableFile.Load<BigGradeData>("Item/ladder_long.qv");
        _smallMap = [];
        // Of two rows with the same grade the first stays. The map must be full before the tiers
        // are built, as they look their steps up in it.
        foreach (var row in TableFile.Load<SmallGradeData>("Item/ladder_short.qv")) _smallMap.TryAdd(row._grade, row);
        // A tier lists its steps by number: "3,,4" skips the empty piece and gives the rows of
        // grades 3 and 4 in that order. A grade that the short table lacks, or one that is not a
        // number, throws and leaves the old tiers in place.
        _ladderRuleMap = _bigMap.ConvertAll(big => new LadderRuleData
        {
            _smallMap = [.. big._allGrade.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(grade => _smallMap[int.Parse(grade)])],
            _tex = big._tex,
            _awardMap = QVParseUtil.parseDictionary<UserConstant.PropType, int>(big._award),
            _awardDes = big._awardDes,
            _firAwardMap = QVParseUtil.parseDictionary<UserConstant.PropType, int>(big._firAward),
            _firAwardDes = big._firAwardDes,
        });
    }

    /// <summary>A server has a ladder of its own: on it nobody loses the place that he has alone.</summary>
    static string key => DebugConfig.s_isConsoleGame ? KEY_LADDER : KEY_LADDER_ONLINE;

    public void loadData()
    {
        // Older saves have one for both.
        var saved = PlayerPrefsHelper.Get<LadderEntity>(key) ?? PlayerPrefsHelper.Get<LadderEntity>(KEY_LADDER);
        EntityManager.Instance._ladderEntity = saved ?? new();
        // This writes when neither key held anything. A standing found under the other key gets to
        // its new key with the next saveData.
        if (saved == null) saveData();
    }

    public void saveData() => PlayerPrefsHelper.Save(key, EntityManager.Instance._ladderEntity);
}

/// <summary>A tier of the ladder with its steps, low to high.</summary>
public sealed class LadderRuleData
{
    public List<SmallGradeData> _smallMap { get; set; } = [];
    public string _tex { get; set; } = "";
    public Dictionary<UserConstant.PropType, int> _awardMap { get; set; } = [];
    public string _awardDes { get; set; } = "";
    public Dictionary<UserConstant.PropType, int> _firAwardMap { get; set; } = [];
    public string _firAwardDes { get; set; } = "";
}
