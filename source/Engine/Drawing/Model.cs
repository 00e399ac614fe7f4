using System.Numerics;
using SharpGLTF.Schema2;

namespace Overdrift.Engine;

/// <summary>
/// A model file as a tree of named nodes with their meshes, loaded from "Models/PATH.glb".
/// Nodes named <c>m_m</c>, <c>m_r</c> and <c>m_l</c> are the same thing for close, for the race and for far away.
/// An empty node "Shadow" gets the dark patch on the ground. Grey vertex colours are baked occlusion, others are colours.
/// </summary>
public sealed class Model
{
    /// <summary>Metres to which the close and the race version are drawn. In a race the player's own car is 5 to 6 m ahead.</summary>
    public const float CloseTo = 4, RaceTo = 9;

    readonly string name;
    readonly Vector3 position, scale;
    readonly Quaternion rotation;
    readonly Mesh? mesh;
    readonly Vector4 paint = Vector4.One, accent = Vector4.One;
    readonly List<Model> children = [];

    Model(SharpGLTF.Schema2.Node node)
    {
        name = node.Name ?? "";
        var pose = node.LocalTransform.GetDecomposed();
        // Files are right-handed: x changes sides.
        position = pose.Translation with { X = -pose.Translation.X };
        rotation = new(pose.Rotation.X, -pose.Rotation.Y, -pose.Rotation.Z, pose.Rotation.W);
        scale = pose.Scale;
        if (node.Mesh != null)
        {
            mesh = GltfMesh.Read(node.Mesh);
            foreach (var part in node.Mesh.Primitives)
            {
                if (part.Material?.Name == "paint") paint = GltfMesh.ColorOf(part.Material);
                if (part.Material?.Name == "accent") accent = GltfMesh.ColorOf(part.Material);
            }
        }
        foreach (var child in node.VisualChildren) children.Add(new(child));
    }

    /// <summary>Null when there is no such file.</summary>
    public static Model? Load(string path)
    {
        string file = $"Models/{path}.glb";
        if (!Assets.Exists(file)) return null;
        var scene = ModelRoot.Load(Assets.FileOf(file)).DefaultScene;
        return new(scene.VisualChildren.First());
    }

    public static Template? LoadTemplate(string path) => Load(path) is { } model ? new(path, model.Fill) : null;

    void Fill(Node node)
    {
        if (mesh != null)
        {
            var (from, to) = Range(name, node.Parent);
            node.Add(new MeshView { Mesh = mesh, Tint = paint, Accent = accent, From = from, To = to });
        }
        else if (name == "Shadow") node.Add(new GroundShade());
        foreach (var child in children)
            child.Fill(new(child.name, node) { LocalPosition = child.position, LocalRotation = child.rotation, LocalScale = child.scale });
    }

    static (float From, float To) Range(string name, Node? parent) => name switch
    {
        "m_m" => (0, CloseTo),
        "m_r" => (CloseTo, RaceTo),
        "m_l" => (RaceTo, float.MaxValue),
        // Only the close version has real windows to look through.
        "Glass" or "Inside" when parent?.Find("m_m") != null => (0, CloseTo),
        _ => (0, float.MaxValue),
    };

    /// <summary>The whole model as one mesh per level, close to far, for things that stand in many places.</summary>
    public IReadOnlyList<Mesh> Levels()
    {
        string[] names = ["m_m", "m_r", "m_l"];
        var levels = new List<Mesh>();
        foreach (string level in names)
        {
            if (level != names[0] && !Has(level)) continue;
            var joined = new MeshBuilder();
            Join(joined, Matrix4x4.Identity, level, names);
            if (joined.IndexCount > 0) levels.Add(joined.ToMesh());
        }
        return levels;
    }

    bool Has(string level) => name == level || children.Exists(c => c.Has(level));

    void Join(MeshBuilder into, Matrix4x4 above, string level, string[] levels)
    {
        if (name != level && levels.Contains(name)) return;
        var pose = Matrix4x4.CreateScale(scale) * Matrix4x4.CreateFromQuaternion(rotation) * Matrix4x4.CreateTranslation(position) * above;
        if (mesh != null) into.Add(mesh, pose);
        foreach (var child in children) child.Join(into, pose, level, levels);
    }
}
