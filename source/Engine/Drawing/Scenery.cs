using System.Numerics;
using System.Text;

namespace Overdrift.Engine;

/// <summary>Where one copy of a prop stands.</summary>
public readonly record struct Placement(Vector3 Position, Quaternion Rotation, Vector3 Scale, uint Tint = 0xFFFFFFFF);

/// <summary>One model that stands in many places: trees, lamps, boards.</summary>
/// <param name="Model">Resource path, "Prop/Palm": a model file or a mesh file.</param>
/// <param name="Sways">Moves in the wind.</param>
/// <param name="Range">Metres from which on it is not drawn; 0 = as far as the camera sees.</param>
/// <param name="From">Metres before which it is not drawn: a simpler far model begins where the near one's range ends.</param>
public sealed record SceneryProp(string Model, Placement[] Places, bool Sways = false, float Range = 0, float From = 0);

/// <summary>A piece of ground.</summary>
/// <param name="Far">The same with fewer triangles, for the distance.</param>
public sealed record SceneryChunk(Mesh Mesh, Mesh? Far = null);

/// <summary>All of a track that never moves: ground in pieces of some 100 m, so that unseen ones cost nothing, and props.</summary>
public sealed class SceneryFile
{
    const uint Magic = 0x3253444F;   // "ODS2"

    public List<SceneryChunk> Chunks { get; } = [];
    public List<SceneryProp> Props { get; } = [];

    public void Write(string file)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        using var writer = new BinaryWriter(File.Create(file), Encoding.UTF8);
        writer.Write(Magic);
        writer.Write(Chunks.Count);
        foreach (var (mesh, far) in Chunks)
        {
            MeshFile.Write(writer, mesh);
            writer.Write(far != null);
            if (far != null) MeshFile.Write(writer, far);
        }
        writer.Write(Props.Count);
        foreach (var prop in Props)
        {
            writer.Write(prop.Model);
            writer.Write(prop.Sways);
            writer.Write(prop.Range);
            writer.Write(prop.From);
            MeshFile.WriteAll<Placement>(writer, prop.Places);
        }
    }

    public static SceneryFile Read(string file)
    {
        using var reader = new BinaryReader(File.OpenRead(file), Encoding.UTF8);
        var scenery = new SceneryFile();
        try
        {
            if (reader.ReadUInt32() != Magic) throw new InvalidDataException("this is no scenery file; compile the content again");
            for (int i = MeshFile.Count(reader, 17); i > 0; i--) scenery.Chunks.Add(new(MeshFile.Read(reader), reader.ReadBoolean() ? MeshFile.Read(reader) : null));
            for (int i = MeshFile.Count(reader, 14); i > 0; i--)
                scenery.Props.Add(new(reader.ReadString(), Sways: reader.ReadBoolean(), Range: reader.ReadSingle(), From: reader.ReadSingle(), Places: MeshFile.ReadAll<Placement>(reader)));
        }
        catch (Exception e) when (e is InvalidDataException or EndOfStreamException) { throw new InvalidDataException($"{file}: {e.Message}", e); }
        return scenery;
    }
}

/// <summary>Shows "Meshes/SOURCE.scene" at its node: a whole track's ground and props without a node for each.</summary>
public sealed class Scenery : Component
{
    static readonly List<Scenery> all = [];
    public static IReadOnlyList<Scenery> All => all;

    public SceneryFile? File { get; set; }

    /// <summary>Resource path; setting it loads the file.</summary>
    public string Source
    {
        get;
        set { field = value; File = Assets.Load<SceneryFile>(value); }
    } = "";

    /// <summary>Middle (x, z) and radius of a place without props, where something else stands.</summary>
    public Vector3 Clearing { get; set; }

    public override void OnCreated() => all.Add(this);
    public override void OnDestroyed() => all.Remove(this);
}
