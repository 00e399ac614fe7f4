namespace Overdrift.Engine;

/// <summary>
/// The player's own files, in the data folder of their system. A file is written beside the old one and then swapped
/// in: whatever happens meanwhile, one whole version is there, and the one before it stays as a spare.
/// </summary>
public static class PlayerFiles
{
    const string Fresh = ".new", Spare = ".old", Damaged = ".damaged", Kept = ".kept";
    /// <summary>Virus scanners and backups hold files for a moment.</summary>
    const int Tries = 5, Pause = 50;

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
            Patiently(() => File.Move(path + Fresh, path, overwrite: true));
            return true;
        }
        catch (Exception e) when (IsRefusal(e))
        {
            Log.Warning($"{path} could not be written: {e.Message}");
            Forget(path + Fresh);
            return false;
        }
    }

    /// <summary>A copy, not a move: the file itself is never missing. Where there is no room for one, the older spare stays.</summary>
    static void KeepSpare(string path)
    {
        try
        {
            File.Copy(path, path + Spare + Fresh, overwrite: true);
            Patiently(() => File.Move(path + Spare + Fresh, path + Spare, overwrite: true));
        }
        catch (Exception e) when (IsRefusal(e))
        {
            Log.Warning($"{path} has no new spare: {e.Message}");
            Forget(path + Spare + Fresh);
        }
    }

    /// <summary>
    /// What <paramref name="read"/> makes of the file. When it throws, the file is damaged: it is kept aside and the
    /// spare is read instead. Null when neither can be read or there is none.
    /// </summary>
    public static T? Read<T>(string file, Func<byte[], T> read) where T : class
    {
        TryRead(file, read, out var result);
        return result;
    }

    /// <summary>
    /// The same; where nothing is whole, <paramref name="salvage"/> may find something in the newest file that has anything.
    /// False when a file is there but cannot be opened: that does not make it damaged, and nobody should write over it.
    /// </summary>
    public static bool TryRead<T>(string file, Func<byte[], T> read, out T? result, Func<byte[], T?>? salvage = null) where T : class
    {
        result = null;
        var damaged = new List<byte[]>();
        string path = PathOf(file);
        foreach (string candidate in new[] { path, path + Spare })
        {
            FileStream? stream = null;
            try { Patiently(() => stream = new(candidate, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete)); }
            catch (Exception e) when (e is FileNotFoundException or DirectoryNotFoundException) { continue; }
            catch (Exception e) when (IsRefusal(e))
            {
                Log.Warning($"{candidate} cannot be opened: {e.Message}");
                return false;
            }
            try
            {
                using (stream)
                {
                    var bytes = new byte[stream!.Length];
                    damaged.Add(bytes);
                    stream.ReadExactly(bytes);
                    result = read(bytes);
                    return true;
                }
            }
            catch (Exception e)
            {
                Log.Warning($"{candidate} is damaged and kept aside: {e.Message}");
                SetAside(candidate);
            }
        }
        if (salvage != null) result = damaged.ConvertAll(bytes => salvage(bytes)).Find(rest => rest != null);
        return true;
    }

    static void SetAside(string path)
    {
        try { File.Move(path, Dated(path, Damaged), overwrite: true); }
        catch (Exception e) when (IsRefusal(e)) { Log.Warning(e.Message); }
    }

    /// <summary>Puts a copy aside that nothing will write over, before something is done to the file that might be regretted.</summary>
    public static void KeepCopy(string file)
    {
        string path = PathOf(file);
        if (!File.Exists(path)) return;
        try { File.Copy(path, Dated(path, Kept), overwrite: true); }
        catch (Exception e) when (IsRefusal(e)) { Log.Warning(e.Message); }
    }

    static string Dated(string path, string why) => $"{path}{why}-{DateTime.UtcNow:yyyyMMdd-HHmmss}";

    static void Forget(string path)
    {
        try { File.Delete(path); }
        catch (Exception e) when (IsRefusal(e)) { /* The log says already what is wrong here. */ }
    }

    static void Patiently(Action action)
    {
        for (int left = Tries; ; left--)
        {
            try
            {
                action();
                return;
            }
            catch (Exception e) when (left > 0 && IsRefusal(e) && e is not (FileNotFoundException or DirectoryNotFoundException)) { Thread.Sleep(Pause); }
        }
    }

    static bool IsRefusal(Exception e) => e is IOException or UnauthorizedAccessException;
}
