using System.IO.MemoryMappedFiles;

namespace Overdrift.Tests;

/// <summary>
/// One clock for several processes. Each counts the frames that it has run, and none gets more than a few ahead of the
/// slowest: on a busy machine a race takes longer, but nobody comes too late.
/// </summary>
sealed class SharedClock(string path) : IDisposable
{
    const int MostPlayers = 64, Ahead = 12;
    const long Gone = long.MaxValue;

    readonly MemoryMappedFile file = MemoryMappedFile.CreateFromFile(new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.ReadWrite), null,
        MostPlayers * sizeof(long), MemoryMappedFileAccess.ReadWrite, HandleInheritability.None, leaveOpen: false);
    MemoryMappedViewAccessor? counts;

    /// <summary>What a frame of this process's game is.</summary>
    public Action Frame { get; set; } = static () => Loop.Run(1);

    MemoryMappedViewAccessor Counts => counts ??= file.CreateViewAccessor();

    /// <summary>Of the slowest.</summary>
    public long Frames
    {
        get
        {
            long least = Gone;
            for (int slot = 0; slot < MostPlayers; slot++)
                if (Read(slot) is > 0 and var frames) least = Math.Min(least, frames);
            return least == Gone ? 1 : least;
        }
    }

    public double Seconds => Frames * (double)Clock.FrameTime;

    long Read(int slot) => Counts.ReadInt64(slot * sizeof(long));
    void Write(int slot, long frames) => Counts.Write(slot * sizeof(long), frames);

    public void Join(int slot) => Write(slot, Frames);
    public void Leave(int slot) => Write(slot, Gone);
    /// <summary>This one is there and sees what time it is.</summary>
    public void Look(int slot) => Write(slot, Frames + Ahead);

    /// <summary>One frame of this process's game.</summary>
    public void Run(int slot)
    {
        long own = Read(slot);
        for (int tries = 0; Frames + Ahead <= own; tries++)
            if (tries < 20) Thread.Yield();
            else if (tries < Patience.Limit.TotalMilliseconds) Thread.Sleep(1);
            // Whoever started this game was ended, and nobody else will.
            else Environment.Exit(1);
        Frame();
        Write(slot, own + 1);
    }

    public void Dispose()
    {
        counts?.Dispose();
        file.Dispose();
    }
}
