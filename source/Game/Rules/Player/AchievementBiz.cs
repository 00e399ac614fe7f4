/*
 * Measures the player's progress against the achievement tables and moves each goal from UNFINISH
 * to DRAW to FINISH. check compares the stored goals of one kind with their rows: isFinish does
 * the measuring from statistics, wallet, drivers and parts, and update writes the result into the
 * achievement entity. receive pays a goal and closes it, while sort and getTotalData only read the
 * states that the last check left behind. Goals are matched to rows by id within a kind, and
 * saving is done kind by kind.
 */
using static Overdrift.Tables.AchievementConstant;

namespace Overdrift.Game;

/// <summary>Finds out which goals the player has reached, and lists them.</summary>
public sealed class AchievementBiz
{
    static AchievementDao tables => DaoManager.Instance._achievementDao;
    static AchievementEntity state => EntityManager.Instance._achievementEntity;

    public void checkAll()
    {
        // Only kinds in which a reward has become ready are written; a rate that merely moved
        // stays in memory here.
        foreach (var kind in AchievementDao.Kinds)
            if (check(kind)) tables.saveDataByType(kind);
    }

    /// <summary>
    /// These five refresh the goals in memory and report whether a reward has become ready; saving
    /// is left to the caller.
    /// </summary>
    public bool checkClasical() => check(AchievementType.CLASICAL);
    public bool checkItem() => check(AchievementType.ITEM);
    public bool checkRole() => check(AchievementType.ROLE);
    public bool checkMod() => check(AchievementType.MOD);
    public bool checkOther() => check(AchievementType.OTHER);
    bool check(AchievementType kind) => update(state[kind], tables.Rows(kind));

    /// <summary>True when a reward has become ready. What is ready or was taken never goes back.</summary>
    bool update(Dictionary<byte, AchievementInfoEntity> goals, Dictionary<byte, AchievementData> rows)
    {
        bool isNew = false;
        foreach (var (id, goal) in goals)
        {
            // A stored goal whose row is gone from the table is passed over and keeps its old
            // state and rate.
            if (!rows.TryGetValue(id, out var row)) continue;
            var measured = isFinish(row);
            // The rate is renewed for goals already reached or taken too, before the state is
            // looked at.
            goal._rate = measured._rate;
            // Only an open goal can move on, so a measure that sinks later, such as the ladder
            // score, takes no reward away.
            if (goal._state != State.UNFINISH || !measured._isFinish) continue;
            goal._state = State.DRAW;
            isNew = true;
        }
        return isNew;
    }

    /// <summary>Hands over what a goal pays, wherever the player is by now. False when it was taken before.</summary>
    public bool receive(AchievementType kind, byte id)
    {
        if (!AchievementDao.Kinds.Contains(kind) || !tables.Rows(kind).TryGetValue(id, out var row)) return false;
        // A goal that is not stored fails here just like one already taken.
        if (state[kind].GetValueOrDefault(id) is not { _state: not State.FINISH } goal) return false;
        // Closed before the payout and the check below, which moves open goals only and so cannot
        // offer this one again.
        goal._state = State.FINISH;
        BusinessManager.Instance._userBiz.gainPropAndSave(row._rewardDic);
        // The reward itself may count: gold paid here raises the gold total and can make another
        // goal of this kind ready. The save below then covers both changes.
        check(kind);
        tables.saveDataByType(kind);
        return true;
    }

    public bool isReceived(AchievementType kind, byte id) => AchievementDao.Kinds.Contains(kind) && state[kind].GetValueOrDefault(id) is { _state: State.FINISH };

    // ---- Measuring

    public AchievementFinishData isFinish(AchievementData row)
    {
        // The first number picks the task and the second is normally the goal. Two driver tasks
        // compare with a third number instead, and KEY_RoleThreeLevel uses the second as the
        // argument of its count.
        var task = row._complete;
        int goal = task[1];
        var (roles, parts) = (BusinessManager.Instance._roleBiz, BusinessManager.Instance._modBiz);
        var (player, done) = (EntityManager.Instance, EntityManager.Instance._statisticsEntity);
        return (TaskType)task[0] switch
        {
            TaskType.KEY_FinishClasic => hasAllStars(goal) ? new(true, 1) : new(false, 0),
            TaskType.KEY_JoinItem => count(done._itemRaceNum),
            TaskType.KEY_ItemNumOne => count(done._itemRankFirst),
            TaskType.KEY_ItemNumLast => count(done._itemRankLast),
            TaskType.KEY_ItemAttack => count(done._itemAttackNum),
            TaskType.KEY_ItemDefense => count(done._itemDefenseNum),
            TaskType.KEY_ItemAcc => count(done._itemAcc),
            TaskType.KEY_ItemThreeWin => count(done._itemThreeWin),
            TaskType.KEY_ItemFiveWin => count(done._itemFiveWin),
            TaskType.KEY_ItemPickItemBox => count(done._itemPickItemBox),
            TaskType.KEY_RANK => count(player._ladderEntity._integral),
            TaskType.KEY_Role => count(roles.getManCount()),
            TaskType.KEY_Licence => count(player._userEntity._licenseLevel),
            TaskType.KEY_RoleOneTotalLevel => reach(roles.getRoleMaxLevelCount(), task[2]),
            TaskType.KEY_RoleThreeLevel => reach(roles.getRoleUpdateOneLevel(goal), task[2]),
            TaskType.KEY_ModNum => count(parts.getModCount()),
            TaskType.KEY_ModOneSet => count(parts.getModPets()),
            // Every car brings one shell along.
            TaskType.KEY_ModShell => count(player._modEntity._ownMod[ModConstant.ModType.SHELL].Count - player._mountEntity._carOwnDic.Count),
            TaskType.KEY_Gold => count(done._gold),
            TaskType.KEY_ModMoney => count(done._modMoney),
            TaskType.KEY_PR => count(player._userEntity._PRValue),
            TaskType.KEY_Drift => measure(done._drift),
            TaskType.KEY_AccTime => measure(done._accTime),
            TaskType.KEY_AirTime => measure(done._airTime),
            TaskType.KEY_AccTimes => count(done._accTimes),
            _ => new(false, 0),
        };

        AchievementFinishData count(int number) => reach(number, goal);
        // The unrounded amount decides, the rounded one is for show: with a goal of 10, an amount
        // of 9.96 gives the rate 10 but is not finished.
        AchievementFinishData measure(float amount) => new(amount >= goal, (float)decimal.Round((decimal)amount, 1));
        static AchievementFinishData reach(int number, int goal) => new(number >= goal, number);
    }

    /// <summary>
    /// An unknown stage gives null, which is not true, so the goal stays open.
    /// </summary>
    static bool hasAllStars(int stage) => BusinessManager.Instance._stageBiz.getStageInfo(stage)?._gainStarMap.Values.All(star => star) == true;

    // ---- Lists

    public AchievementSortData getClasical() => sort(AchievementType.CLASICAL);
    public AchievementSortData getItem() => sort(AchievementType.ITEM);
    public AchievementSortData getRole() => sort(AchievementType.ROLE);
    public AchievementSortData getMod() => sort(AchievementType.MOD);
    public AchievementSortData getOther() => sort(AchievementType.OTHER);

    public AchievementSortData sort(AchievementType kind)
    {
        var rows = tables.Rows(kind);
        // Stored goals without a row are dropped first, as the lookup would fail on them. A state
        // that no goal has gives an empty group, not an error.
        var known = state[kind].Values.Where(goal => rows.ContainsKey(goal._Id)).ToLookup(goal => goal._state, goal => rows[goal._Id]);
        var (ready, taken) = (known[State.DRAW].ToList(), known[State.FINISH].ToList());
        // Open is whatever is neither ready nor taken, so a row with no stored goal is listed as
        // open too.
        return new(ready, [.. rows.Values.Except(ready).Except(taken)], taken);
    }

    /// <summary>All kinds together: rewards to take, open goals, past ones.</summary>
    public List<AchievementData> getTotalData()
    {
        // Sorted once into an array, because the result is walked three times. Rewards of all
        // kinds come first, then all open goals, then the past ones, each group in the order of
        // Kinds.
        var kinds = AchievementDao.Kinds.Select(sort).ToArray();
        return
        [
            .. kinds.SelectMany(kind => kind._drawDataList),
            .. kinds.SelectMany(kind => kind._noFinishDataList),
            .. kinds.SelectMany(kind => kind._finishDataList),
        ];
    }

    /// <summary>A reward waits, by what the player has done until now.</summary>
    public bool checkIsFinishAchievement()
    {
        checkAll();
        // Needs a row as well as the state, like sort, so that no reward is announced that the
        // lists would not show.
        return AchievementDao.Kinds.Any(kind => state[kind].Any(goal => goal.Value._state == State.DRAW && tables.Rows(kind).ContainsKey(goal.Key)));
    }
}

/// <summary>Whether a goal is reached, and how far it has come.</summary>
public readonly record struct AchievementFinishData(bool _isFinish, float _rate);

/// <summary>The goals of one kind: rewards to take, open ones, past ones.</summary>
public sealed record AchievementSortData(List<AchievementData> _drawDataList, List<AchievementData> _noFinishDataList, List<AchievementData> _finishDataList)
{
    /// <summary>
    /// Joined once on construction; a later change to one of the three lists does not show up here.
    /// </summary>
    public List<AchievementData> _sortDataList { get; } = [.. _drawDataList, .. _noFinishDataList, .. _finishDataList];
}
