namespace Overdrift.Game;

public static class PathHelper
{
    /// <summary>Address of a file that the game ships with, for web requests.</summary>
    public static string GetStreamingAssetsPath(string fileName) => "file://" + FileUtils.GetStreamingAssetsDataPath(fileName);

    /// <summary>Where a file of this name can be written.</summary>
    public static string GetFilePath(string path) => PlayerFiles.PathOf(path);

    /// <summary>Null for a file that is missing, empty or cannot be read.</summary>
    public static Stream? OpenFile(string path)
    {
        string file = path.StartsWith("file://", StringComparison.Ordinal) ? path[7..] : path;
        try { return File.ReadAllBytes(file) is { Length: > 0 } bytes ? new MemoryStream(bytes) : null; }
        catch (Exception) { return null; }
    }

    /// <summary>A new or emptied file; null when it cannot be written.</summary>
    public static FileStream? OpenWrite(string path)
    {
        try
        {
            if (Path.GetDirectoryName(path) is { Length: > 0 } folder) Directory.CreateDirectory(folder);
            return new FileStream(path, FileMode.Create, FileAccess.Write);
        }
        catch (Exception e)
        {
            Log.Info(e.ToString());
            return null;
        }
    }
}
