namespace Overdrift.Engine;

/// <summary>
/// The player's own files, in the data folder of their system. A file is written beside the old one and then swapped
/// in: whatever happens meanwhile, one whole version is there, and the one before it stays as a spare.
/// </summary>
public static class PlayerFiles
{
    const string Fresh = ".new", Spare = ".old", Damaged = ".damaged";

    public static string Folder { get; set; } = Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Overdrift");

    public static string PathOf(string file) => Path.Combine(Folder, file);

    /// <summary>True once the bytes are safely on the disk; else the old file stands and the log says why.</summary>
    public static bool Write(string file, ReadOnlySpan<byte> bytes, bool keepSpare = true)
    {
        string path = PathOf(file);
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            using (var stream = new FileStream(path + Fresh, FileMode.Create, FileAccess.Write))
            {
                stream.Write(bytes);
                stream.Flush(flushToDisk: true);
            }
            if (keepSpare && File.Exists(path)) KeepSpare(path);
            File.Move(path + Fresh, path, overwrite: true);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{path} could not be written: {e.Message}");
            return false;
        }
    }

    /// <summary>A copy, not a move: the file itself is never missing.</summary>
    static void KeepSpare(string path)
    {
        File.Copy(path, path + Spare + Fresh, overwrite: true);
        File.Move(path + Spare + Fresh, path + Spare, overwrite: true);
    }

    /// <summary>
    /// What <paramref name="read"/> makes of the file. When it throws, the file is damaged: it is kept aside and the
    /// spare is read instead. Null when neither can be read or there is none.
    /// </summary>
    public static T? Read<T>(string file, Func<byte[], T> read) where T : class
    {
        string path = PathOf(file);
        foreach (string candidate in new[] { path, path + Spare })
        {
            if (!File.Exists(candidate)) continue;
            try { return read(File.ReadAllBytes(candidate)); }
            catch (Exception e)
            {
                Log.Warning($"{candidate} is damaged and kept aside: {e.Message}");
                SetAside(candidate);
            }
        }
        return null;
    }

    static void SetAside(string path)
    {
        try { File.Move(path, $"{path}{Damaged}-{DateTime.UtcNow:yyyyMMdd-HHmmss}", overwrite: true); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { Log.Warning(e.Message); }
    }
}
