namespace Overdrift.Tests;

public class CameraTests : SimTest
{
    [Fact]
    public void The_view_opens_with_speed_and_stays_wide_until_the_last_boost_has_ended()
    {
        var race = new SimRace();
        var car = race.Player();
        var lens = new Node("Camera", new Node("MainCamera")).Add<Camera>();
        var camera = new RaceCameraManager { _car = car.getBody() };
        camera.init(null);
        camera.changeState(CameraState.Racing);
        race.EachStep = () => camera.fixedUpdate(Clock.StepTime);
        void Boost(bool on) => NotificationCenter.getInstance().notify(Event.EVENT_NOS, on);

        Loop.RunSeconds(0.1f);
        float slow = lens.FieldOfView;
        Loop.RunSeconds(6);
        float fast = lens.FieldOfView;
        Assert.InRange(slow, 45, 47);
        Assert.InRange(fast, 55, 60);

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
}
