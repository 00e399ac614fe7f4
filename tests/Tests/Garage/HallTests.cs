/*
 * Builds the hall with its car, camera and lamps directly, without a garage view, and checks how
 * both react to mouse, wheel and changes of view. The constructor readies the scene and lets it
 * settle, and Near brings the camera to the workshop, where a drag turns the car or walks round it
 * depending on where it starts. Angles and positions are read from the nodes after frames have
 * run. Angles may wrap at 360, so differences that could cross it go through IEEERemainder.
 */
using System.Numerics;

namespace Overdrift.Tests;

/// <summary>The car on show and the camera that looks at it.</summary>
public sealed class HallTests : LoadedGame
{
    readonly MainSceneManager hall;

    /// <summary>
    /// The scene has to be set before init, and two seconds then pass so that the tests do not
    /// measure the camera while it is still settling.
    /// </summary>
    public HallTests()
    {
        hall = new();
        hall.setMainScene();
        hall.init();
        Loop.RunSeconds(2);
    }

    CameraManager rig => hall._cameraManager!;
    Node pivot => hall._cameraRoot.Need("Node")!;
    Node camera => pivot.Need("Camera")!;

    /// <summary>
    /// The view is set before the camera sets off, and the wait covers its way in.
    /// </summary>
    void Near()
    {
        hall.View = HallView.Workshop;
        rig.cameraFromFarToNear();
        Loop.RunSeconds(2.5f);
    }

    static void Drag(Vector2 from, Vector2 by, int frames)
    {
        Input.MovePointer(from);
        Input.PressPointer();
        Loop.Run(3);
        // The last position is exactly from + by, whatever the number of frames. More frames mean
        // a slower drag over the same distance, which matters where speed counts.
        for (int i = 1; i <= frames; i++)
        {
            Input.MovePointer(from + by * i / frames);
            Loop.Run(1);
        }
        Input.ReleasePointer();
        Loop.Run(2);
    }

    /// <summary>
    /// Points on the screen: the first is the middle of 1136 x 640 and hits the car, the second
    /// lies far to the left and misses it.
    /// </summary>
    static readonly Vector2 onCar = new(568, 320), besideCar = new(60, 420);

    [Fact]
    public void The_car_in_use_turns_by_itself_and_by_hand()
    {
        Assert.Equal(0, hall._currentCarInfo!._carID);
        // The hall shows its own object and not the stored one, so changes to the car on show do
        // not reach the owned car.
        Assert.NotSame(State._mountEntity.getLastCar(), hall._currentCarInfo);
        float Yaw() => hall._carNode.LocalAngles.Y;
        float before = Yaw();
        Loop.RunSeconds(0.2f);
        // 7.5 degrees in 0.2 seconds is 37.5 a second; the tolerance allows for about one frame
        // more or less.
        Assert.Equal(7.5f, before - Yaw(), 0.8f);

        Near();
        before = Yaw();
        Loop.RunSeconds(1);
        // In the workshop the car stands still until it is dragged itself.
        Assert.Equal(before, Yaw(), 0.01f);
        Drag(besideCar, new(100, 0), 10);
        Assert.Equal(before, Yaw(), 0.01f);
        Drag(onCar, new(100, 0), 10);
        Assert.InRange(MathF.IEEERemainder(before - Yaw(), 360), 5, 40);
    }

    [Fact]
    public void A_thing_on_show_turns_as_fast_as_the_mouse_says_and_to_where_it_is_wanted()
    {
        var shown = new Node("Shown").Add<CarRotation>();
        // Runs one frame, then calls setMainViewPC by hand, since no hall drives this node, and
        // returns the turn of that frame between -180 and 180.
        float Turned()
        {
            float before = shown.Node.Angles.Y;
            Loop.Run(1);
            shown.setMainViewPC();
            return MathF.IEEERemainder(shown.Node.Angles.Y - before, 360);
        }

        Input.MovePointer(new(60, Screen.Height));
        Input.PressPointer();
        // The first frame after the press is thrown away and the next one is measured.
        Turned();
        Assert.Equal(25, Turned(), 0.1f);
        Input.ReleasePointer();
        // After release the turning goes on at just under one degree a frame and must have died
        // down to exactly 0 after 72 more.
        Assert.InRange(Turned(), 0.9f, 1);
        for (int i = 0; i < 72; i++) Turned();
        Assert.Equal(0, Turned());
        shown.SetGarageCamTrue(slider: false);
        Loop.RunSeconds(0.6f);
        Assert.Equal((150, false), (MathF.Round(shown.Node.Angles.Y), shown.isSlider));
    }

    [Fact]
    public void Who_comes_back_to_the_lobby_sees_the_car_s_face()
    {
        // The car turns on for four seconds first, so that the swing has something to correct.
        Loop.RunSeconds(4);
        rig.swingToFront();
        Loop.RunSeconds(1.2f);
        var toEye = hall._camera.Node.Position - hall._car!.Position;
        // Height is taken out, so only the direction on the floor counts: the eye must be within
        // 50 degrees of where the car faces.
        Assert.InRange(Maths.Angle(hall._car.Forward, toEye with { Y = 0 }), 0, 50);
    }

    [Fact]
    public void A_drag_beside_the_car_walks_round_it_within_limits()
    {
        Near();
        Assert.True(Maths.Same(new(1.075823f, 2.047838f, 4.850092f), camera.LocalPosition));
        Drag(onCar, new(200, 0), 20);
        Assert.Equal(Vector3.Zero, pivot.Angles);
        // Slow and long enough to reach the limit of 60 degrees. The next drag pulls the same way
        // and must not go beyond it.
        Drag(besideCar, new(400, 0), 120);
        Assert.Equal(60, pivot.Angles.Y, 0.1f);
        Drag(besideCar with { Y = 20 }, new(400, 0), 20);
        Assert.Equal(60, pivot.Angles.Y, 0.1f);

        // Looking at a part resets the pivot to 0, the wheels have an angle of their own, and
        // leaving must restore the 60 that the player had chosen.
        rig.modViewIn();
        Assert.Equal(0, pivot.Angles.Y, 0.1f);
        rig.wheelModelIn();
        Loop.RunSeconds(2);
        Assert.Equal((300, 30), (MathF.Round(hall._carNode.LocalAngles.Y), MathF.Round(pivot.Angles.Y)));
        rig.modViewOut();
        Assert.Equal(60, pivot.Angles.Y, 0.1f);
        rig.cameraFromNearToFar();
        Assert.Equal((rig.initPosition, true), (camera.LocalPosition, rig._isMain));
    }

    [Fact]
    public void The_eye_never_comes_nearer_than_the_wheel_allows_and_sees_the_car_in_every_view()
    {
        Input.MovePointer(onCar);
        // Far more notches than the way needs, so the wheel is certainly at its limit.
        for (int i = 0; i < 60; i++)
        {
            Input.Scroll(new(0, 1));
            Loop.Run(2);
        }
        Loop.RunSeconds(1);
        Assert.InRange(Vector3.Distance(hall._camera.Node.Position, hall._car!.Position), 5, 8);
        foreach (var view in new[] { HallView.Lobby, HallView.Garage, HallView.Lip, HallView.Ladder })
        {
            hall.View = view;
            Loop.RunSeconds(2);
            // Z above 0 means in front of the camera, and the ranges for X and Y keep the car away
            // from the edges of a 1136 x 640 picture.
            var seen = hall._camera.ToScreen(hall._car.Position, 1136, 640);
            Assert.True(seen is { Z: > 0, X: > 100 and < 1036, Y: > 150 and < 560 }, $"{view}: {seen}");
        }
    }

    [Fact]
    public void For_the_tallest_car_with_a_wing_the_eye_stays_in_the_room()
    {
        const float wall = 12;
        var rules = BusinessManager.Instance._mountBiz;
        short tallest = DaoManager.Instance._mountDao._playerls.Values.Single(car => car._prefab == "QZBD")._mountID;
        var parts = rules.getCarModIds(tallest);
        // The wing is put into the car's set of parts before the car is shown, so the camera has
        // to allow for it when choosing its distance.
        parts._carEmpennage = 3;
        hall.changeMainSceneCar(rules.getCarInfo(tallest, parts));
        Loop.RunSeconds(2);
        var off = hall._camera.Node.Position - hall._carNode.Position;
        // Only the distance along the floor is measured: at least 8 from the car, but not past the
        // wall at 12.
        Assert.InRange(new Vector2(off.X, off.Z).Length(), 8, wall);
    }

    /// <summary>
    /// The turn counts from a car that faces away from the camera, so 180 looks into the front
    /// lamps and 0 into the back ones. The glow falls evenly with the angle: 135 lies halfway
    /// between 90 and 180 and gives 0.5.
    /// </summary>
    [Theory]
    [InlineData(180, 1, 0)]
    [InlineData(135, 0.5f, 0)]
    [InlineData(90, 0, 0)]
    [InlineData(0, 0, 1)]
    public void Lamps_glow_for_who_looks_into_them(float turned, float front, float back)
    {
        Rules._mountBiz.gainCar(5);
        hall.changeMainSceneCar(Rules._mountBiz.getCarInfoByID(5));
        float Alpha(string side) => hall._car!.FindDeep(side)!.GetBelow<Particles>()!.Color.At(0).W;
        // Noted again and again, as the garage does, they must not fade for good.
        for (int i = 0; i < 3; i++)
        {
            hall._car!.Forward = hall._camera.Node.Forward with { Y = 0 };
            hall._car.Rotation *= Maths.FromAngles(0, turned, 0);
            hall._camera.Node.Forward = hall._camera.Node.Forward with { Y = 0 };
            hall.updateLightAlphaList();
        }
        // Full glow is 176 / 255, about 0.69, so the front lamps at 135 degrees must show about
        // 0.345.
        float full = 0xB0 / 255f;
        Assert.Equal(front * full, Alpha("AlphaForward"), 0.01f);
        Assert.Equal(back * full, Alpha("AlphaBack"), 0.01f);
    }

    [Fact]
    public void It_goes_with_all_it_made()
    {
        hall.hideOrShowGarage(false);
        Loop.Run(5);
        Assert.False(hall._car!.ActiveInTree);
        hall.recycle();
        // The frames in between let the removal take effect before the nodes are asked whether
        // they are alive.
        Loop.Run(5);
        Assert.False(hall._car.IsAlive() || hall._mainScene.IsAlive() || hall._cameraRoot.IsAlive());
    }
}
