/*
 * Replaces each vertex colour, alpha included, by a blend chosen by its height. ModifyMesh first
 * measures the whole mesh, then mix packs the colour for each share.
 */
using System.Numerics;

namespace Overdrift.Game;

/// <summary>Colours a text from its lowest point to its highest.</summary>
public sealed class FontColorGradient : TextEffect
{
    public Vector4 topColor { get; set => set(ref field, value); } = Vector4.One;
    public Vector4 bottomColor { get; set => set(ref field, value); } = new(0, 0, 0, 1);

    public override bool GivesColors => Enabled;

    public override void ModifyMesh(TextMesh mesh)
    {
        if (!Enabled || mesh.Vertices.Count == 0) return;
        var corners = mesh.Vertices;
        float bottom = float.MaxValue, top = float.MinValue;
        foreach (var corner in corners) (bottom, top) = (MathF.Min(bottom, corner.Position.Y), MathF.Max(top, corner.Position.Y));
        for (int i = 0; i < corners.Count; i++)
        {
            var corner = corners[i];
            // A mesh without height would divide by zero, so it takes the top colour throughout.
            corner.Color = mix(top > bottom ? (corner.Position.Y - bottom) / (top - bottom) : 1);
            corners[i] = corner;
        }
    }

    uint mix(float share)
    {
        uint color = 0;
        for (int i = 0; i < 4; i++)
        {
            float from = MathF.Round(bottomColor[i] * 255), to = MathF.Round(topColor[i] * 255);
            // X lands in the lowest byte, W in the highest. The cast drops fractions: half way
            // between 0 and 255 is 127.5, stored as 127.
            color |= (uint)(from + (to - from) * Maths.Clamp01(share)) << 8 * i;
        }
        return color;
    }
}
