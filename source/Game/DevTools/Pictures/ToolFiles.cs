namespace Overdrift.Game;

/// <summary>What the tools make lies in a folder of its own among the player's files.</summary>
public static class ToolFiles
{
    const string Folder = "DevTools";
    const int BestQuality = 100;

    public static string PathOf(string name) => PlayerFiles.PathOf(Path.Combine(Folder, name));

    public static bool Write(string name, byte[] bytes) => PlayerFiles.Write(Path.Combine(Folder, name), bytes, keepSpare: false);

    /// <summary>combine.png and combine.jpg.</summary>
    public static void WriteCombined(Texture picture)
    {
        const string name = "combine";
        if (Write($"{name}.png", picture.ToPng()) && Write($"{name}.jpg", picture.ToJpeg(BestQuality))) D.i("done.");
    }
}
