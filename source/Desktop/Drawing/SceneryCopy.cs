/*
 * Turns a Scenery's file into what can be drawn: ground chunks with their boxes in the world, and
 * props with an instance and a sphere for each copy. Of is the way in and keeps one result per
 * Scenery, so the constructor runs again only when the file is another. It takes the chunks first,
 * then the props, where LevelsOf finds the meshes and Make works out the poses; copies of plain
 * meshes also go to the lamp pools.
 */
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Overdrift.Desktop;

/// <summary>A track's scenery made ready to draw where its node stands: every prop's copies with their poses worked out.</summary>
sealed class SceneryCopy
{
    static readonly ConditionalWeakTable<Scenery, SceneryCopy> copies = [];

    /// <summary>Things are drawn to this many times their radius, and in full up to <see cref="CloseRadii"/> times.</summary>
    const float ReachRadii = 120, CloseRadii = 11;

    public sealed class Prop
    {
        public required GlMesh[] Levels { get; init; }
        public required Instance[] Instances { get; init; }
        /// <summary>Middle and radius of each.</summary>
        public required Vector4[] Spheres { get; init; }
        public required float From { get; init; }
        public required float Reach { get; init; }
        public required float CloseTo { get; init; }
        public required bool Sways { get; init; }
    }

    public readonly List<(GlMesh Mesh, GlMesh Far, Vector3 Min, Vector3 Max, bool IsRoad)> Chunks = [];
    /// <summary>Of all chunks.</summary>
    public Instance Ground { get; }
    public readonly List<Prop> Props = [];
    public readonly LampPools Pools = new();

    readonly SceneryFile file;

    /// <summary>
    /// The node's matrix and the clearing are read only while building, so a node that moves later
    /// keeps its old copy. File must not be null here; SoftSprites checks that before it calls.
    /// </summary>
    public static SceneryCopy Of(Scenery scenery)
    {
        if (copies.TryGetValue(scenery, out var copy) && copy.file == scenery.File) return copy;
        copies.AddOrUpdate(scenery, copy = new(scenery.File!, scenery.Node.Matrix, scenery.Clearing));
        return copy;
    }

    SceneryCopy(SceneryFile file, in Matrix4x4 at, Vector3 clearing)
    {
        this.file = file;
        Ground = Instance.At(at, Vector4.One, Vector4.One);
        foreach (var chunk in file.Chunks)
            if (chunk.Mesh.Indices.Length > 0) AddChunk(chunk.Mesh, chunk.Far ?? chunk.Mesh, at);
        foreach (var prop in file.Props)
        {
            // The clearing is a circle in the file's own coordinates, before the node's matrix: X
            // and Y are its middle on x and z, Z its radius. With a radius of 0 nothing is left
            // out.
            var places = Array.FindAll(prop.Places, p => Vector2.Distance(new(p.Position.X, p.Position.Z), new(clearing.X, clearing.Y)) >= clearing.Z);
            if (places.Length == 0 || LevelsOf(prop.Model) is not { Length: > 0 } levels) continue;
            var made = Make(prop with { Places = places }, levels, at);
            Props.Add(made);
            if (Assets.Exists($"Meshes/{prop.Model}.mesh")) Pools.Add(Assets.Load<Mesh>(prop.Model)!, made.Instances);
        }
    }

    void AddChunk(Mesh chunk, Mesh far, in Matrix4x4 at)
    {
        // Starts inside out, so that the first corner sets both ends. The bits of corner choose
        // min or max: 5 is max x, min y, max z. All eight are needed because the matrix may turn
        // the box.
        var (min, max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        for (int corner = 0; corner < 8; corner++)
        {
            var place = new Vector3((corner & 1) == 0 ? chunk.Min.X : chunk.Max.X, (corner & 2) == 0 ? chunk.Min.Y : chunk.Max.Y, (corner & 4) == 0 ? chunk.Min.Z : chunk.Max.Z);
            place = Vector3.Transform(place, at);
            (min, max) = (Vector3.Min(min, place), Vector3.Max(max, place));
        }
        Chunks.Add((GlMesh.Of(chunk), GlMesh.Of(far), min, max, IsRoad(chunk)));
    }

    static bool IsRoad(Mesh chunk)
    {
        foreach (ref readonly var vertex in chunk.Vertices.AsSpan())
            if ((vertex.Material & 255) == (int)WorldTexture.Asphalt) return true;
        return false;
    }

    static GlMesh[] LevelsOf(string path)
    {
        if (Assets.Exists($"Meshes/{path}.mesh")) return [GlMesh.Of(Assets.Load<Mesh>(path)!)];
        return Assets.Load<Model>(path)?.Levels().Select(GlMesh.Of).ToArray() ?? [];
    }

    static Prop Make(SceneryProp prop, GlMesh[] levels, in Matrix4x4 at)
    {
        var instances = new Instance[prop.Places.Length];
        var spheres = new Vector4[instances.Length];
        float largest = 0;
        for (int i = 0; i < instances.Length; i++)
        {
            var place = prop.Places[i];
            // Row vectors, so the order reads from left to right: scale, turn, move within the
            // file, then the node's matrix.
            var pose = Matrix4x4.CreateScale(place.Scale) * Matrix4x4.CreateFromQuaternion(place.Rotation) * Matrix4x4.CreateTranslation(place.Position) * at;
            uint c = place.Tint;
            // The lowest byte of the tint comes first and the top byte is dropped: 0x00FF80 gives
            // about (0.5, 1, 0, 1).
            instances[i] = Instance.At(pose, new Vector4(c & 255, c >> 8 & 255, c >> 16 & 255, 255) / 255, Vector4.One);
            float radius = levels[0].Radius * Math.Max(place.Scale.X, Math.Max(place.Scale.Y, place.Scale.Z));
            spheres[i] = new(Vector3.Transform(levels[0].Middle, pose), radius);
            largest = Math.Max(largest, radius);
        }
        // Without a Range, the largest copy decides for all: a radius of 2 reaches 240, and is
        // close up to 22.
        return new()
        {
            Levels = levels, Instances = instances, Spheres = spheres, Sways = prop.Sways, From = prop.From,
            Reach = prop.Range > 0 ? prop.Range : largest * ReachRadii, CloseTo = largest * CloseRadii,
        };
    }
}
