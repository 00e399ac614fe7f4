namespace Overdrift.Engine;

/// <summary>Held by the one run of the game that may write a file. The system lets go of it when the process ends, however it ends.</summary>
sealed class FileLock : IDisposable
{
    const string Ending = ".lock";
    /// <summary>A run that is just ending may still be saving.</summary>
    const int Tries = 10, Pause = 100;

    readonly FileStream? held;

    FileLock(FileStream? held) => this.held = held;

    /// <summary>Null when another run has it. Where nothing can be locked at all, as in a folder that may not be written, everybody gets it.</summary>
    public static FileLock? Take(string path)
    {
        path += Ending;
        for (int left = Tries; ; left--)
        {
            try
            {
                if (Path.GetDirectoryName(path) is { } folder) Directory.CreateDirectory(folder);
                return new(new FileStream(path, FileMode.OpenOrCreate, FileAccess.Read, FileShare.None));
            }
            catch (IOException) when (File.Exists(path))
            {
                if (left == 0) return null;
                Thread.Sleep(Pause);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException) { return new(null); }
        }
    }

    public void Dispose() => held?.Dispose();
}
