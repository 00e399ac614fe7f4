using StbImageSharp;
using StbImageWriteSharp;
using ColorComponents = StbImageSharp.ColorComponents;

namespace Overdrift.Engine;

/// <summary>A picture. Pixels are RGBA, top row first; null for one that only lives on the graphics card.</summary>
public class Texture(int width, int height, byte[]? pixels = null)
{
    public int Width { get; } = width;
    public int Height { get; } = height;
    public byte[]? Pixels { get; private set; } = pixels;
    public string Name { get; init; } = "";
    /// <summary>Grows with every change of the pixels.</summary>
    public int Version { get; private set; }

    /// <summary>Reads a picture file that may come from anywhere; one with a longer side throws before it takes memory.</summary>
    public static Texture Decode(byte[] file, int longestSide)
    {
        using var stream = new MemoryStream(file);
        if (ImageInfo.FromStream(stream) is not { } size || Math.Max(size.Width, size.Height) > longestSide) throw new InvalidDataException("this is no picture, or too large a one");
        PngCheck.Demand(file, size.Width, size.Height);
        var picture = ImageResult.FromMemory(file, ColorComponents.RedGreenBlueAlpha);
        return new(picture.Width, picture.Height, picture.Data);
    }

    /// <summary>As a picture file; one that a camera drew must be read back first.</summary>
    public byte[] ToPng() => Encode((writer, pixels, file) => writer.WritePng(pixels, Width, Height, StbImageWriteSharp.ColorComponents.RedGreenBlueAlpha, file));

    /// <summary>Smaller, but without cover. Quality runs to 100.</summary>
    public byte[] ToJpeg(int quality) => Encode((writer, pixels, file) => writer.WriteJpg(pixels, Width, Height, StbImageWriteSharp.ColorComponents.RedGreenBlueAlpha, file, quality));

    byte[] Encode(Action<ImageWriter, byte[], Stream> write)
    {
        using var file = new MemoryStream();
        write(new(), Pixels ?? throw new EngineException($"{Name} has no pixels to write"), file);
        return file.ToArray();
    }

    public void Change(byte[] pixels)
    {
        if (pixels.Length != Width * Height * 4) throw new ArgumentException($"{Name}: {pixels.Length} bytes for {Width} × {Height}");
        Pixels = pixels;
        Version++;
    }
}
