using NVorbis;

namespace Overdrift.Engine;

/// <summary>
/// A sound in memory, loaded by its resource path or made of samples. A long one unpacks in the background
/// while its start already plays.
/// </summary>
public sealed class SoundClip
{
    readonly short[] samples;
    volatile int ready;

    SoundClip(string name, int channels, int rate, int frames)
    {
        (Name, Channels, Rate, Frames) = (name, channels, rate, frames);
        samples = new short[frames * channels];
    }

    public string Name { get; }
    public int Channels { get; }
    /// <summary>Frames a second; a frame has one sample for each channel.</summary>
    public int Rate { get; }
    public int Frames { get; }
    public float Seconds => (float)Frames / Rate;

    /// <summary>Frames that can be played already.</summary>
    internal int Ready => ready;
    internal ReadOnlySpan<short> Samples => samples;

    /// <summary>Samples from −1 to 1, the channels taking turns.</summary>
    public static SoundClip FromSamples(string name, ReadOnlySpan<float> samples, int channels, int rate)
    {
        if (channels < 1 || rate < 1) throw new ArgumentException($"{name}: {channels} channels at {rate} samples a second");
        var clip = new SoundClip(name, channels, rate, samples.Length / channels);
        clip.Put(samples[..clip.samples.Length], 0);
        clip.ready = clip.Frames;
        return clip;
    }

    /// <summary>Copies the sound back into samples, as far as they reach.</summary>
    public void CopyTo(Span<float> target)
    {
        for (int i = 0; i < Math.Min(target.Length, samples.Length); i++) target[i] = samples[i] / (float)short.MaxValue;
    }

    void Put(ReadOnlySpan<float> from, int first)
    {
        for (int i = 0; i < from.Length; i++) samples[first + i] = (short)(Math.Clamp(from[i], -1, 1) * short.MaxValue);
    }

    internal static SoundClip? Load(string path)
    {
        string file = $"Sounds/{path}.ogg";
        if (!Assets.Exists(file)) return null;
        var reader = new VorbisReader(Assets.FileOf(file));
        var clip = new SoundClip(path, reader.Channels, reader.SampleRate, (int)reader.TotalSamples);
        const int shortFrames = 44100 * 3;
        if (clip.Frames <= shortFrames) clip.Unpack(reader);
        else _ = Task.Run(() => clip.Unpack(reader));
        return clip;
    }

    void Unpack(VorbisReader reader)
    {
        using var open = reader;
        float[] part = new float[16384 * Channels];
        int filled = 0;
        try
        {
            for (int count; filled < samples.Length && (count = reader.ReadSamples(part)) > 0; filled += count)
            {
                count = Math.Min(count, samples.Length - filled);
                Put(part.AsSpan(0, count), filled);
                ready = (filled + count) / Channels;
            }
        }
        catch (Exception e) when (e is InvalidDataException or InvalidOperationException) { Log.Warning($"sound {Name} is damaged: {e.Message}"); }
        ready = Frames; // whatever is missing stays silent
    }
}
