using System.Numerics;

namespace Overdrift.Engine;

/// <summary>Repaints the meshes of its tree when it is added: one model, many colours.</summary>
public sealed class PaintJob : Component
{
    public Vector4 Tint { get; set; } = Vector4.One;
    public Vector4 Accent { get; set; } = Vector4.One;

    public override void OnCreated() => MeshView.Paint(Node, Tint, Accent);
}
