/*
 * Drives whole career stages through HeadlessRace and checks what they leave behind: the result
 * event, the tries counted, the win and the distance to the ghost. HeadlessRace.Stage starts a
 * race, Finish drives it to its end, and the HUD and the shared game state are read afterwards.
 * Leave ends a race and destroys its HUD, so it comes before the next one starts.
 */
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

    /// <summary>Touching the wall in each bend costs stars, not the career.</summary>
    [Fact]
    public void Whoever_never_drifts_can_pass_the_first_time_trial()
    {
        const short carByThen = 1;
        var race = HeadlessRace.Stage(3, carByThen);
        race.Hud.Driver!.Drifts = false;
        Assert.True(race.Finish());
        Assert.True(Rules._raceBiz._isWin);
    }

    [Fact]
    public void A_time_trial_is_raced_against_the_time_allowed_and_then_against_ones_own_best_drive()
    {
        const byte trial = 3;
        // Metres between two moments of a recording.
        const float side = 8;
        // Leaves the last race before meddling, so a recording is changed between races, and
        // returns the HUD's distance, which is negative while the player is ahead.
        float Gap(Action? meddle = null)
        {
            HeadlessRace.Leave();
            meddle?.Invoke();
            var race = HeadlessRace.Stage(trial);
            Assert.Single(race.Controller!.getCars());
            Assert.True(race.Finish());
            return race.Hud.Distance;
        }
        float ahead = -Gap();
        Assert.True(ahead > side, $"{ahead} m before the slowest who still wins");
        Assert.InRange(Gap(), -side, side);
        string drive = Directory.GetFiles(Path.Combine(PlayerFiles.Folder, "Ghost")).Single();
        Log.Strict = false;
        // With the recording unreadable, the race falls back to the time allowed, so the first
        // distance comes back, give or take 8 m.
        Assert.Equal(-ahead, Gap(() => File.WriteAllText(drive, "no drive")), side);
    }
}
