using System.Numerics;
using SharpGLTF.Schema2;

namespace Overdrift.Engine;

/// <summary>
/// A model file as a tree of named nodes with their meshes, loaded from "Models/PATH.glb".
/// Nodes named <c>m_m</c>, <c>m_r</c> and <c>m_l</c>, or <c>near</c>, <c>race</c> and <c>far</c>, are the same thing at three distances.
/// <c>m_s</c> beside them casts the shadow for them all. An empty node "Shadow" gets the dark patch on the ground. Grey vertex colours are baked occlusion, others are colours.
/// </summary>
public sealed class Model
{
    /// <summary>Metres to which the close and the race version are drawn. In a race the player's own car is 5 to 6 m ahead, before the start up to 10: even where most is shown, the close one is not for it, nor the far one where little is.</summary>
    public const float CloseTo = 1.6f, RaceTo = 13;

    const string Caster = "m_s", Patch = "Shadow";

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
        // Its own checks cost as much as the rest, and one normal without a length would take the whole car away.
        var scene = ModelRoot.Load(Assets.FileOf(file), SharpGLTF.Validation.ValidationMode.Skip).DefaultScene;
        return new(scene.VisualChildren.First());
    }

    public static Template? LoadTemplate(string path) => Load(path) is { } model ? new(path, model.Fill) : null;

    void Fill(Node node) => Fill(node, null);

    void Fill(Node node, Model? parent)
    {
        if (mesh != null)
        {
            var (from, to) = Range(name, parent);
            bool isCaster = name == Caster;
            node.Add(new MeshView
            {
                Mesh = mesh, Tint = paint, Accent = accent, From = from, To = to,
                IsOnlyShadow = isCaster, CastsShadow = isCaster || parent?.children.Exists(c => c.name == Caster) != true,
            });
        }
        else if (name == Patch) node.Add(new GroundShade());
        foreach (var child in children)
            child.Fill(new(child.name, node) { LocalPosition = child.position, LocalRotation = child.rotation, LocalScale = child.scale }, this);
    }

    enum Level { None, Close, Race, Far }

    static Level LevelOf(string name) => name switch
    {
        "m_m" or "near" => Level.Close,
        "m_r" or "race" => Level.Race,
        "m_l" or "far" => Level.Far,
        _ => Level.None,
    };

    bool HasBeside(Level level) => children.Exists(c => LevelOf(c.name) == level);

    /// <summary>Where a version is missing, its neighbour stands in.</summary>
    static (float From, float To) Range(string name, Model? parent)
    {
        bool close = parent?.HasBeside(Level.Close) == true, race = parent?.HasBeside(Level.Race) == true, far = parent?.HasBeside(Level.Far) == true;
        float closeTo = race ? CloseTo : far ? RaceTo : float.MaxValue;
        return LevelOf(name) switch
        {
            Level.Close => (0, closeTo),
            Level.Race => (close ? CloseTo : 0, far ? RaceTo : float.MaxValue),
            Level.Far => (close || race ? RaceTo : 0, float.MaxValue),
            // Only the close version has real windows to look through.
            _ when close && name is "Glass" or "Inside" => (0, closeTo),
            _ => (0, float.MaxValue),
        };
    }

    /// <summary>The whole model as one mesh per level, close to far, for things that stand in many places.</summary>
    public IReadOnlyList<Mesh> Levels()
    {
        var levels = new List<Mesh>();
        foreach (var level in (ReadOnlySpan<Level>)[Level.Close, Level.Race, Level.Far])
        {
            if (level != Level.Close && !Has(level)) continue;
            var joined = new MeshBuilder();
            Join(joined, Matrix4x4.Identity, level);
            if (joined.IndexCount > 0) levels.Add(joined.ToMesh());
        }
        return levels;
    }

    bool Has(Level level) => LevelOf(name) == level || children.Exists(c => c.Has(level));

    void Join(MeshBuilder into, Matrix4x4 above, Level level)
    {
        if (LevelOf(name) is not Level.None and var own && own != level) return;
        var pose = Matrix4x4.CreateScale(scale) * Matrix4x4.CreateFromQuaternion(rotation) * Matrix4x4.CreateTranslation(position) * above;
        if (mesh != null) into.Add(mesh, pose);
        foreach (var child in children) child.Join(into, pose, level);
    }
}
