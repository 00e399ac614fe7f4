using static Overdrift.Tables.StageConstant;

namespace Overdrift.Tests;

/// <summary>Races of the career from the grid to the result, without a window.</summary>
public class StageRaceTests : LoadedGame
{
    [Theory]
    [InlineData(1, CompetitionType.CLASICAL)]
    [InlineData(3, CompetitionType.TIME)]
    [InlineData(4, CompetitionType.KNOCKOUT)]
    [InlineData(6, CompetitionType.PURSUIT)]
    public void Every_kind_of_stage_runs_to_its_end_and_tells_the_result_once(byte stage, CompetitionType type)
    {
        int results = 0;
        EventCenter.Instance.regEvent(ViewConstant.ViewId.RACESETTLE, e => results += e._eventType == ViewEventConstant.END_GAME ? 1 : 0);
        var race = HeadlessRace.Stage(stage);
        Assert.True(race.Finish());
        Assert.Equal((type, 1), (race.Hud.Type, results));
        Assert.Equal(1, State._logEntity._try[stage]);
        HeadlessRace.Leave();
        Assert.True(race.Hud.Destroyed);
    }
}
