using System.Numerics;

namespace Overdrift.Game;

/// <summary>Its node comes large and settles whenever it is shown, as digits and stars do.</summary>
public sealed class ScaleIn : Component
{
    public float From { get; set; } = 1.6f;
    public float Seconds { get; set; } = 0.2f;
    public Ease Ease { get; set; } = Ease.Out;

    Vector3? own;

    public override void OnShown()
    {
        var full = own ??= Node.LocalScale;
        StopRoutines();
        Tween.Run(this, Seconds, Ease, t => Node.LocalScale = full * (From + (1 - From) * t), unscaled: true);
    }
}
