/*
 * Ends a race just inside the time limit and checks that first place earns the first star and
 * opens the next stage.
 */
namespace Overdrift.Tests;

public sealed class TimeTrialTests : LoadedGame
{
    /// <summary>The clock stops at the limit, or a hair before it.</summary>
    [Theory]
    [InlineData(1, true)]
    [InlineData(2, false)]
    public void Whoever_runs_out_of_time_has_not_passed(short place, bool passes)
    {
        const byte stage = 3;
        Rules._raceBiz.initRace(stage);
        var seen = new RaceStatistics { _finalRank = place, _eclipse_time = Rules._stageBiz.getLimitTime(stage) - 0.01f };
        Assert.Equal(passes, Rules._stageBiz.getCurStarArr(seen, stage)[0]);
        // Ids count from 1 and the list from 0, so index 3 is the stage after this one.
        Assert.Equal(passes, State._stageEntity._stageInfoList[stage]._isUnlock);
    }
}
