using System.Numerics;

namespace Overdrift.Engine;

/// <summary>One corner of a letter. Text itself uses position, colour and the first texture place; the rest belongs to effects.</summary>
public struct TextVertex
{
    public Vector3 Position, Normal;
    /// <summary>Red in the lowest byte.</summary>
    public uint Color;
    public Vector2 Uv0, Uv1, Uv2, Uv3;
    public Vector4 Tangent;
}

/// <summary>
/// The letters of a text as quads that effects may change: one for each 16-bit unit of the text in its order, corners clockwise
/// from the top left; spaces and markup have quads without area.
/// </summary>
public sealed class TextMesh
{
    /// <summary>Corners of a quad in the order of its two triangles.</summary>
    static readonly int[] order = [0, 1, 2, 2, 3, 0];

    readonly List<int> triangles = [];

    public List<TextVertex> Vertices { get; } = [];
    public IReadOnlyList<int> Triangles => triangles;

    public void Clear()
    {
        Vertices.Clear();
        triangles.Clear();
    }

    public void AddQuad(in TextVertex a, in TextVertex b, in TextVertex c, in TextVertex d)
    {
        foreach (int corner in order) triangles.Add(Vertices.Count + corner);
        Vertices.Add(a);
        Vertices.Add(b);
        Vertices.Add(c);
        Vertices.Add(d);
    }

    /// <summary>All triangles, three corners each: six for a quad.</summary>
    public void CopyTriangles(List<TextVertex> into)
    {
        into.Clear();
        foreach (int index in triangles) into.Add(Vertices[index]);
    }

    /// <summary>Replaces everything by triangles of three corners each.</summary>
    public void SetTriangles(List<TextVertex> from)
    {
        Clear();
        for (int i = 0; i < from.Count; i++) triangles.Add(i);
        Vertices.AddRange(from);
    }
}

/// <summary>A component beside a text that changes its letters whenever they are laid out.</summary>
public interface ITextEffect
{
    void ModifyMesh(TextMesh mesh);

    /// <summary>The colours that it writes stand in place of all others.</summary>
    bool GivesColors => false;
}
