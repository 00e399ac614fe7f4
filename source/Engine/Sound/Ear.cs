using System.Numerics;

namespace Overdrift.Engine;

/// <summary>Where sounds in space are heard from; without one, from the main camera.</summary>
public sealed class Ear : Component
{
    static readonly List<Ear> all = [];

    public override void OnCreated() => all.Add(this);
    public override void OnDestroyed() => all.Remove(this);

    static Node? Place
    {
        get
        {
            for (int i = all.Count - 1; i >= 0; i--)
                if (all[i].Running) return all[i].Node;
            return Camera.Main?.Node;
        }
    }

    internal static float DistanceTo(Vector3 source) => Place is { } ear ? Vector3.Distance(source, ear.Position) : 0;

    /// <summary>Loudness on the left and on the right.</summary>
    internal static (float Left, float Right) Hear(Vector3 source, float near)
    {
        if (Place is not { } ear) return (1, 1);
        var way = source - ear.Position;
        float distance = way.Length(), loud = near / MathF.Max(distance, near);
        // A sound at the ear itself comes from both sides; one far to the right is still heard a little on the left.
        const float widest = 0.7f;
        float side = widest * Vector3.Dot(way, ear.Right) / MathF.Max(distance, near / 2);
        return (loud * MathF.Min(1 - side, 1), loud * MathF.Min(1 + side, 1));
    }
}
