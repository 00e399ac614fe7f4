/*
 * Gathers vertices and indices in growing lists for ToMesh to copy into a Mesh. A part records
 * only where its indices start and ends where the next one begins, so Begin comes before the
 * triangles it names. AddTriangle takes the indices that Add returns.
 */
using System.Numerics;

namespace Overdrift.Engine;

/// <summary>Collects triangles, part by part.</summary>
public sealed class MeshBuilder
{
    readonly List<Vertex> vertices = [];
    readonly List<int> indices = [];
    readonly List<(string Material, int First)> parts = [];

    public int VertexCount => vertices.Count;
    public int IndexCount => indices.Count;

    /// <summary>Triangles from here on belong to this material.</summary>
    public void Begin(string material)
    {
        // A name that returns after another one opens a new part.
        if (parts.Count == 0 || parts[^1].Material != material) parts.Add((material, indices.Count));
    }

    public int Add(in Vertex vertex)
    {
        vertices.Add(vertex);
        return vertices.Count - 1;
    }

    /// <summary>Clockwise as seen from outside.</summary>
    public void AddTriangle(int a, int b, int c)
    {
        if (parts.Count == 0) Begin("");
        indices.Add(a);
        indices.Add(b);
        indices.Add(c);
    }

    /// <summary>A whole mesh at a place; a mirroring pose keeps its outside out.</summary>
    public void Add(Mesh mesh, in Matrix4x4 pose)
    {
        // Taken before anything is appended, since the mesh's own indices count from 0 and shift
        // by it.
        int first = vertices.Count;
        foreach (var vertex in mesh.Vertices)
        {
            var normal = Vector3.TransformNormal(Vertex.UnpackNormal(vertex.Normal), pose);
            // Scale in the pose changes the normal's length, and PackNormal clamps each component
            // to 1.
            vertices.Add(vertex with { Position = Vector3.Transform(vertex.Position, pose), Normal = Vertex.PackNormal(Vector3.Normalize(normal)) });
        }
        bool mirrored = pose.GetDeterminant() < 0;
        foreach (var part in mesh.Parts)
        {
            Begin(part.Material);
            for (int i = part.FirstIndex; i < part.FirstIndex + part.IndexCount; i += 3)
                AddTriangle(first + mesh.Indices[i], first + mesh.Indices[i + (mirrored ? 2 : 1)], first + mesh.Indices[i + (mirrored ? 1 : 2)]);
        }
    }

    public Mesh ToMesh()
    {
        var made = new MeshPart[parts.Count];
        // With parts starting at 0 and 36 and 60 indices in all, the counts are 36 and 24.
        for (int i = 0; i < made.Length; i++)
            made[i] = new(parts[i].Material, parts[i].First, (i + 1 < parts.Count ? parts[i + 1].First : indices.Count) - parts[i].First);
        return new([.. vertices], [.. indices], made);
    }
}
