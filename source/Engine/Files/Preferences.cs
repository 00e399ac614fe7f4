namespace Overdrift.Engine;

/// <summary>
/// Texts and whole numbers by key, kept across runs in one file. Changes are written at the end of the frame by a
/// thread of their own, so that saving never holds up a picture; <see cref="Flush"/> waits until they are on the disk.
/// Without a file (tests) they live in memory.
/// </summary>
public static class Preferences
{
    static readonly Dictionary<string, object> values = [];
    static readonly object writing = new();
    static string? file;
    static FileLock? hold;
    static bool changed;
    static volatile bool failed;
    static byte[]? next;
    static Task writer = Task.CompletedTask;
    static SaveTrouble atStart;

    /// <summary>Why nothing is saved at the moment.</summary>
    public static SaveTrouble Trouble => failed ? SaveTrouble.Unwritable : atStart;

    /// <summary>
    /// Reads the file of this name among the player's files and writes there from now on; null forgets all and stays in
    /// memory, and so does a file that is not ours to write: <see cref="Trouble"/> says why.
    /// </summary>
    public static void Open(string? name)
    {
        Flush();
        hold?.Dispose();
        (file, hold, changed, failed, atStart) = (null, null, false, false, SaveTrouble.None);
        values.Clear();
        if (name == null) return;

        hold = FileLock.Take(PlayerFiles.PathOf(name));
        if (hold == null) atStart = SaveTrouble.InUse;
        else if (!PlayerFiles.TryRead(name, PreferencesFormat.Read, out var saved, PreferencesFormat.Salvage)) atStart = SaveTrouble.Unreadable;
        else
        {
            file = name;
            foreach (var (key, value) in saved ?? []) values[key] = value;
        }
    }

    /// <summary>The default also for a key that holds a number.</summary>
    public static string Text(string key, string otherwise = "") => values.GetValueOrDefault(key) as string ?? otherwise;
    /// <summary>The default also for a key that holds a text.</summary>
    public static int Number(string key, int otherwise = 0) => values.GetValueOrDefault(key) is int number ? number : otherwise;

    public static void Set(string key, string? text) => Put(key, text ?? "");
    public static void Set(string key, int number) => Put(key, number);

    static void Put(string key, object value)
    {
        values[key] = value;
        Changed();
    }

    public static void Remove(string key)
    {
        if (values.Remove(key)) Changed();
    }

    public static void Clear()
    {
        values.Clear();
        Changed();
    }

    static void Changed()
    {
        if (changed || file == null) return;
        changed = true;
        Loop.AtFrameEnd(Write);
    }

    static void Write()
    {
        if (!changed || file is not { } name) return;
        changed = false;
        byte[] bytes = PreferencesFormat.Write(values);
        lock (writing)
        {
            bool idle = next == null;
            next = bytes;
            // A writer that is still at it takes the newest version when it gets there.
            if (idle) writer = writer.ContinueWith(_ => WriteNext(name), TaskScheduler.Default);
        }
    }

    static void WriteNext(string name)
    {
        byte[] bytes;
        lock (writing) (bytes, next) = (next!, null);
        failed = !PlayerFiles.Write(name, bytes);
    }

    /// <summary>One more try for a save that failed, without waiting for it.</summary>
    public static void SaveAgain()
    {
        if (!failed || !writer.IsCompleted) return;
        changed = true;
        Write();
    }

    /// <summary>Returns when all changes are on the disk, or cannot be brought there.</summary>
    public static void Flush()
    {
        writer.Wait();
        changed |= failed;
        Write();
        writer.Wait();
    }

    /// <summary>Keeps a copy of the file as it is now, which later saves leave alone.</summary>
    public static void KeepCopy()
    {
        if (file is { } name) PlayerFiles.KeepCopy(name);
    }
}
