using System.Numerics;

namespace Overdrift.Engine;

/// <summary>The soft dark patch under a car that makes it stand on the ground.</summary>
public sealed class GroundShade : Component
{
    static readonly List<GroundShade> all = [];
    public static IReadOnlyList<GroundShade> All => all;

    /// <summary>Metres from the middle to the sides and to the ends.</summary>
    public Vector2 Size { get; set; } = new(1.45f, 2.85f);
    public float Strength { get; set; } = 0.78f;

    public override void OnCreated() => all.Add(this);
    public override void OnDestroyed() => all.Remove(this);
}
