using System.Numerics;

namespace Overdrift.Engine;

/// <summary>Shows a mesh at its node.</summary>
public sealed class MeshView : Component
{
    static readonly List<MeshView> all = [];
    public static IReadOnlyList<MeshView> All => all;

    public Mesh? Mesh { get; set; }

    /// <summary>Colour of parts named "paint", and of scenery that takes a tint.</summary>
    public Vector4 Tint { get; set; } = Vector4.One;

    /// <summary>Colour of parts named "accent".</summary>
    public Vector4 Accent { get; set; } = Vector4.One;

    /// <summary>Below 1 the whole mesh is see-through, as a ghost car is.</summary>
    public float Opacity { get; set; } = 1;

    /// <summary>The same, for a moment in which it stands before the eye: its shadow stays.</summary>
    public float Presence { get; set; } = 1;

    public bool CastsShadow { get; set; } = true;

    /// <summary>A simple stand-in that casts the shadow of others and is never seen itself.</summary>
    public bool IsOnlyShadow { get; set; }

    /// <summary>A roof keeps the sun from it: machines that draw no shadows can't find out.</summary>
    public bool IsUnderRoof { get; set; }

    /// <summary>
    /// Shown only between these distances from the camera, in metres; better quality grades and <see cref="Camera.Detail"/> stretch them.
    /// </summary>
    public float From { get; set; }
    public float To { get; set; } = float.MaxValue;

    /// <summary>Stretches these distances for this thing alone: below 1 it becomes simpler sooner.</summary>
    public float Detail { get; set; } = 1;

    public override void OnCreated() => all.Add(this);
    public override void OnDestroyed() => all.Remove(this);

    /// <summary>Paints a car, or any other tree of meshes.</summary>
    public static void Paint(Node root, Vector4 tint, Vector4 accent)
    {
        if (root.Get<MeshView>() is { } view) (view.Tint, view.Accent) = (tint, accent);
        foreach (var child in root.Children) Paint(child, tint, accent);
    }
}
