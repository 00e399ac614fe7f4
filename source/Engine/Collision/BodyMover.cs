using System.Numerics;

namespace Overdrift.Engine;

/// <summary>
/// Moves its node through the world like a ball that slides along walls and other bodies. It doesn't feel the ground.
/// It is no obstacle itself and gives no contacts: that is what the boxes below it are for.
/// </summary>
public sealed class BodyMover : Component
{
    public float Radius { get; set; } = 1;

    /// <summary>Moves the node by this much, or as far as the world lets it.</summary>
    public void Move(Vector3 displacement)
    {
        var obstacles = new Obstacles(this);
        Node.Position = Slide.Move(ref obstacles, Node.Position, displacement, Radius);
    }

    readonly struct Obstacles(BodyMover mover) : IObstacles
    {
        public bool Sweep(Vector3 centre, float radius, Vector3 way, ref SweepHit hit) =>
            CollisionWorld.Sweep(mover.Node, centre, radius, way, ref hit);
    }
}
