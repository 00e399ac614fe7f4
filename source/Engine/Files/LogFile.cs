using System.Globalization;

namespace Overdrift.Engine;

/// <summary>
/// Keeps all that is logged, with its time, among the player's files, for whoever has a fault to report. A full file
/// becomes the old one: no more than two are kept.
/// </summary>
public sealed class LogFile : IDisposable
{
    public const string Name = "overdrift.log", Old = "overdrift.old.log";

    readonly long mostBytes;
    readonly Lock door = new();
    StreamWriter? writer;

    public LogFile(long mostBytes = 1 << 20)
    {
        this.mostBytes = mostBytes;
        Log.Written += Write;
        Write(Log.Level.Info, "---- The game starts", "");
    }

    void Write(Log.Level level, string text, string trace)
    {
        string sign = level == Log.Level.Info ? "" : $"{level}: ";
        string line = string.Create(CultureInfo.InvariantCulture, $"{DateTime.Now:yyyy-MM-dd HH:mm:ss.fff} {sign}{text}");
        lock (door)
        {
            try
            {
                writer ??= Open();
                // A game that was started twice writes there too.
                writer.BaseStream.Seek(0, SeekOrigin.End);
                writer.WriteLine(trace.Length > 0 ? $"{line}{Environment.NewLine}{trace}" : line);
                if (writer.BaseStream.Length > mostBytes) Turn();
            }
            // A full disk costs the log, not the game; the next line tries again.
            catch (Exception e) when (e is IOException or UnauthorizedAccessException) { Close(); }
        }
    }

    static StreamWriter Open()
    {
        Directory.CreateDirectory(PlayerFiles.Folder);
        return new(new FileStream(PlayerFiles.PathOf(Name), FileMode.Append, FileAccess.Write, FileShare.ReadWrite | FileShare.Delete)) { AutoFlush = true };
    }

    void Turn()
    {
        Close();
        File.Move(PlayerFiles.PathOf(Name), PlayerFiles.PathOf(Old), overwrite: true);
    }

    void Close()
    {
        try { writer?.Dispose(); }
        catch (IOException) { }
        writer = null;
    }

    /// <summary>A log without this last line is one of a game that was killed.</summary>
    public void Dispose()
    {
        Write(Log.Level.Info, "---- The game ends", "");
        Log.Written -= Write;
        lock (door) Close();
    }
}
