namespace Overdrift.Desktop;

/// <summary>Keeps the window's picture as a file.</summary>
public static class Snapshot
{
    /// <summary>After drawing, before the window shows it.</summary>
    public static void Save(string file, int width, int height)
    {
        Target.BindWindow(width, height);
        byte[] pixels = Target.ReadPixels(width, height);
        // What lies behind a window is not seen through it.
        for (int cover = 3; cover < pixels.Length; cover += 4) pixels[cover] = byte.MaxValue;
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        File.WriteAllBytes(file, new Texture(width, height, pixels).ToPng());
        Console.WriteLine(file);
    }
}
