using System.Numerics;

namespace Overdrift.Game;

/// <summary>Something above the road that a driver hears himself pass: a bridge, a gantry, or a piece of tunnel.</summary>
public sealed class Roof : Component
{
    /// <summary>Half as wide and as high as a tunnel's hill; one piece reaches to the next.</summary>
    const float Half = 9, High = 7;

    /// <summary>A box that is open below.</summary>
    static readonly Mesh hill = new(
        [.. from y in (float[])[0, High] from x in (float[])[-Half, Half] from z in (float[])[-Half, Half] select new Vertex { Position = new(x, y, z) }],
        [0, 1, 5, 0, 5, 4, 1, 3, 7, 1, 7, 5, 3, 2, 6, 3, 6, 7, 2, 0, 4, 2, 4, 6, 4, 5, 7, 4, 7, 6]);

    static readonly List<Roof> all = [];

    /// <summary>With walls down to the road: all noise comes back from them, and no sun comes in.</summary>
    public bool IsTunnel { get; set; }

    public static bool IsTunnelNear(Vector3 place, float metres)
    {
        foreach (var roof in all)
            if (roof.IsTunnel && Vector3.Distance(roof.Node.Position, place) < metres) return true;
        return false;
    }

    public override void OnShown() => all.Add(this);
    public override void OnHidden() => all.Remove(this);

    public override void OnStart()
    {
        if (IsTunnel) Node.Add(new MeshView { Mesh = hill, IsOnlyShadow = true });
    }
}
