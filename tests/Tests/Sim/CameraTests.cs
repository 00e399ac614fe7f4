/*
 * Checks the race camera through the lens that it moves. Follow creates the lens and the camera
 * manager, aims the manager at a car's body and updates it once per simulation step. The tests
 * then send events such as nitro, collisions or a change of view through the notification centre
 * and measure field of view, position and angles of the lens. The count-down test needs no race
 * and calls the manager's update itself.
 */
using System.Numerics;

namespace Overdrift.Tests;

public class CameraTests : SimTest
{
    /// <summary>Follows the car from now on, with the lens that it looks through.</summary>
    static Camera Follow(SimRace race, CarBase car)
    {
        // The manager is not handed this lens by any call below, so the node stands in the scene
        // under its parent before init runs.
        var lens = new Node("Camera", new Node("MainCamera")).Add<Camera>();
        var camera = new RaceCameraManager { _race = new RaceDataPVE() };
        camera.setTarget(car.getBody());
        camera.init(null);
        camera.setCameraStateForRace(startsAtOnce: true);
        // This takes the race's step callback. A test that assigns EachStep again after Follow
        // would stop the camera from moving.
        race.EachStep = () => camera.fixedUpdate(Clock.StepTime);
        return lens;
    }

    static void Tell(int id, object? news = null) => NotificationCenter.getInstance().notify(id, news);

    [Fact]
    public void The_view_opens_with_speed_and_stays_wide_until_the_last_boost_has_ended()
    {
        var race = new SimRace();
        var car = race.Player();
        var lens = Follow(race, car);
        static void Boost(bool on) => Tell(Event.EVENT_NOS, on);

        Loop.RunSeconds(0.1f);
        float slow = lens.FieldOfView;
        Loop.RunSeconds(6);
        float fast = lens.FieldOfView;
        Assert.InRange(slow, 45, 47);
        Assert.InRange(fast, 55, 60);

        // Two boosts start and one ends, so the view has to stay at 80 until the second end as
        // well. A plain on/off switch would narrow it two seconds too early.
        Boost(true);
        Boost(true);
        Loop.RunSeconds(0.3f);
        Assert.Equal(80, lens.FieldOfView, 0.01f);
        Boost(false);
        Loop.RunSeconds(2);
        Assert.Equal(80, lens.FieldOfView, 0.01f);
        Boost(false);
        Loop.RunSeconds(2);
        Assert.InRange(lens.FieldOfView, 55, 60);
    }

    /// <summary>Its tail would hide behind the speed and the nitro.</summary>
    [Fact]
    public void A_car_that_shoots_away_or_stops_short_does_not_fill_the_picture()
    {
        var race = new SimRace();
        var car = race.Player();
        var lens = Follow(race, car);
        float Size()
        {
            // Distance of the car's tail from the lens, measured along the line of sight and not
            // straight through space, because that is what sets its size in the picture.
            float far = Vector3.Dot(car.getBody()!.ToWorld(new(0, 0.5f, -2)) - lens.Node.Position, lens.Node.Forward);
            // Proportional to the height on the screen. At 5 metres and a 90 degree lens the
            // tangent is 1 and the size 0.2; at 2.5 metres it doubles.
            return 1 / (far * MathF.Tan(lens.FieldOfView / 2 / Maths.Degrees));
        }
        float Largest(float seconds)
        {
            float largest = 0;
            for (float t = 0; t < seconds; t += Clock.Delta)
            {
                Loop.Run(1);
                largest = MathF.Max(largest, Size());
            }
            return largest;
        }
        // Two frames put the camera in place before the size that the later ones are divided by is
        // taken.
        Loop.Run(2);
        float standing = Size();
        Assert.InRange(Largest(8) / standing, 0.9f, 1.1f);
        car.getMoveComp()!.setSpeed(0);
        Assert.InRange(Largest(3) / standing, 0.9f, 1.2f);
    }

    [Fact]
    public void The_car_is_hidden_only_while_one_sits_in_it()
    {
        // Metres behind the body's origin that an outside view has to keep, checked in each frame
        // of the flight as well as at its end.
        const float longest = 2.7f;
        var race = new SimRace();
        var car = race.Player();
        var lens = Follow(race, car);
        var hull = car.getStaticPart()!.Need(CarHelper.NAME_BODY_BASE)!;
        Vector3 Seat() => car.getBody()!.ToLocal(lens.Node.Position);
        Loop.RunSeconds(3);
        Assert.InRange(Seat().Z, -8, -4);

        // The view begins outside, so the changes lead in, out and in again; the one after the
        // loop leads out.
        foreach (bool inside in (ReadOnlySpan<bool>)[true, false, true])
        {
            Tell(Event.CHANGE_CAMERA);
            for (int frame = 0; frame < 60; frame++)
            {
                Loop.Run(1);
                bool seated = Vector3.Distance(Seat(), Cockpit.Seat) < 0.1f;
                // The hull has to vanish in the very frame in which the lens comes within 0.1 of
                // the seat. Earlier the car would blink out from outside, later its inside would
                // show.
                Assert.Equal(seated, !hull.Active);
                Assert.True(seated || Seat().Z < -longest, "the camera flies into the car");
            }
            Assert.Equal(inside, !hull.Active);
        }
        Tell(Event.CHANGE_CAMERA);
        Loop.RunSeconds(2);
        Assert.InRange(Seat().Z, -8, -4);
    }

    [Fact]
    public void Nitro_stretches_the_road_but_not_the_cabin()
    {
        var race = new SimRace();
        var car = race.Player();
        var lens = Follow(race, car);
        Tell(Event.CHANGE_CAMERA);
        Loop.RunSeconds(6);
        var column = car.getBody()!.Need("Cockpit/Column")!;
        // Off the middle on purpose: a point on the line of sight stays put on the screen at any
        // field of view and would prove nothing.
        column.LocalPosition = new(0.3f, -0.3f, 0.7f);
        Vector3 OnScreen() => lens.ToScreen(column.Position, 1280, 720);
        var (before, narrow) = (OnScreen(), lens.FieldOfView);
        Tell(Event.EVENT_NOS, true);
        Loop.RunSeconds(0.5f);
        Assert.True(lens.FieldOfView > narrow + 15);
        // Pixels of a 1280 by 720 picture. The lens has opened by more than 15 degrees, so the
        // camera has to make up for it to keep the column there.
        Assert.InRange(Vector3.Distance(OnScreen(), before), 0, 12);
    }

    [Fact]
    public void A_driver_leans_with_the_car_but_never_leaves_the_seat()
    {
        const float necksReach = 0.05f;
        var race = new SimRace();
        var car = race.Player();
        var lens = Follow(race, car);
        // Offset of the eye from the seat in the body's own space, so the car's travel and turning
        // drop out of it. Negative Z is towards the rear.
        Vector3 Lean() => car.getBody()!.ToLocal(lens.Node.Position) - Cockpit.Seat;
        Loop.RunSeconds(3);
        Tell(Event.CHANGE_CAMERA);
        Loop.RunSeconds(3);
        Assert.InRange(Lean().Length(), 0, necksReach);
        car.getMoveComp()!.setSpeed(5);
        Loop.RunSeconds(0.3f);
        Assert.InRange(Lean().Z, -necksReach, -0.002f);
        // A jump of 30 metres within one step. A view that trailed the car in world space would be
        // left far behind the seat.
        car.getTarget()!.Position += new Vector3(0, 0, 30);
        for (int step = 0; step < 10; step++)
        {
            Loop.Run(2);
            Assert.InRange(Lean().Length(), 0, necksReach);
        }
    }

    [Fact]
    public void Hits_shake_the_view_but_not_while_it_flies_to_its_place()
    {
        var race = new SimRace();
        var car = race.Player();
        var lens = Follow(race, car);
        float Shaken(float seconds)
        {
            float widest = 0;
            for (float t = 0; t < seconds; t += Clock.Delta)
            {
                Loop.Run(1);
                widest = MathF.Max(widest, MathF.Abs(MathF.IEEERemainder(lens.Node.LocalAngles.Y, 360)));
            }
            return widest;
        }
        car.getMoveComp()!.setSpeed(45);
        Tell(Event.COLLISION_CAR, 0);
        // The camera has just been set up and is still on its way, so this hit may hardly show.
        // The same hit two seconds later has to.
        Assert.InRange(Shaken(0.4f), 0, 0.5f);
        Loop.RunSeconds(2);
        Tell(Event.COLLISION_CAR, 0);
        Assert.InRange(Shaken(0.4f), 0.8f, 2.5f);
        Assert.InRange(Shaken(0.4f), 0, 0.5f);
    }

    [Fact]
    public void Each_number_of_the_count_down_has_its_own_view()
    {
        var (mark, lens) = (new Node("Tour"), new Node("Camera", new Node("MainCamera")));
        // Marker n stands at X = n, so the lens's X alone tells which view is shown.
        for (int number = 1; number <= 3; number++) new Node($"{number}", mark).Position = new(number, 0, 0);
        var camera = new RaceCameraManager();
        camera.setTarget(new("car"));
        camera.init(mark);
        camera.changeState(CameraState.Start);
        // Zero has no marker, so the view of number 1 stays.
        foreach (var (number, place) in ((int, int)[])[(3, 3), (2, 2), (1, 1), (0, 1)])
        {
            Tell(Event.COUNT_DOWN, number);
            camera.fixedUpdate(Clock.StepTime);
            Assert.Equal(place, lens.Position.X);
        }
    }
}
