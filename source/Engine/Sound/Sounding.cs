namespace Overdrift.Engine;

/// <summary>One playing of a clip. The mixer's lock guards it.</summary>
sealed class Sounding(SoundClip clip)
{
    double at;
    float left, right;
    bool begun;

    public bool Loop, Paused, Done;
    public float Pitch = 1, Left, Right;

    /// <summary>Adds its next part to the mix. Loudness glides over the part, so that no change clicks.</summary>
    public void Mix(Span<float> stereo, int rate)
    {
        if (clip.Frames == 0) { Done = true; return; }
        if (!begun) (left, right, begun) = (Left, Right, true);
        int count = stereo.Length / 2, frames = clip.Frames, ready = clip.Ready, second = clip.Channels > 1 ? 1 : 0;
        double pace = Pitch * clip.Rate / rate;
        float leftStep = (Left - left) / count, rightStep = (Right - right) / count;
        var samples = clip.Samples;
        for (int i = 0; i < count; i++)
        {
            int frame = (int)at;
            if (frame >= ready) break; // not unpacked yet: wait for it
            int next = frame + 1 < frames ? frame + 1 : Loop ? 0 : frame;
            float share = (float)(at - frame);
            int a = frame * clip.Channels, b = next * clip.Channels;
            left += leftStep;
            right += rightStep;
            stereo[i * 2] += (samples[a] + (samples[b] - samples[a]) * share) * left;
            stereo[i * 2 + 1] += (samples[a + second] + (samples[b + second] - samples[a + second]) * share) * right;
            if (Move(pace)) break;
        }
        (left, right) = (Left, Right);
    }

    /// <summary>Goes on without being heard.</summary>
    public void Skip(double seconds) => Move(seconds * Pitch * clip.Rate);

    /// <summary>True at the end.</summary>
    bool Move(double frames)
    {
        at += frames;
        if (at < clip.Frames) return false;
        if (Loop && clip.Frames > 0) { at %= clip.Frames; return false; }
        return Done = true;
    }
}
