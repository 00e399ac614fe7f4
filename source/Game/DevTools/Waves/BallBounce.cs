using System.Numerics;

namespace Overdrift.Game;

/// <summary>Blown up, it shrinks back to its own size.</summary>
public sealed class BallBounce : Component
{
    const float Blown = 4, Haste = 2;

    public Vector3 s;

    public override void OnStart() => s = Node.LocalScale;

    public override void OnFrame() => Node.LocalScale += (s - Node.LocalScale) * MathF.Min(Haste * Clock.Delta, 1);

    public void Bounce() => Node.LocalScale = s * Blown;
}
