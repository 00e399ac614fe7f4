/*
 * Scatters copies of one ball through a sphere ahead of the origin and, in short bursts, starts
 * ripples at random ones through CameraPostRender. OnStart has to fill the list before OnFrame
 * picks from it.
 */
using System.Numerics;

namespace Overdrift.Game;

/// <summary>A cloud of balls with ripples that start at some of them.</summary>
public sealed class Balls : Component
{
    const int Count = 100, AtOnce = 2;
    const float Radius = 40, Ahead = 20;
    /// <summary>Seconds: ripples start at the end of each period.</summary>
    const double Period = 0.137, Quiet = 0.133;

    public Template? ball;
    public CameraPostRender? postRender;
    public List<Node> balls = [];

    public override void OnStart()
    {
        if (ball == null) throw new EngineException($"{Node.Path} has no ball to copy");
        for (int i = 0; i < Count; i++)
        {
            var copy = ball.Create(Node);
            (copy.Position, copy.Rotation) = (PointInSphere() * Radius + new Vector3(0, 0, Ahead), Quaternion.Identity);
            balls.Add(copy);
        }
    }

    static Vector3 PointInSphere()
    {
        // Draws from the cube around the unit sphere until a point lies inside, which spreads the
        // points evenly; about half of the draws fit.
        while (true)
        {
            var point = new Vector3(RandomUtil.getRandomFloat(-1, 1), RandomUtil.getRandomFloat(-1, 1), RandomUtil.getRandomFloat(-1, 1));
            if (point.LengthSquared() <= 1) return point;
        }
    }

    public override void OnFrame()
    {
        // Only the last 0.004 seconds of each period pass: at 0.135 two ripples start, at 0.140
        // the remainder is 0.003 and none does.
        if (Clock.Now % Period <= Quiet) return;
        for (int i = 0; i < AtOnce; i++) BounceRandom();
    }

    /// <summary>The last ball always rests.</summary>
    void BounceRandom() => postRender?.startShockWave(balls[RandomUtil.getRandomInteger(0, balls.Count - 1)].Position);
}
