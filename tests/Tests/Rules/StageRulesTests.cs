/*
 * Checks how a race's statistics become stars, unlocked stages and gold. Tests overwrite rows of
 * the loaded stage table with conditions or pay figures of their own, build a RaceStatistics and
 * ask the stage rules for the result. The exception is the test that every star can be won, which
 * judges the table as loaded. Fields left out of a RaceStatistics are zero, which counts as a good
 * result wherever less is better.
 */
using static Overdrift.Tables.StageConstant;
using ConditionType = Overdrift.Tables.StageConstant.ConditionType;
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Tests;

/// <summary>Stars, the way to the next stage, and what a race pays.</summary>
public sealed class StageRulesTests : LoadedGame
{
    /// <summary>
    /// Stages are numbered from 1 and the list from 0. Conditions are parted by semicolons, and
    /// their order is the order of the stars.
    /// </summary>
    static void askFor(byte stage, string conditions) => Tables._stageDao._stageList[stage - 1]._passCondition = StageCondition.ParseList(conditions);

    [Fact]
    public void A_win_opens_the_next_stage_and_stars_stay()
    {
        askFor(2, "RANK,3;DRIFT_METER,200;COLLISION_TIMES,2");
        var stage = State._stageEntity._stageInfoList[1];
        stage._isUnlock = stage._isNew = true;

        // Fourth place misses RANK,3, and that alone withholds the other stars, though 900 beats
        // 200 and no collision is within the limit of 2.
        Assert.Equal([false, false, false], Rules._stageBiz.getCurStarArr(new() { _finalRank = 4, _runtimeDriftDis = 900 }, 2));
        // Even a lost race takes away the stage's new mark.
        Assert.False(stage._isNew || stage._gainStarMap.ContainsValue(true));
        Assert.Equal(2, Rules._stageBiz.getCurUnlockMaxStage());
        Assert.False(State._roleEntity._roleMap[0]._isUnLock);

        // Rank 3 and drift 200 meet their limits exactly and count; 3 collisions are one more than
        // the 2 allowed.
        Assert.Equal([true, true, false], Rules._stageBiz.getCurStarArr(new() { _finalRank = 3, _runtimeDriftDis = 200, _collisionTimes = 3 }, 2));
        Assert.True(State._stageEntity._stageInfoList[2] is { _isUnlock: true, _isNew: true } && State._roleEntity._roleMap[0]._isUnLock);

        // The answer covers this race alone, so the drift star won before shows as false here,
        // while the saved map read after the restart holds all three.
        Assert.Equal([true, false, true], Rules._stageBiz.getCurStarArr(new() { _finalRank = 1 }, 2));
        Restart();
        Assert.Equal([true, true, true], State._stageEntity._stageInfoList[1]._gainStarMap.Values);
        Assert.Equal(3, Rules._stageBiz.getCurUnlockMaxStage());

        // The last stage has no next one to unlock, so winning it must not reach past the list. It
        // also has one condition here, and the answer still has three places.
        byte last = (byte)Tables._stageDao._stageList.Count;
        askFor(last, "RANK,1");
        Assert.Equal([true, false, false], Rules._stageBiz.getCurStarArr(new() { _finalRank = 1 }, last));
    }

    /// <summary>Elapsed 58 s, two collisions at 1.5 s each: too late against the clock, in time elsewhere.</summary>
    [Theory]
    [InlineData(CompetitionType.TIME, "LIMIT_TIME,60", true, false)]
    [InlineData(CompetitionType.CLASICAL, "LIMIT_TIME,60", true, true)]
    [InlineData(CompetitionType.CLASICAL, "LIMIT_TIME,60", false, false)]
    [InlineData(CompetitionType.CLASICAL, "RANK,3", false, false)]
    [InlineData(CompetitionType.CLASICAL, "COLLISION_TIMES,2", false, true)]
    [InlineData(CompetitionType.CLASICAL, "USE_CAR_STAR,3_4", false, true)]
    [InlineData(CompetitionType.CLASICAL, "USE_CAR_STAR,2_5", true, false)]
    [InlineData(CompetitionType.CLASICAL, "ITEM_FINISH,0", true, false)]
    public void A_star_is_judged(CompetitionType type, string condition, bool isOver, bool isGained)
    {
        // Against the clock 58 + 2 × 1.5 = 61 exceeds 60. The time and rank stars wait for the end
        // of the race, while the collision star already shows during it. USE_CAR_STAR lists the
        // allowed qualities and is no range: quality 4 passes 3_4 but fails 2_5.
        askFor(1, condition);
        (Rules._raceBiz._competitionType, Rules._raceBiz._competitionData) = (type, new TimeCompetitionData { _reduceTime = 1.5f });
        var statistics = new RaceStatistics { _eclipse_time = 58, _collisionTimes = 2, _finalRank = 1, _carQuality = 4 };
        Assert.Equal([isGained, false, false], Rules._stageBiz.getCurStarArrRuntime(statistics, 1, isOver).Select(star => star._isOk));
    }

    /// <summary>Each has a number of its own here: whoever reads the wrong one is found out.</summary>
    [Theory]
    [InlineData(ConditionType.DRIFT_METER, 1, true)]
    [InlineData(ConditionType.NOS_TIME, 2, true)]
    [InlineData(ConditionType.CD_OVERTAKE, 3, true)]
    [InlineData(ConditionType.COLLISION_TIMES, 4, false)]
    [InlineData(ConditionType.MAX_SPEED, 5, true)]
    [InlineData(ConditionType.LEAD_DISTANCE_PASS, 6, true)]
    [InlineData(ConditionType.COLLISION_WALL, 7, false)]
    [InlineData(ConditionType.ACC_TIME, 8, true)]
    [InlineData(ConditionType.FLY_TIMES, 9, true)]
    [InlineData(ConditionType.FLY_TIME, 10, true)]
    [InlineData(ConditionType.SINGLE_CYCLE_TIME, 11, false)]
    [InlineData(ConditionType.ITEM_TIEMS, 12, true)]
    [InlineData(ConditionType.RANK, 13, false)]
    public void Each_kind_of_star_has_its_own_measure(ConditionType type, int measured, bool wantsMuch)
    {
        var race = new RaceStatistics
        {
            _runtimeDriftDis = 1, _runtimeNosTime = 2, _beyondCount = 3, _collisionTimes = 4, _maxSpeed = 5, _beyondSecond = 6, _collisionWallTimes = 7,
            _runtimeAccTime = 8, _flyTimes = 9, _runtimeFlyTime = 10, _singleCycleTime = 11, _itemTimes = 12, _finalRank = 13,
        };
        bool IsGained(int value) => Rules._stageBiz.isGainStar(race, new() { _type = type, _value = value });
        Assert.Equal(measured, Rules._stageBiz.getStarValueRuntime(race, new() { _type = type }));
        // Reaching the wanted value exactly always counts. MAX_SPEED measured as 5 fails a wanted
        // 6 and passes 4; RANK measured as 13 passes 14 and fails 12.
        Assert.Equal((!wantsMuch, true, wantsMuch), (IsGained(measured + 1), IsGained(measured), IsGained(measured - 1)));
    }

    [Fact]
    public void Every_star_can_be_won()
    {
        var best = new RaceStatistics { _finalRank = 1, _eclipse_time = 60, _runtimeDriftDis = 5000, _runtimeNosTime = 60, _beyondCount = 20, _maxSpeed = 400 };
        Assert.All(Tables._stageDao._stageList, stage => Assert.All(stage._passCondition, star => Assert.True(Rules._stageBiz.isGainStar(best, star))));
    }

    [Theory]
    [InlineData(CompetitionType.CLASICAL, 3, 810)]
    [InlineData(CompetitionType.TIME, 1, -50)]
    [InlineData(CompetitionType.PURSUIT, 2, 960)]
    [InlineData(CompetitionType.ITEM_NORMAL, 7, 960)]
    [InlineData(CompetitionType.ITEM_NORMAL, 6, 951)]
    [InlineData(CompetitionType.LICENSE, 1, 0)]
    public void A_place_pays(CompetitionType type, int rank, int gold)
    {
        // The classical case fits 3 × -50 + 960 = 810. Time and pursuit get the entry at the
        // place's own position: -50 for the first, 960 for the second.
        Tables._stageDao._stageList[0]._passArawdParamsArr = [-50, 960];
        Assert.Equal(gold, Rules._stageBiz.getResultAwardGold(1, rank, type));
    }

    [Theory]
    [InlineData(ConditionType.DRIFT_METER, 500, 50)]
    [InlineData(ConditionType.DRIFT_METER, 100, 30)]
    [InlineData(ConditionType.COLLISION_TIMES, 301, 0)]
    [InlineData(ConditionType.MAX_SPEED, 100, 0)]
    public void Driving_pays_up_to_a_limit(ConditionType type, int amount, int gold)
    {
        // Drift of 500 is cut to 300, giving 300 × 0.1 + 20 = 50, and 100 gives 10 + 20 = 30. For
        // collisions 300 is the most that still pays, so 301 earns nothing.
        Tables._stageDao._stageList[0]._resultStatisticsParamsArr = [0.1f, 300, 20];
        var statistics = new RaceStatistics { _runtimeDriftDis = amount, _collisionTimes = amount, _maxSpeed = amount };
        Assert.Equal(gold, Rules._stageBiz.getStatisticsGlod(1, statistics, type));
    }

    [Theory]
    [InlineData(101, 50)]
    [InlineData(103, 52)]
    public void Cards_pay_a_part_of_the_places_gold_on_top(int gold, int extra)
    {
        // Halves go to the even number: 101 × 0.5 = 50.5 adds 50, and 103 × 0.5 = 51.5 adds 52.
        Tables._commonDao._commonDic[CommonDao.WEEK_CARD_GOLD_ADD] = "0.5";
        State._payEntity._weekCardEntity._isBuy = true;
        // A factor of 0 makes the place pay exactly the gold given, and the empty statistics list
        // keeps driving pay out of the sum.
        var stage = Tables._stageDao._stageList[0];
        (stage._passArawdParamsArr, stage._resultStatisticsArr) = ([0, gold], []);
        Assert.Equal(gold + extra, Rules._stageBiz.gainTotalResultAwardGlod(1, 1, CompetitionType.CLASICAL, new()));
        Assert.Equal(gold + extra, Wallet[PropType.GOLD]);
    }
}
