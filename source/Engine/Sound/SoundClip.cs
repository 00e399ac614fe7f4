using NVorbis;

namespace Overdrift.Engine;

/// <summary>
/// A sound, loaded by its resource path or made of samples. A loaded one is unpacked when somebody first hears it,
/// in the background, while its start already plays.
/// </summary>
public sealed class SoundClip
{
    /// <summary>A damaged file may claim any length, and memory is taken for it.</summary>
    const long LongestSeconds = 900;

    readonly string? file;
    /// <summary>The same sound, made anew: NAME-2.ogg and so on. They take turns, so that nothing repeats like a machine.</summary>
    SoundClip[] takes = [];
    int lastTake;
    short[] samples = [];
    Task? unpacking;
    volatile int ready;

    SoundClip(string name, int channels, int rate, int frames, string? file = null) =>
        (Name, Channels, Rate, Frames, this.file) = (name, channels, rate, frames, file);

    public string Name { get; }
    public int Channels { get; }
    /// <summary>Frames a second; a frame has one sample for each channel.</summary>
    public int Rate { get; }
    public int Frames { get; }
    public float Seconds => (float)Frames / Rate;

    /// <summary>Frames that are unpacked and can be played. The first question starts the unpacking.</summary>
    internal int Ready
    {
        get
        {
            if (samples.Length == 0 && Frames > 0) Unpack();
            return ready;
        }
    }
    internal ReadOnlySpan<short> Samples => samples;

    internal SoundClip NextTake() => takes.Length == 0 ? this : (lastTake = (lastTake + 1) % (takes.Length + 1)) is 0 ? this : takes[lastTake - 1];

    /// <summary>Samples from −1 to 1, the channels taking turns.</summary>
    public static SoundClip FromSamples(string name, ReadOnlySpan<float> samples, int channels, int rate)
    {
        if (channels < 1 || rate < 1) throw new ArgumentException($"{name}: {channels} channels at {rate} samples a second");
        var clip = new SoundClip(name, channels, rate, samples.Length / channels);
        clip.samples = new short[clip.Frames * channels];
        clip.Put(samples[..clip.samples.Length], 0);
        clip.ready = clip.Frames;
        return clip;
    }

    /// <summary>Copies the sound back into samples, as far as they reach.</summary>
    public void CopyTo(Span<float> target)
    {
        Wait();
        for (int i = 0; i < Math.Min(target.Length, samples.Length); i++) target[i] = samples[i] / (float)short.MaxValue;
    }

    /// <summary>Until all of it can be played.</summary>
    internal void Wait()
    {
        _ = Ready;
        unpacking?.Wait();
    }

    void Put(ReadOnlySpan<float> from, int first)
    {
        for (int i = 0; i < from.Length; i++) samples[first + i] = (short)(Math.Clamp(from[i], -1, 1) * short.MaxValue);
    }

    internal static SoundClip? Load(string path)
    {
        if (Read(path) is not { } clip) return null;
        for (int take = 2; Read($"{path}-{take}") is { } other; take++) clip.takes = [.. clip.takes, other];
        return clip;
    }

    static SoundClip? Read(string path)
    {
        string file = $"Sounds/{path}.ogg";
        if (!Assets.Exists(file)) return null;
        using var data = File.OpenRead(Assets.FileOf(file));   // a reader that finds damage leaves it open
        using var reader = new VorbisReader(data);
        if (reader.TotalSamples < 0 || reader.TotalSamples > LongestSeconds * reader.SampleRate) throw new InvalidDataException($"it says that it lasts {reader.TotalTime}");
        return new(path, reader.Channels, reader.SampleRate, (int)reader.TotalSamples, Assets.FileOf(file));
    }

    void Unpack()
    {
        samples = new short[Frames * Channels];
        unpacking = Task.Run(ReadFile);
    }

    void ReadFile()
    {
        float[] part = new float[16384 * Channels];
        int filled = 0;
        try
        {
            using var data = File.OpenRead(file!);
            using var reader = new VorbisReader(data);
            for (int count; filled < samples.Length && (count = reader.ReadSamples(part)) > 0; filled += count)
            {
                count = Math.Min(count, samples.Length - filled);
                Put(part.AsSpan(0, count), filled);
                ready = (filled + count) / Channels;
            }
        }
        catch (Exception e) { Log.Warning($"sound {Name} is damaged: {e.Message}"); }
        ready = Frames; // whatever is missing stays silent
    }
}
