/*
 * Checks the text that tells progress towards a star, joined from a left part for what is done and
 * a right part for the target.
 */
using ConditionType = Overdrift.Tables.StageConstant.ConditionType;

namespace Overdrift.Tests;

public class StarTextTests
{
    /// <summary>
    /// Halves go to the even digit: 123.5 gives 124, but 122.5 gives 122. Top speed, limit time and
    /// lap time show the target alone.
    /// </summary>
    [Theory]
    [InlineData(ConditionType.DRIFT_METER, 123.5, 500, "124/500m")]
    [InlineData(ConditionType.DRIFT_METER, 122.5, 500, "122/500m")]
    [InlineData(ConditionType.NOS_TIME, 2.25, 10, "2.2/10s")]
    [InlineData(ConditionType.FLY_TIME, 3.04, 2.5, "3/2.5s")]
    [InlineData(ConditionType.COLLISION_TIMES, 0, 3, "0/3")]
    [InlineData(ConditionType.MAX_SPEED, 187.2, 200, "200km/h")]
    [InlineData(ConditionType.LIMIT_TIME, 71, 125, "02:05:00")]
    [InlineData(ConditionType.SINGLE_CYCLE_TIME, 40, 59.5, "00:59:50")]
    [InlineData(ConditionType.RANK, 2, 3, "")]
    public void A_star_says_how_far_the_player_is(ConditionType type, float done, float target, string text)
        => Assert.Equal(text, FirRacingViewRaceStatistics.getFormatValueOfLeft(type, done) + new FirRacingViewRaceStatistics().getFormatValueOfRight(type, target));
}
