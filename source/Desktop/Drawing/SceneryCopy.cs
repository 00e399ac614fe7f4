using System.Numerics;
using System.Runtime.CompilerServices;

namespace Overdrift.Desktop;

/// <summary>A track's scenery made ready to draw: every prop's copies with their poses worked out.</summary>
sealed class SceneryCopy
{
    static readonly ConditionalWeakTable<SceneryFile, SceneryCopy> copies = [];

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

    public readonly List<(GlMesh Mesh, Vector3 Min, Vector3 Max)> Chunks = [];
    public readonly List<Prop> Props = [];

    public static SceneryCopy Of(SceneryFile file)
    {
        if (!copies.TryGetValue(file, out var copy)) copies.Add(file, copy = new(file));
        return copy;
    }

    SceneryCopy(SceneryFile file)
    {
        foreach (var chunk in file.Chunks)
            if (chunk.Indices.Length > 0) Chunks.Add((GlMesh.Of(chunk), chunk.Min, chunk.Max));
        foreach (var prop in file.Props)
            if (LevelsOf(prop.Model) is { Length: > 0 } levels && prop.Places.Length > 0) Props.Add(Make(prop, levels));
    }

    static GlMesh[] LevelsOf(string path)
    {
        if (Assets.Exists($"Meshes/{path}.mesh")) return [GlMesh.Of(Assets.Load<Mesh>(path)!)];
        return Assets.Load<Model>(path)?.Levels().Select(GlMesh.Of).ToArray() ?? [];
    }

    static Prop Make(SceneryProp prop, GlMesh[] levels)
    {
        var instances = new Instance[prop.Places.Length];
        var spheres = new Vector4[instances.Length];
        float largest = 0;
        for (int i = 0; i < instances.Length; i++)
        {
            var place = prop.Places[i];
            var pose = Matrix4x4.CreateScale(place.Scale) * Matrix4x4.CreateFromQuaternion(place.Rotation) * Matrix4x4.CreateTranslation(place.Position);
            uint c = place.Tint;
            instances[i] = Instance.At(pose, new Vector4(c & 255, c >> 8 & 255, c >> 16 & 255, 255) / 255, Vector4.One);
            float radius = levels[0].Radius * Math.Max(place.Scale.X, Math.Max(place.Scale.Y, place.Scale.Z));
            spheres[i] = new(Vector3.Transform(levels[0].Middle, pose), radius);
            largest = Math.Max(largest, radius);
        }
        return new()
        {
            Levels = levels, Instances = instances, Spheres = spheres, Sways = prop.Sways, From = prop.From,
            Reach = prop.Range > 0 ? prop.Range : largest * ReachRadii, CloseTo = largest * CloseRadii,
        };
    }
}
