namespace Overdrift.Engine;

/// <summary>What the desktop offers to record with.</summary>
public interface IRecorder
{
    IReadOnlyList<string> Devices { get; }
    /// <summary>One channel; false when the device does not open.</summary>
    bool Start(string device, int rate);
    /// <summary>Takes what was recorded since the last call; the number of samples written.</summary>
    int Read(Span<float> samples);
    void Stop();
}

/// <summary>Records the player's voice. Without a device there are none to choose and nothing is recorded.</summary>
public static class Microphone
{
    static float[] recorded = [];
    static int filled, pace;

    public static IRecorder? Recorder { get; set; }

    public static IReadOnlyList<string> Devices => Recorder?.Devices ?? [];
    public static bool IsRecording { get; private set; }

    /// <summary>Records until <see cref="End"/>, but keeps no more than this many seconds.</summary>
    public static bool Start(string device, float seconds, int rate)
    {
        End();
        if (Recorder?.Start(device, rate) != true) return false;
        (recorded, filled, pace) = (new float[(int)(seconds * rate)], 0, rate);
        return IsRecording = true;
    }

    /// <summary>What was said; null when nothing was recorded.</summary>
    public static SoundClip? End()
    {
        if (!IsRecording) return null;
        IsRecording = false;
        for (int count; filled < recorded.Length && (count = Recorder!.Read(recorded.AsSpan(filled))) > 0;) filled += count;
        Recorder!.Stop();
        return filled == 0 ? null : SoundClip.FromSamples("voice", recorded.AsSpan(0, filled), 1, pace);
    }
}
