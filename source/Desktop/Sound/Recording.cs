namespace Overdrift.Desktop;

/// <summary>Writes the mix to a file, frame by frame in game time: for ears elsewhere, and for instruments.</summary>
sealed class Recording : IDisposable
{
    const int Rate = 44100, Channels = 2, Header = 44;

    readonly BinaryWriter file;
    readonly float[] part = new float[(int)(Rate * Clock.FrameTime) * Channels];

    /// <summary>With words, only sounds whose names begin with one of them are written.</summary>
    public Recording(string path, params string[] only)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        file = new(File.Create(path));
        file.Write(new byte[Header]);
        if (only.Length > 0) Mixer.IsWanted = name => only.Any(name.StartsWith);
        Mixer.IsHeard = true;
        Loop.FrameStarting += Write;
    }

    void Write()
    {
        Mixer.Wait();
        Mixer.Fill(part, Rate);
        foreach (float sample in part) file.Write((short)(sample * short.MaxValue));
    }

    /// <summary>Only now is it known how long it got.</summary>
    public void Dispose()
    {
        Loop.FrameStarting -= Write;
        (Mixer.IsHeard, Mixer.IsWanted) = (false, null);
        int length = (int)file.BaseStream.Length, frame = Channels * sizeof(short);
        file.Seek(0, SeekOrigin.Begin);
        file.Write("RIFF"u8);
        file.Write(length - 8);
        file.Write("WAVEfmt "u8);
        file.Write(16);
        file.Write((short)1);
        file.Write((short)Channels);
        file.Write(Rate);
        file.Write(Rate * frame);
        file.Write((short)frame);
        file.Write((short)(8 * sizeof(short)));
        file.Write("data"u8);
        file.Write(length - Header);
        file.Dispose();
    }
}
