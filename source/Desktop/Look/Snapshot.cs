using Silk.NET.OpenGL;
using StbImageWriteSharp;

namespace Overdrift.Desktop;

/// <summary>Keeps the window's picture as a file.</summary>
static class Snapshot
{
    /// <summary>After drawing, before the window shows it.</summary>
    public static void Save(string file, int width, int height)
    {
        var gl = Gpu.Gl;
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, 0);
        byte[] pixels = new byte[width * height * 3];
        gl.ReadPixels<byte>(0, 0, (uint)width, (uint)height, PixelFormat.Rgb, PixelType.UnsignedByte, pixels);
        Flip(pixels, width * 3);
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        using var stream = File.Create(file);
        new ImageWriter().WritePng(pixels, width, height, ColorComponents.RedGreenBlue, stream);
        Console.WriteLine(file);
    }

    /// <summary>OpenGL's first row is the lowest.</summary>
    static void Flip(byte[] pixels, int row)
    {
        byte[] spare = new byte[row];
        for (int top = 0, low = pixels.Length - row; top < low; top += row, low -= row)
        {
            Array.Copy(pixels, top, spare, 0, row);
            Array.Copy(pixels, low, pixels, top, row);
            Array.Copy(spare, 0, pixels, low, row);
        }
    }
}
