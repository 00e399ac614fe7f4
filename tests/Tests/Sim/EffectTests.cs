/*
 * Checks what a car and the camera's picture show by playing effects, raising road and drift
 * events or setting a whole art state, then reading the nodes, trails and picture values that
 * result. Cars come from a SimRace, whose node steps them while the loop runs, so a test that
 * waits for a fade runs the loop before it looks. Remote swaps in a CarArtManagerNet for the tests
 * in which a car is told its state from outside. Hiding by distance and fading in are tried on
 * bare nodes.
 */
using System.Numerics;

namespace Overdrift.Tests;

/// <summary>Which effects a car shows, and for how long.</summary>
public class EffectTests : SimTest
{
    /// <summary>A car that is driven elsewhere.</summary>
    sealed class Remote(RaceControllerBase race) : CarPlayer(SimRace.Info(), race, 0)
    {
        protected override CarArtManager CreateArt() => new CarArtManagerNet();
    }

    /// <summary>
    /// The number fills a placeholder in the effect's name; string.Format ignores it where the name
    /// has none.
    /// </summary>
    static Node Point(CarBase car, string effect, int number = 1) => car.getStaticPart()!.Need(string.Format(effect, number))!;
    static bool Flames(CarBase car) => Point(car, CarHelper.EFFECT_NOS).Children[0].Active;
    /// <summary>
    /// An active node isn't enough to count as a mark: its trail must be drawing too.
    /// </summary>
    static bool Marks(CarBase car) => Point(car, CarHelper.EFFECT_TIREMASK).Children[0] is { Active: true } mark && mark.Get<ImprovedTrail>()!.Drawing;

    [Fact]
    public void Flames_burn_until_the_last_boost_has_ended()
    {
        var car = new SimRace().Player();
        // A stop with nothing playing must not count. If it took a count to -1, two plays and one
        // stop would end at 0 and the flames would be out at the first check.
        car.stopEffect(EffectType.Nos);
        car.playEffect(EffectType.Nos);
        car.playEffect(EffectType.Nos);
        car.stopEffect(EffectType.Nos);
        Assert.True(Flames(car));
        car.stopEffect(EffectType.Nos);
        // The flames get 0.6 s to go out after the last stop.
        Loop.RunSeconds(0.6f);
        Assert.False(Flames(car));
    }

    [Fact]
    public void Tyres_mark_rough_ground_and_drifts_until_both_are_over()
    {
        var car = new SimRace().Player();
        void Tell(int id, bool begins) => _ = begins ? car._art!.onStart(id, 0) : car._art!.onExit(id, 0);
        // The two causes overlap: ground begins, drift begins, ground ends, drift ends. The third
        // row shows that the end of one cause leaves the marks of the other.
        foreach (var (id, begins, marks) in ((int, bool, bool)[])
            [(Event.EVENT_CHECK_ROAD, true, true), (Event.EVENT_DRIFT, true, true), (Event.EVENT_CHECK_ROAD, false, true), (Event.EVENT_DRIFT, false, false)])
        {
            Tell(id, begins);
            Assert.Equal(marks, Marks(car));
        }
    }

    [Theory]
    [InlineData(StageConstant.CompetitionType.ITEM_RANK, true)]
    [InlineData(StageConstant.CompetitionType.ITEM_NORMAL, false)]
    public void Only_ranked_races_have_shields_to_show(StageConstant.CompetitionType type, bool shown)
    {
        var art = new SimRace(type).Player()._art!;
        Assert.Equal(shown, art.play(EffectType.Shelter, Shelter.START));
        // The effect's value is its bit in the state, so a refused shield must leave that bit
        // clear as well as return false from play.
        Assert.Equal(shown ? (ulong)EffectType.Shelter : 0, art.getArtState() & (ulong)EffectType.Shelter);
    }

    [Fact]
    public void A_car_driven_elsewhere_shows_what_its_driver_sees()
    {
        var race = new SimRace();
        var (here, there) = (race.Player(), race.Add(new Remote(race)));
        // Given a plain 0, the drift event draws nothing on a remote car; its marks come from the
        // state set below.
        there._art!.onStart(Event.EVENT_DRIFT, 0);
        Assert.False(Marks(there));
        here.playEffect(EffectType.Nos);
        here._art!.onStart(Event.EVENT_DRIFT, 0);
        // Only the low 16 bits are handed over, and they must be enough for both the marks and the
        // flames.
        there._art.setArtState(here._art.getArtState() & ushort.MaxValue);
        Assert.True(Marks(there) && Flames(there));
        // A new state replaces the old one whole: both effects end without the loop running, and
        // bit 40 is still read back although neither of them answers to it.
        there._art.setArtState(1ul << 40);
        Assert.False(Marks(there) || Flames(there));
        Assert.Equal(1ul << 40, there._art.getArtState());
    }

    [Fact]
    public void A_car_driven_elsewhere_can_be_told_what_is_under_its_wheels()
    {
        var race = new SimRace();
        var there = race.Add(new Remote(race));
        var art = (CarArtManagerNet)there._art!;
        // An end without a beginning must leave the road type Normal, even with the jump board's
        // layer, which gives Brick when a drift starts on it.
        art.onExit(Event.EVENT_DRIFT, (object)LayerManager.LAYER_JUMP_BOARD);
        Assert.Equal((false, RoadType.Normal), (Marks(there), art._roadType));
        art.onStart(Event.EVENT_DRIFT, (object)LayerManager.LAYER_JUMP_BOARD);
        Assert.Equal((true, RoadType.Brick), (Marks(there), art._roadType));
        // Leaving the rough ground resets the road type, but the drift begun above is still on and
        // keeps the marks.
        art.onExit(Event.EVENT_CHECK_ROAD, (object)LayerManager.LAYER_ROAD_NORMAL);
        Assert.Equal((true, RoadType.Normal), (Marks(there), art._roadType));
        art.setArtState(0);
        Assert.False(Marks(there));
    }

    /// <summary>
    /// The delay of 0.5 counts in each row. Without a rate, or without a duration, the longest life
    /// of 1 is added and gives 1.5; a stream of 2 s gives 2.5.
    /// </summary>
    [Theory]
    [InlineData(0, 2, 1.5)]
    [InlineData(20, 2, 2.5)]
    [InlineData(20, 0, 1.5)]
    public void A_burst_takes_as_long_as_its_particles_live_and_a_stream_as_long_as_it_flows(float rate, float duration, float length) =>
        Assert.Equal(length, ArtBase.particleSystemLength(new() { Rate = rate, Duration = duration, Delay = 0.5f, Life = new(0.2f, 1) }));

    [Fact]
    public void Flames_grow_from_blue_to_white()
    {
        var (weak, strong) = (Nos.getTargetColor(0), Nos.getTargetColor(1));
        Assert.True(weak.X < 0.3f && strong.X > 0.9f);
        Assert.Equal((weak + strong) / 2, Nos.colorlerp(weak, strong, 0.5f));
    }

    [Fact]
    public void A_rival_before_the_camera_fades_but_one_beside_the_driver_stays()
    {
        var race = new SimRace();
        var own = race.Player().getStaticPart()!;
        var body = new Node("Rival");
        var view = body.Add(new MeshView());
        var fading = new OutOfTheEye(body, race.getPlayerCar()!);
        var eye = new Node("Eye").Add<Camera>().Node;
        // Both places are given in the space of the player's car, so the result doesn't depend on
        // where the circuit put it. The loop method is called directly, so no frame has to pass.
        float Seen(Vector3 from, Vector3 rival)
        {
            (eye.Position, body.Position) = (own.ToWorld(from), own.ToWorld(rival));
            fading.loop();
            return view.Presence;
        }
        Vector3 behind = new(0, 2, -5.8f), seat = new(0, 1, 0.3f);
        Assert.Equal(0, Seen(behind, new(0.5f, 0, -5)));
        // The rival is about 3.9 m from the camera here and half faded. In the last check it is
        // only about 2.4 m from the seat and still fully drawn, so distance alone can't decide.
        Assert.InRange(Seen(behind, new(0, 0, -2.5f)), 0.2f, 0.9f);
        Assert.Equal(1, Seen(behind, new(2.5f, 0, 0)));
        Assert.Equal(1, Seen(seat, new(2.2f, 0, 0)));
    }

    [Fact]
    public void A_thing_is_drawn_only_while_the_camera_is_near()
    {
        const float near = 150;
        var thing = new Node("Thing");
        var view = new Node("Part", thing).Add(new MeshView());
        thing.Add<HideOutOfDistance>().intitialize(near);
        var eye = new Node("Eye").Add<Camera>().Node;
        var way = eye.Add(new CalcDistance { trans1 = thing, trans2 = eye });
        // The distances lie 1 m either side of the limit, then well inside it, so the part must
        // also come back after it was hidden. The thing stands at the origin, which makes the
        // camera's z the distance.
        foreach (float away in (float[])[near - 1, near + 1, 20])
        {
            eye.Position = new(0, 0, away);
            Loop.Run(1);
            Assert.Equal((away, away < near), (way.distance, view.Enabled));
        }
    }

    [Fact]
    public void A_car_that_fades_in_is_at_last_as_it_was()
    {
        var car = new Node("Car");
        MeshView paint = car.Add(new MeshView()), glass = new Node("Glass", car).Add(new MeshView { Opacity = 0.6f });
        CarHelper.addFadeInEffect(car);
        var fading = car.Get<CarFadeIn>()!;
        // One update halves each mesh's own opacity, 1 to 0.5 and 0.6 to 0.3. Restoring must give
        // the glass its 0.6 again, not 1.
        fading.updateAlpha();
        Assert.Equal((0.5f, 0.3f), (paint.Opacity, glass.Opacity));
        fading.restore();
        Assert.Equal((1, 0.6f), (paint.Opacity, glass.Opacity));
    }

    /// <summary>Where the device can afford it.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_picture_streaks_at_nitro_speed_and_splits_along_walls(bool affordable)
    {
        QualityManager.Instance.genDefaultLevel(new DeviceInfoDesktopImpl(), [new() { _level = QualityLevel.HIGH, _isOpenFilter = affordable }]);
        var picture = new Node("Camera").Add<Camera>();
        var car = new SimRace().Player();
        // The sign of count picks playing or stopping and its size says how often, so -1 is a
        // single stop.
        void Show(EffectType type, int count)
        {
            for (int i = 0; i < Math.Abs(count); i++)
                if (count > 0) car.playEffect(type);
                else car.stopEffect(type);
        }
        // Without the filter each expected value is multiplied by 0, so the same steps must leave
        // the picture untouched.
        float share = affordable ? 1 : 0;

        Show(EffectType.NosRadialBlur, 2);
        // Two plays less one stop leave one running, so the blur must still reach its full 1.72.
        Show(EffectType.NosRadialBlur, -1);
        Loop.RunSeconds(1.1f);
        Assert.Equal(1.72f * share, picture.RadialBlur, 0.01f);
        Show(EffectType.NosRadialBlur, -1);
        Loop.RunSeconds(1.1f);
        Assert.Equal(0, picture.RadialBlur);

        Show(EffectType.CollisionEffect, 1);
        Loop.RunSeconds(0.5f);
        Assert.Equal(15 * share, picture.ChannelSplit);
        Show(EffectType.CollisionEffect, -1);
        Loop.RunSeconds(0.2f);
        Assert.Equal(0, picture.ChannelSplit);
    }
}
