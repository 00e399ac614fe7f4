using System.Numerics;

namespace Overdrift.Game;

/// <summary>
/// Lets the letters glow. It enlarges each letter's quad and leaves in the corners what the glow is drawn from: the letter's own
/// place on its page in the tangent, the glow's colour in the normal and its cover in z.
/// </summary>
public sealed class FontGlow : TextEffect
{
    static readonly List<TextVertex> s_tempVertices = [];

    /// <summary>Width of the glow in the text's units.</summary>
    public float m_size { get; set => set(ref field, value); } = 3;
    public Vector4 m_glowColor { get; set => set(ref field, value); }

    public override void ModifyMesh(TextMesh mesh)
    {
        mesh.CopyTriangles(s_tempVertices);
        var corners = System.Runtime.InteropServices.CollectionsMarshal.AsSpan(s_tempVertices);
        for (int i = 0; i + 3 <= corners.Length; i += 3) grow(corners.Slice(i, 3));
        mesh.SetTriangles(s_tempVertices);
    }

    void grow(Span<TextVertex> triangle)
    {
        Vector2 p1 = flat(triangle[0]), p2 = flat(triangle[1]), p3 = flat(triangle[2]);
        Vector2 t1 = triangle[0].Uv0, t2 = triangle[1].Uv0, t3 = triangle[2].Uv0;
        if (p1 == p2 || p2 == p3) return;   // spaces and markup have no area
        bool firstIsX = MathF.Abs(Vector2.Normalize(p2 - p1).X) > MathF.Abs(Vector2.Normalize(p3 - p2).X);
        var (edgeX, edgeY, uvX, uvY) = firstIsX ? (p2 - p1, p3 - p2, t2 - t1, t3 - t2) : (p3 - p2, p2 - p1, t3 - t2, t2 - t1);
        Vector2 uvLow = Vector2.Min(Vector2.Min(t1, t2), t3), uvHigh = Vector2.Max(Vector2.Max(t1, t2), t3);
        var centre = (Vector2.Min(Vector2.Min(p1, p2), p3) + Vector2.Max(Vector2.Max(p1, p2), p3)) / 2;
        foreach (ref var corner in triangle)
        {
            float dx = corner.Position.X > centre.X ? m_size : -m_size, dy = corner.Position.Y > centre.Y ? m_size : -m_size;
            int sx = edgeX.X > 0 ? 1 : -1, sy = edgeY.Y > 0 ? 1 : -1;
            var own = corner.Uv0;
            corner.Uv0 = own + uvX / edgeX.Length() * dx * sx + uvY / edgeY.Length() * dy * sy;
            corner.Uv1 = Vector2.Abs(corner.Uv0 - own);
            corner.Position = new(corner.Position.X + dx, corner.Position.Y + dy, m_glowColor.W);
            corner.Normal = new(m_glowColor.X, m_glowColor.Y, m_glowColor.Z);
            corner.Tangent = new(uvLow, uvHigh.X, uvHigh.Y);
        }
    }

    static Vector2 flat(in TextVertex corner) => new(corner.Position.X, corner.Position.Y);
}
