/*
 * Computes a picture of 256 by 192 pixels, split into twelve cells, and hands it to the graphics
 * card with its mips. A shape's number picks its cell, and Paint and PlaceOf must agree on that
 * layout, or sprites would show the wrong shape. Paint asks CoverOf for each pixel; SoftSprites
 * later takes its corners from PlaceOf and uses IsRound to choose between four corners and eight.
 */
using System.Numerics;
using Silk.NET.OpenGL;

namespace Overdrift.Desktop;

/// <summary>Paints the <see cref="SoftShape"/>s into one small picture of cover.</summary>
static class SoftShapes
{
    const int Cell = 64, Columns = 4, Rows = 3;

    /// <summary>Corners of a shape in the picture, half a pixel inside.</summary>
    public static (Vector2 Min, Vector2 Max) PlaceOf(SoftShape shape)
    {
        // Shape 6 lies in column 2, row 1, so min is (0.5, 0.333). The inset comes to one whole
        // pixel, 0.25 / 64 = 1/256 across, which keeps filtering off the neighbouring cell.
        var size = new Vector2(1f / Columns, 1f / Rows);
        var min = new Vector2((int)shape % Columns, (int)shape / Columns) * size;
        var inside = size / Cell;
        return (min + inside, min + size - inside);
    }

    /// <summary>Empty in its cell's corners.</summary>
    public static bool IsRound(SoftShape shape) => shape is SoftShape.Glow or SoftShape.Puff or SoftShape.Disc or SoftShape.Ring or SoftShape.Star or SoftShape.Shade;

    /// <summary>
    /// Each call makes a new texture, which the caller owns and which stays bound.
    /// </summary>
    public static unsafe uint Paint()
    {
        const int width = Cell * Columns, height = Cell * Rows;
        var cover = new byte[width * height];
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++)
            {
                var shape = (SoftShape)(y / Cell * Columns + x / Cell);
                // Taken at pixel centres, so u and v run from about −0.984 to 0.984 in each cell.
                float u = (x % Cell + 0.5f) / Cell * 2 - 1, v = (y % Cell + 0.5f) / Cell * 2 - 1;
                // Clamped before the cast, as the formulas leave 0 to 1: the star's two terms add
                // up to nearly 2 at its middle, and the glow drops below 0 past a radius of about
                // 0.94.
                cover[y * width + x] = (byte)(Maths.Clamp01(CoverOf(shape, u, v)) * 255);
            }
        var gl = Gpu.Gl;
        uint texture = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, texture);
        fixed (byte* pixels = cover) gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.R8, width, height, 0, PixelFormat.Red, PixelType.UnsignedByte, pixels);
        gl.GenerateMipmap(TextureTarget.Texture2D);
        // Deeper mips would mix neighbouring shapes.
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMaxLevel, 3);
        GlTexture.Filter(TextureTarget.Texture2D, GLEnum.LinearMipmapLinear, GLEnum.ClampToEdge);
        return texture;
    }

    /// <param name="u">−1 to 1, as <paramref name="v"/>.</param>
    static float CoverOf(SoftShape shape, float u, float v)
    {
        float r = MathF.Sqrt(u * u + v * v), rim = Noise.Step(1, 0.8f, r);
        return shape switch
        {
            SoftShape.Glow => (MathF.Exp(-r * r * 7) - 0.002f) * rim,
            SoftShape.Puff => Maths.Clamp01((1 - r) * 2.5f * Noise.Hills(u * 2.9f + 7, v * 2.9f + 3)) * Noise.Step(1, 0.7f, r),
            SoftShape.Streak => MathF.Exp(-u * u * 14) * (1 - v * v) * (1 - v * v) * Noise.Step(1, 0.8f, Math.Abs(u)),
            SoftShape.Disc => Noise.Step(0.95f, 0.75f, r),
            SoftShape.Ring => MathF.Exp(-(r - 0.78f) * (r - 0.78f) * 90) * rim,
            SoftShape.Star => (MathF.Exp(-r * r * 18) + MathF.Exp(-Math.Abs(u * v) * 90) * (1 - r)) * rim,
            SoftShape.Flake => Noise.Step(0.95f, 0.8f, Math.Max(Math.Abs(u), Math.Abs(v) * 1.5f)),
            SoftShape.Shade => Noise.Step(1, 0.42f, r),
            _ => Noise.Step(1, 0.7f, Math.Abs(u)),
        };
    }
}
