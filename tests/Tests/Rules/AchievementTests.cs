/*
 * Checks how achievement goals are measured, sorted and saved. The tests set counters in the
 * shared State and let AchievementBiz compare them with the goals; an entry whose goal is reached
 * goes to DRAW, and one at FINISH sorts behind the others. Restart drops what was not saved, which
 * shows what survives.
 */
using static Overdrift.Tables.AchievementConstant;
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Tests;

public sealed class AchievementTests : LoadedGame
{
    static AchievementBiz Goals => Rules._achievementBiz;

    /// <summary>
    /// A task holds its kind, its target and for some kinds an id: 15,5,1 asks for driver 1 at
    /// level 5, and the same goal fails for driver 2 at level 1. A target of 0 does not count as
    /// reached by a progress of 0.
    /// </summary>
    [Theory]
    [InlineData("0,5", true, 1)]
    [InlineData("0,6", false, 0)]
    [InlineData("1,3", true, 3)]
    [InlineData("2,4", false, 3)]
    [InlineData("4,0", false, 0)]
    [InlineData("18,0", false, 0)]
    [InlineData("99,0", false, 0)]
    [InlineData("11,300", true, 320)]
    [InlineData("15,5,1", true, 1)]
    [InlineData("15,5,2", false, 1)]
    [InlineData("19,2", false, 1)]
    [InlineData("23,123", true, 123.4f)]
    [InlineData("24,124", false, 123.5f)]
    public void Goals_are_measured(string task, bool isReached, float progress)
    {
        foreach (byte star in new byte[] { 0, 1, 2 }) State._stageEntity._stageInfoList[4]._gainStarMap[star] = true;
        foreach (byte star in new byte[] { 0, 1 }) State._stageEntity._stageInfoList[5]._gainStarMap[star] = true;
        // Progress is told in tenths: 123.45 comes out as 123.4 and 123.46 as 123.5, which still
        // misses 124.
        var done = State._statisticsEntity;
        (done._itemRaceNum, done._itemRankFirst, done._drift, done._accTime) = (3, 3, 123.45f, 123.46f);
        State._ladderEntity._integral = 320;
        (State._roleEntity._roleMap[1]._isUnLock, State._roleEntity._roleMap[1]._roleLevel) = (true, 5);
        Rules._modBiz.saveMod(ModConstant.ModType.SHELL, 2);

        var row = new AchievementData { _completeDes = task };
        row.ParseCells();
        Assert.Equal(new AchievementFinishData(isReached, progress), Goals.isFinish(row));
    }

    /// <summary>
    /// The response brings state 9 for entry 1. With one race counted, checkAll must still move it
    /// to DRAW and not take it for finished.
    /// </summary>
    [Fact]
    public void A_state_that_there_is_not_leaves_the_reward_within_reach()
    {
        new AchievementEnterResponse { _msg = { isSuccess = true, itemData = { new() { achievementId = 1, state = 9 } } } }.update();
        State._statisticsEntity._itemRaceNum = 1;
        Goals.checkAll();
        Assert.Equal(AchievementConstant.State.DRAW, State._achievementEntity._itemMap[1]._state);
    }

    [Fact]
    public void A_reward_waits_once_and_comes_first()
    {
        Assert.False(Goals.checkIsFinishAchievement());
        var rows = Tables._achievementDao._itemDic.Values.ToArray();
        State._statisticsEntity._itemRaceNum = 5;
        Assert.True(Goals.checkIsFinishAchievement());
        Assert.Equal(rows, Goals.getItem()._sortDataList);

        State._achievementEntity._itemMap[1]._state = AchievementConstant.State.FINISH;
        Tables._achievementDao.saveDataByType(AchievementType.ITEM);
        Restart();
        // The counter was not saved and is 0 again, so the order below rests on the saved FINISH
        // alone.
        Assert.Equal(0, State._statisticsEntity._itemRaceNum);
        Goals.checkAll();
        rows = [.. Tables._achievementDao._itemDic.Values];
        Assert.Equal([rows[1], .. rows[2..], rows[0]], Goals.getItem()._sortDataList);
        Assert.Equal((rows[1], rows[0]), (Goals.getTotalData()[0], Goals.getTotalData()[^1]));
    }

    [Fact]
    public void A_goal_reached_stays_so_when_the_game_is_killed()
    {
        // The test itself calls neither checkAll nor a save before the restart.
        Rules._userBiz.addGold(1_000_000);
        Restart();
        Assert.Contains(State._achievementEntity[AchievementType.OTHER].Values, static goal => goal._state == AchievementConstant.State.DRAW);
    }
}
