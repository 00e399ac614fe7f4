/*
 * Drives simulated cars on the generated circuit and checks steering, drifts, nitro, boosts, walls
 * and flight. A test creates a race, takes its player car, sets inputs or state, and lets Loop run
 * for simulated seconds. EachFrame feeds input while the loop runs and EachStep watches values
 * that a look at the end would miss. Inputs act at once or in the following steps, so the order of
 * input, run and assertion matters in each test.
 */
using System.Numerics;

namespace Overdrift.Tests;

public class DrivingTests : SimTest
{
    /// <summary>Where the player's car is after this many seconds with a hand at the wheel, and what it cost.</summary>
    static (Vector3 Place, Quaternion Turn, float Nos, int Laps) Drive(float seconds)
    {
        var race = new SimRace();
        var car = race.Player();
        // Hands the wheel to a scripted driver that is asked for input frame by frame.
        race.EachFrame = new Human(car).Drive;
        Loop.RunSeconds(seconds);
        return (car.getTarget()!.Position, car.getTarget()!.Rotation, car.getNOS(), car.getLap());
    }

    [Fact]
    public void A_hand_at_the_wheel_laps_the_track_to_the_same_bits_each_time()
    {
        var first = Drive(70);
        Assert.Equal(2, first.Laps);
        // Both drives have to start from the same state of the loop; what the first one left there
        // would change the second.
        Loop.Reset();
        // Compares place, rotation, gauge and laps without any tolerance, so the slightest
        // difference in the order of calculation shows.
        Assert.Equal(first, Drive(70));
    }

    [Fact]
    public void A_car_on_the_grid_does_not_fall_onto_the_road()
    {
        var race = new SimRace();
        var car = race.Player();
        // The given place is a metre above a track point. Settling from there must not be counted
        // as a flight.
        car.initPos(race._ways![0][0], race._ways[0][2]._position + Vector3.UnitY);
        Loop.RunSeconds(0.5f);
        Assert.Equal(0, car._stat!._flyTimes);
    }

    [Fact]
    public void A_push_turns_a_cars_way_but_not_its_nose()
    {
        var move = new SimRace().Player().getMoveComp()!;
        move.setSpeed(3);
        move.addExtSpeed(new(4, 0, 0));
        // The own speed of 3 along Z and the push of 4 along X make a vector of length 5, hence
        // 0.8 and 0.6.
        Assert.Equal(new(0.8f, 0, 0.6f), move.getSpeedDir());
        move.stop();
        move._ext_force = default;
        // Without speed or push there is no direction; the result has to be zero, not the NaN that
        // dividing by a length of zero would give.
        Assert.Equal(default, move.getSpeedDir());
    }

    [Fact]
    public void A_car_drives_itself_round_without_a_scratch()
    {
        var race = new SimRace();
        var car = race.Player();
        NotificationCenter.getInstance().notify(Event.AUTO_DRIVE, true);
        race.EachFrame = () => car.inputAcc(false);
        Loop.RunSeconds(70);
        Assert.Equal(2, car.getLap());
        Assert.Equal(0, car._stat!._collisionTimes);
    }

    [Fact]
    public void Steps_allocate_nothing()
    {
        var race = new SimRace();
        var hand = new Human(race.Player());
        for (int i = 0; i < 5; i++) race.Add(new CarPlayer(SimRace.Info(), race, 0), 30 + i * 10, 4);
        race.EachFrame = hand.Drive;
        // A long warm-up, so that what is allocated once, on first use, is out of the way before
        // the measuring starts.
        Loop.RunSeconds(35);
        Assert.Equal(0, Garbage.Of(() => Loop.RunSeconds(5)));
    }

    [Fact]
    public void A_car_slides_along_a_wall_slower_and_never_through_it()
    {
        var race = new SimRace();
        var car = race.Player();
        Loop.RunSeconds(5);
        car.inputTurn(1);
        float widest = 0;
        race.EachStep = () => widest = MathF.Max(widest, car.getWpTrack()!._offset);
        Loop.RunSeconds(0.6f);
        car.inputTurn(0);
        Loop.RunSeconds(3);
        // The wall stands at 12. The car's middle has to come within 3 metres of it, or nothing
        // was touched, and stay 0.9 short of it, or the car went in.
        Assert.InRange(widest, Circuit.HalfWidth - 3, Circuit.HalfWidth - 0.9f);
        // Sliding along the wall for seconds is one collision, not one per step.
        Assert.Equal(1, car._stat!._collisionWallTimes);
        Assert.True(car.getMoveComp()!.getSpeed() > 10);
    }

    /// <summary>Degrees towards the wall, and the least km/h that are left right after it and three seconds later.</summary>
    [Theory]
    [InlineData(20, false, 105, 130)]
    [InlineData(45, false, 90, 120)]
    [InlineData(85, false, 80, 110)]
    [InlineData(20, true, 80, 110)]
    public void A_wall_costs_speed_once_and_turns_the_car_along(float degrees, bool drifts, float left, float regained)
    {
        var race = new SimRace();
        var car = race.Player();
        car.locate(race._ways![0][0], 60, 4);
        car.getMoveComp()!.setSpeed(36);
        var (sin, cos) = MathF.SinCos(degrees / Maths.Degrees);
        // Zero degrees looks down the road, 90 straight at the right wall, which is also the
        // nearer one from 4 metres aside.
        car.getTarget()!.Forward = new(sin, 0, cos);
        car.inputTurn(drifts ? 1 : 0);
        car.inputBrake(drifts);
        while (!car._isCollision) Loop.Run(1);
        car.inputBrake(false);
        car.inputTurn(0);
        float Speed() => car.getMoveComp()!.getFactionSpeed();
        Loop.RunSeconds(0.5f);
        Assert.InRange(Speed(), left, 125);
        Loop.RunSeconds(2.5f);
        Assert.InRange(Speed(), regained, 170);
        // The nose is within about 18 degrees of the road's direction.
        Assert.True(car.getTarget()!.Forward.Z > 0.95f);
    }

    [Fact]
    public void Who_steers_against_a_wall_scrapes_along_it_at_speed()
    {
        var race = new SimRace();
        var car = race.Player(SimRace.AsSold());
        car.locate(race._ways![0][0], 20, 4);
        car.getMoveComp()!.setSpeed(40);
        car.inputTurn(1);
        while (!car._isCollision) Loop.Run(1);
        // Starts above the range, so a callback that never ran would fail the test.
        float slowest = 200;
        race.EachStep = () => slowest = MathF.Min(slowest, car.getMoveComp()!.getFactionSpeed());
        Loop.RunSeconds(4);
        Assert.InRange(slowest, 80, 130);
        Assert.True(car.getTarget()!.Forward.Z > 0.95f);
    }

    [Theory]
    [InlineData(0.6f, false)]
    [InlineData(1.2f, true)]
    public void A_long_drift_ends_in_a_boost(float seconds, bool boost)
    {
        var race = new SimRace();
        var car = race.Player();
        // Far on the left, which leaves a drift to the right room before the wall.
        car.locate(race._ways![0][0], 20, -9);
        Loop.RunSeconds(3);
        car.inputTurn(1);
        car.inputBrake(true);
        // The flag is set by the input itself; no step has run since.
        Assert.True(car._driftFlag);
        Loop.RunSeconds(seconds);
        // While drifting, the angle sits in the body and the root keeps its heading. The end moves
        // it over: heading 10 and nose 25 become a root at 35 and a body at 0, so the car points
        // where it seemed to.
        float heading = car.getTarget()!.Angles.Y, nose = car.getBody()!.LocalAngles.Y;
        Assert.InRange(nose, 20, 30.1f);
        car.inputBrake(false);
        // Ends the drift by hand, without a step in between that could turn the car and spoil the
        // comparison.
        car.onExit(Event.EVENT_DRIFT, 0f);
        Assert.Equal(heading + nose, car.getTarget()!.Angles.Y, 0.5f);
        Assert.Equal(0, car.getBody()!.LocalAngles.Y, 0.01f);
        Assert.Equal(boost, car.findBuff(BuffBase.BUFF_DIR_ACC) != null);
    }

    [Fact]
    public void Braking_on_the_straight_arms_a_drift_for_one_second()
    {
        var race = new SimRace();
        var car = race.Player();
        Loop.RunSeconds(2);
        // A tap without steering starts no drift, but one that follows within a second does. The
        // first try comes after 1.1 seconds, the second after 0.8.
        car.inputBrake(true);
        car.inputBrake(false);
        Loop.RunSeconds(1.1f);
        car.inputTurn(1);
        Assert.False(car._driftFlag);
        car.inputTurn(0);
        car.inputBrake(true);
        car.inputBrake(false);
        Loop.RunSeconds(0.8f);
        car.inputTurn(1);
        Assert.True(car._driftFlag);
        car.inputTurn(0);
        Loop.RunSeconds(0.4f);
        Assert.False(car._driftFlag);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Nitro_burns_until_the_gauge_is_empty_and_needs_a_tenth_to_start(bool held)
    {
        var race = new SimRace();
        var car = race.Player();
        var move = car.getMoveComp()!;
        Loop.RunSeconds(1);
        // The gauge starts nearly empty and one second of driving adds about 0.04, too little for
        // the tenth that a start needs.
        car.inputAcc(true);
        Assert.False(move.isNos());
        Loop.RunSeconds(7);
        car.locate(race._ways![0][0], 20, 0);
        float speed = move.getSpeed();
        move._nos = 100;
        car.inputAcc(true);
        // Held or let go, the nitro has to burn the same way: the button starts it and does not
        // stop it.
        race.EachFrame = () => car.inputAcc(held);
        Loop.RunSeconds(1);
        Assert.True(move.getSpeed() > speed * 1.1f);
        Loop.RunSeconds(4.5f);
        Assert.False(move.isNos());
        Assert.False(car.hasAccBuff());
    }

    /// <summary>Along the middle of the road, and pressed against a wall.</summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(10.5f, -1)]
    public void The_wrong_way_leads_back_to_the_track_after_six_seconds(float aside, int turn)
    {
        var race = new SimRace();
        var car = race.Player();
        var seen = new List<int>();
        // Collects the numbers that the race view is sent, so that a repeated or skipped one shows
        // in the comparison.
        EventCenter.Instance.regEvent(ViewConstant.ViewId.RACE, e => seen.Add((int)e._bundleData.GetObject()!));
        car.locate(race._ways![0][0], 300, aside);
        // Turned on the spot to face against the way; the car then drives on by itself.
        car.getTarget()!.Forward = -Vector3.UnitZ;
        car.inputTurn(turn);
        Loop.RunSeconds(6.2f);
        Assert.Equal([6, 5, 4, 3, 2, 1, 0, -1], seen);
        Assert.True(car.getTarget()!.Forward.Z > 0.9f);
    }

    [Fact]
    public void Nitro_and_boosts_count_as_long_as_any_of_them_pushes_and_no_longer()
    {
        var race = new SimRace();
        var car = race.Player();
        var (move, counted) = (car.getMoveComp()!, car._stat!);
        Loop.RunSeconds(2);
        move._nos = 100;
        car.inputAcc(true);
        car.enterAcc("acclv1");
        Loop.RunSeconds(1);
        // The nitro ends after one second, the boost goes on for another. Together they count 2
        // seconds and not 3, because the shared one is not counted twice.
        car.removeNosBuff();
        Loop.RunSeconds(1);
        Assert.Equal((1, 2), (MathF.Round(counted._runtimeNosTime, 1), MathF.Round(counted._runtimeAccTime, 1)));

        move._nos = 100;
        car.inputAcc(true);
        // Put back right after the start of the nitro. Both clocks have to stand still from here,
        // so the second check expects the same numbers.
        car.reset();
        Loop.RunSeconds(1);
        Assert.Equal((1, 2), (MathF.Round(counted._runtimeNosTime, 1), MathF.Round(counted._runtimeAccTime, 1)));
    }

    [Theory]
    [InlineData("acclv1"), InlineData("JumpBoardAcc")]
    public void A_boost_ends_behind_its_board_whichever_way_the_car_has_turned_on_it(string tag)
    {
        var car = new SimRace().Player();
        var board = new Node("Boost") { Tag = tag, Position = car.getTarget()!.Position };
        board.Add(new BoxCollider { Size = new(4, 3, 9), IsTrigger = true });
        Loop.RunSeconds(0.1f);
        Assert.True(car.hasAccBuff());
        // Turned round while still on the board, so the car leaves it at the end where it would
        // normally have come in. Leaving at either end has to end the boost.
        car.getTarget()!.Forward = -Vector3.UnitZ;
        Loop.RunSeconds(4);
        Assert.False(car.hasAccBuff());
    }

    [Fact]
    public void Who_is_put_back_has_no_boost_left()
    {
        var car = new SimRace().Player();
        Loop.RunSeconds(1);
        car.enterAcc("acclv1");
        car.addBuff(new BuffAddSpeed());
        car.addQteBuff(1);
        car.reset();
        Loop.RunSeconds(0.1f);
        // Three kinds of boost were running. The list has to hold the reset's own buff and nothing
        // else.
        Assert.Equal([BuffBase.BUFF_RESET], car.m_buffs.Select(buff => buff._id));
    }

    /// <summary>
    /// A player's car with the movement of a computer car, so that both ways of steering can be
    /// compared in one race.
    /// </summary>
    sealed class Rival(RaceControllerBase race) : CarPlayer(SimRace.Info(), race, 0)
    {
        protected override CarMoveBase CreateMove() => new CarMoveNPC(_static!, this);
    }

    [Fact]
    public void Held_steering_bends_the_way_ever_tighter_and_computer_cars_keep_to_theirs()
    {
        var race = new SimRace();
        var (car, rival) = (race.Player(), race.Add(new Rival(race), 100));
        var move = car.getMoveComp()!;
        Loop.RunSeconds(2);
        car.inputTurn(1);
        rival.inputTurn(1);
        Loop.RunSeconds(0.02f);
        // Right after the input the player's radius is at its wide start of 100, while the
        // computer car has its fixed 35 at once.
        Assert.Equal((100f, 35f), (move._radius, rival.getMoveComp()!._radius));
        Loop.RunSeconds(0.5f);
        float tighter = move._radius;
        Assert.InRange(tighter, 45, 95);
        Loop.RunSeconds(0.5f);
        // After about a second the radius has come down to the least that the car allows at its
        // present speed.
        Assert.Equal(car.getCarInfo().minTurnRadius(move.getSpeed(), 3.5f, 3050), move._radius, 0.5f);
        Assert.True(move._radius < tighter);
        rival.inputBrake(true);
        Loop.RunSeconds(0.04f);
        // Braking gives the computer car another fixed radius, again without a transition.
        Assert.Equal(25, rival.getMoveComp()!._radius);
    }

    [Theory]
    [InlineData(StageConstant.CompetitionType.CLASICAL, 0.0515f)]
    [InlineData(StageConstant.CompetitionType.ITEM_RANK, 0.01f)]
    public void Driving_fills_the_gauge_but_not_where_items_lie(StageConstant.CompetitionType type, float after)
    {
        var car = new SimRace(type).Player();
        car.getMoveComp()!._nos = 1;
        Loop.RunSeconds(1);
        Assert.Equal(after, car.getNOS(), 0.001f);
    }

    /// <summary>Seconds in the air from three metres up, by the gravity of the board that the car has left.</summary>
    [Theory]
    [InlineData(1, 0.7f, 0.85f)]
    [InlineData(2, 0.5f, 0.6f)]
    public void A_car_flies_by_its_jump_boards_gravity_and_lands_once(float gravity, float least, float most)
    {
        var race = new SimRace();
        var car = race.Player();
        Loop.RunSeconds(2);
        // The board's buff goes on before the car is lifted, so its gravity holds from the first
        // step in the air. Three metres take the root of 6/9.81, about 0.78 seconds, and at double
        // gravity about 0.55.
        car.addBuff(new BuffJumpBoard { _gravityRate = gravity });
        car.getTarget()!.Position += Vector3.UnitY * 3;
        float speed = 0, time = 0;
        race.EachStep = () =>
        {
            if (!car._flyFlag) return;
            // Zero time marks the first step in the air. Its speed is the measure for the later
            // ones, since a flying car neither gains nor loses any.
            if (time == 0) speed = car.getMoveComp()!.getSpeed();
            Assert.Equal(speed, car.getMoveComp()!.getSpeed());
            time += Clock.StepTime;
        };
        Loop.RunSeconds(1.5f);
        Assert.InRange(time, least, most);
        Assert.Equal(1, car._stat!._flyTimes);
        Assert.Null(car.findBuff(BuffBase.BUFF_JUMP_BOARD));
    }
}
