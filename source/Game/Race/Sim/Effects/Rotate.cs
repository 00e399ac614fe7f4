using System.Numerics;

namespace Overdrift.Game;

/// <summary>Circles a thing and always looks at it.</summary>
public sealed class Rotate : Component
{
    /// <summary>Without one, what the node hangs on.</summary>
    public Node? target { get; set; }

    /// <summary>Degrees a second.</summary>
    public float speed { get; set; } = 10;

    public override void OnStart() => target ??= Node.Parent;

    public override void OnFrame()
    {
        if (!target.IsAlive()) return;
        var turn = Quaternion.CreateFromAxisAngle(target.Up, speed * Clock.Delta / Maths.Degrees);
        Node.Position = target.Position + Vector3.Transform(Node.Position - target.Position, turn);
        Node.LookAt(target.Position);
    }
}
