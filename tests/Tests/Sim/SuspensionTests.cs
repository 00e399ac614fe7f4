/*
 * Checks the angles by which a car body nods and swings out, stepping SuspensionX and CarSusp
 * directly with Clock.StepTime instead of running a race. Each test starts a movement, steps
 * through a stretch of time and compares the angle reached, so the checks depend on the time that
 * earlier ones have used up.
 */
using System.Numerics;

namespace Overdrift.Tests;

public class SuspensionTests : Fresh
{
    /// <summary>The widest nods after a hit, one from behind, nitro, and a hit in the middle of the nitro's nod.</summary>
    [Fact]
    public void Each_hit_and_boost_nods_anew_and_levels_out()
    {
        var pitch = new SuspensionX(new Node("body"), 40) { _maxAngleX = 5 };
        pitch.updateX(40, Clock.StepTime);
        // Returns the angle of greatest size with its sign. Measuring also moves time on, so each
        // call continues where the last one stopped.
        float Widest(float seconds)
        {
            float widest = 0;
            for (float t = 0; t < seconds; t += Clock.StepTime)
                if (pitch.updateX(40, Clock.StepTime) is var now && MathF.Abs(now) > MathF.Abs(widest)) widest = now;
            return widest;
        }
        void Hit(int side) => pitch.Hit(new(null!, Vector3.UnitZ * side, default));

        Hit(1);
        Assert.Equal(5, Widest(0.5f), 0.01f);
        pitch.Boost();
        // These 0.2 s pass unmeasured, so that what is left of the hit isn't taken for the boost's
        // nod.
        Widest(0.2f);
        Assert.Equal(-1.5f, Widest(0.5f), 0.01f);
        Hit(1);
        Assert.Equal(5, Widest(1.1f), 0.01f);
        Hit(-1);
        Assert.Equal(-2, Widest(1.1f), 0.01f);
        Assert.Equal(0, pitch.updateX(40, Clock.StepTime), 0.01f);
    }

    [Theory]
    [InlineData(false, 1, 30)]
    [InlineData(false, -1, -30)]
    [InlineData(true, 1, -30)]
    public void A_drift_follows_the_wheel_but_not_on_ice_and_comes_back_in_time(bool isIce, int dir, float widest)
    {
        var car = new Node("car");
        var body = new Node("body", car);
        // Makes the chain body/model/Anim/Base, the same nesting as in SimTest's car template.
        new Node("Base", new Node("Anim", new Node("model", body)));
        var springs = new CarSusp(car, car, 1, 40);
        float After(float seconds)
        {
            for (float t = 0; t < seconds; t += Clock.StepTime) springs.fixedUpate(dir, 30, Clock.StepTime);
            // Folds the yaw into -180 to 180, so that 330 reads as -30.
            return MathF.IEEERemainder(body.LocalAngles.Y, 360);
        }

        if (isIce) springs.iceRoadBegin(1);
        else springs.driftBegin(1);
        // Both kinds begin with 1, yet a drift ends up on the side of dir and ice on the opposite
        // one.
        Assert.Equal(widest, After(3), 0.5f);
        if (isIce) springs.iceRoadEnd(1);
        else springs.driftEnd(1);
        // Half the angle is left after 0.5 s and none after 1.1 s.
        Assert.Equal(widest / 2, After(0.5f), 1f);
        Assert.Equal(0, After(0.6f), 0.01f);
    }
}
