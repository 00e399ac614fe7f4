/*
 * Drives a stage race for twenty seconds from a fixed seed and compares where the cars are before
 * and after some other race was abandoned, so that anything left over shows as a different place.
 * Drive takes both measurements and leaves its own race again. The last test compares nothing with
 * Drive, but checks that a car holds still in the background.
 */
using System.Numerics;

namespace Overdrift.Tests;

/// <summary>Races that are left, driven again or paused at any moment leave nothing behind that the next one could feel.</summary>
public class InterruptedRaceTests : LoadedGame
{
    const byte Stage = 1;

    /// <summary>Where everybody is some seconds into the same race.</summary>
    static List<Vector3> Drive()
    {
        var race = HeadlessRace.Stage(Stage, seed: 5);
        Loop.RunSeconds(20);
        var places = race.Controller!.getCars().ConvertAll(car => car.getTarget()!.Position);
        HeadlessRace.Leave();
        return places;
    }

    /// <summary>Seconds after the lobby: loading, count-down, race.</summary>
    [Theory]
    [InlineData(0.1f)]
    [InlineData(1.5f)]
    [InlineData(5)]
    [InlineData(14)]
    public void With_all_its_screens(float moment)
    {
        var undisturbed = Drive();
        // Nobody leaves the race of the first pass, so the second one enters on top of it,
        // whatever state it is in.
        foreach (bool pauses in new[] { false, true })
        {
            Assert.True(Rules._raceBiz.enterRace(Rules._raceBiz.initRace(Stage)));
            Loop.RunSeconds(moment);
            // The pause is skipped unless exactly one Just4Test exists and says that it is racing.
            if (pauses && Scenes.FindAll<Just4Test>() is [{ IsRacing: true } race])
            {
                race.controller!.pause(false);
                Loop.RunSeconds(1);
            }
        }
        SceneManager.GetInstance().LoadScene(SceneType.EMPTYSCENE);
        Loop.RunSeconds(4);
        Assert.Equal((1, false), (Clock.Scale, AudioManager.Instance.getAudioSource(AudioManager.SOUND_MOTOR).IsPlaying));
        Assert.Equal(undisturbed, Drive());
    }

    [Fact]
    public void Once_it_is_decided()
    {
        var undisturbed = Drive();
        int results = 0;
        EventCenter.Instance.regEvent(ViewConstant.ViewId.RACESETTLE, _ => results++);
        var race = HeadlessRace.Stage(Stage);
        Assert.True(HeadlessRace.RunUntil(() => race.IsOver, 600));
        Assert.Equal(undisturbed, Drive());
        // Results are counted through the second drive as well, so one that comes late is noticed.
        Assert.Equal(0, results);
    }

    [Fact]
    public void In_a_minimised_window()
    {
        Assert.True(Rules._raceBiz.enterRace(Rules._raceBiz.initRace(Stage)));
        Loop.RunSeconds(14);
        var car = Scenes.FindAll<Just4Test>().Single().controller!.getCars()[0].getTarget()!;
        LifeCycleManager.Instance.background();
        // The place is noted one step after the switch, so movement within that step does not
        // count.
        Loop.Run(1);
        var place = car.Position;
        Loop.RunSeconds(5);
        Assert.Equal(place, car.Position);
        LifeCycleManager.Instance.foreground();
        Loop.RunSeconds(1);
        Assert.NotEqual(place, car.Position);
    }
}
