namespace Overdrift.Game;

/// <summary>Finds the files that the game ships with and those that it wrote itself; both are named by paths relative to their folder.</summary>
public static class FileUtils
{
    static readonly byte[] buffer = new byte[0x4000];

    /// <summary>A table, track, item or ghost file as it is stored; null when there is none.</summary>
    public static byte[]? XUnZipQV(string filePath)
    {
        try { return TryGetFileBytes(filePath, out byte[] bytes) ? bytes : null; }
        catch (Exception e)
        {
            Log.Error(e.Message);
            return null;
        }
    }

    /// <summary>The game's own files first, then the player's.</summary>
    public static bool TryGetFileBytes(string filePath, out byte[] bytes)
    {
        string name = GetFileName(filePath);
        foreach (string candidate in new[] { GetStreamingAssetsDataPath(name), GetPersistentAssetsDataPath(name) })
        {
            if (!File.Exists(candidate)) continue;
            bytes = File.ReadAllBytes(candidate);
            return true;
        }
        bytes = [];
        return false;
    }

    /// <summary>The path below the folder that it lies in.</summary>
    public static string GetFileName(string filePath)
    {
        foreach (string root in new[] { Assets.Folder, PlayerFiles.Folder })
            if (filePath.IndexOf(root, StringComparison.Ordinal) is >= 0 and var at) filePath = filePath[(at + root.Length)..];
        return filePath is ['/' or '\\', .. var below] ? below : filePath;
    }

    /// <summary>Replaces the file whole or not at all.</summary>
    public static void SaveDataToFile(byte[] data, string filePath) => PlayerFiles.Write(filePath, data, keepSpare: false);

    /// <summary>Where the game writes its own files; ends in "/".</summary>
    public static string GetDataPath() => PlayerFiles.Folder + "/";

    public static byte[]? UnZipFile(string fileName) => TryGetFileBytes(fileName, out byte[] bytes) ? bytes : null;
    public static byte[] UnZipBytes(byte[] bytes) => bytes;
    public static bool isExistFile(string fileName) => Assets.Exists(fileName);

    public static string GetStreamingAssetsDataPath(string path) => Path.Combine(Assets.Folder, path);
    public static string GetPersistentAssetsDataPath(string path) => PlayerFiles.PathOf(path);
    public static string GetApplicationDataPath(string path) => GetStreamingAssetsDataPath(path);
    public static string GetAppContentPath() => Assets.Folder + "/";
    public static string GetQVPath() => "Config";
    public static string GetResVerPath() => "";
    public static string GetAssetBundlePath() => "";

    /// <summary>Adds a line to a text file.</summary>
    public static void CreateFile(string path, string name, string text)
        => guard("CreateFile", () => File.AppendAllText(path + name, text + Environment.NewLine));

    public static void DeleteFile(string path, string name) => guard("DeleteFile", () => File.Delete(path + name));

    public static List<string>? LoadFileLinesToList(string path, string name)
    {
        List<string>? lines = null;
        guard("LoadFile", () => lines = [.. File.ReadAllLines(path + name)]);
        return lines;
    }

    static void guard(string what, Action action)
    {
        try { action(); }
        catch (Exception e) { Log.Info($"[XTool] {what} {(e is IOException ? "IO " : "")}Exception{e.Message}"); }
    }

    public static void CopyTo(Stream source, Stream destination)
    {
        for (int count; (count = source.Read(buffer)) > 0;) destination.Write(buffer, 0, count);
    }

    public static void ClearDirectory(string dir)
    {
        try { if (Directory.Exists(dir)) Directory.Delete(dir, recursive: true); }
        catch (Exception e) { Log.Error(e.Message); }
    }
}
