/*
 * Puts a simulated car through a short drift and compares the yaw of its root, the yaw of its
 * visible model and the roll of its hull. A step callback gathers the largest change per step
 * while the loop runs. The assertions read those maxima afterwards, then check that a relocated
 * car stands upright again.
 */
namespace Overdrift.Tests;

public class BodyWeightTests : SimTest
{
    /// <summary>The car is turned by the whole angle of its drift in one step when that ends: whoever looks on must not see it jump.</summary>
    [Fact]
    public void A_drift_leans_the_body_outwards_and_it_comes_round_softly()
    {
        var race = new SimRace();
        var car = race.Player();
        car.locate(race._ways![0][0], 20, -9);
        Loop.RunSeconds(3);
        var (root, seen, hull) = (car.getTarget()!, car.getBody()!.Need("model")!, car.getStaticPart()!.Need(CarHelper.NAME_BODY_BASE)!);
        float Lean() => MathF.IEEERemainder(hull.LocalAngles.Z, 360);
        float heading = root.Angles.Y, picture = seen.Angles.Y, jumped = 0, seenToJump = 0, leans = 0;
        race.EachStep = () =>
        {
            // IEEERemainder folds the difference into -180 to 180, so going from 359 to 1 counts
            // as 2 degrees, not 358.
            jumped = MathF.Max(jumped, MathF.Abs(MathF.IEEERemainder(root.Angles.Y - heading, 360)));
            seenToJump = MathF.Max(seenToJump, MathF.Abs(MathF.IEEERemainder(seen.Angles.Y - picture, 360)));
            leans = MathF.Max(leans, Lean());
            (heading, picture) = (root.Angles.Y, seen.Angles.Y);
        };
        car.inputTurn(1);
        car.inputBrake(true);
        Loop.RunSeconds(0.8f);
        car.inputBrake(false);
        car.inputTurn(0);
        Loop.RunSeconds(0.1f);
        car.onExit(Event.EVENT_DRIFT, 0f);
        Loop.RunSeconds(0.2f);
        Assert.True(jumped > 15);
        Assert.InRange(seenToJump, 0, 6);
        Assert.InRange(leans, 2, 8);

        car.locate(race._ways[0][0], 20, 0);
        Loop.RunSeconds(3);
        Assert.InRange(Lean(), -0.5f, 0.5f);
    }
}
