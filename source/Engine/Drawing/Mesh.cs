using System.Numerics;
using System.Runtime.InteropServices;

namespace Overdrift.Engine;

/// <summary>One corner of a drawn triangle, 32 bytes, as the shaders read it.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct Vertex
{
    public Vector3 Position;
    /// <summary>Three signed 10-bit numbers; see <see cref="PackNormal"/>.</summary>
    public uint Normal;
    public Vector2 Uv;
    /// <summary>Red in the lowest byte; alpha is baked occlusion, 255 = open sky.</summary>
    public uint Color;
    /// <summary>
    /// Bytes: <see cref="WorldTexture"/>; 255 takes the view's tint, 128 its accent, 0 neither; gloss; glow.
    /// Pack it with <see cref="PackMaterial"/>.
    /// </summary>
    public uint Material;

    /// <param name="tint">1 takes the view's tint, 0.5 its accent; 0.15 is bare metal.</param>
    public static uint PackMaterial(WorldTexture texture, float tint, float gloss, float glow) => PackColor((float)texture / 255, tint, gloss, glow);

    public static uint PackNormal(Vector3 n)
    {
        static uint Bits(float v) => (uint)(int)MathF.Round(Math.Clamp(v, -1, 1) * 511) & 1023;
        return Bits(n.X) | Bits(n.Y) << 10 | Bits(n.Z) << 20;
    }

    public static Vector3 UnpackNormal(uint n)
    {
        static float Part(uint n, int shift) => ((int)(n << (22 - shift)) >> 22) / 511f;
        return new(Part(n, 0), Part(n, 10), Part(n, 20));
    }

    public static uint PackColor(float r, float g, float b, float a = 1)
    {
        static uint Byte(float v) => (uint)MathF.Round(Math.Clamp(v, 0, 1) * 255);
        return Byte(r) | Byte(g) << 8 | Byte(b) << 16 | Byte(a) << 24;
    }
}

/// <summary>A run of a mesh's indices that one material paints.</summary>
public readonly record struct MeshPart(string Material, int FirstIndex, int IndexCount);

/// <summary>
/// Triangles, seen from outside clockwise. Change the arrays only through <see cref="Change"/>,
/// so that whoever draws it notices.
/// </summary>
public sealed class Mesh
{
    public Mesh(Vertex[] vertices, int[] indices, MeshPart[]? parts = null) => Change(vertices, indices, parts);

    public Vertex[] Vertices { get; private set; } = [];
    public int[] Indices { get; private set; } = [];
    public MeshPart[] Parts { get; private set; } = [];
    public Vector3 Min { get; private set; }
    public Vector3 Max { get; private set; }

    /// <summary>Grows with every change.</summary>
    public int Version { get; private set; }

    public void Change(Vertex[] vertices, int[] indices, MeshPart[]? parts = null)
    {
        (Vertices, Indices, Parts) = (vertices, indices, parts ?? [new("", 0, indices.Length)]);
        var (min, max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        foreach (var vertex in vertices) (min, max) = (Vector3.Min(min, vertex.Position), Vector3.Max(max, vertex.Position));
        (Min, Max) = vertices.Length == 0 ? default : (min, max);
        Version++;
    }
}
