namespace Overdrift.Engine;

/// <summary>One playing of a clip. The mixer's lock guards it.</summary>
sealed class Sounding(SoundClip clip)
{
    /// <summary>Seconds in which a pause takes it away, and in which it comes back.</summary>
    const float PauseFade = 0.05f;

    double at;
    float left, right, rest = 1, awake = 1, dullLeft, dullRight;
    bool begun;

    public string Name => clip.Name;
    public void Wait() => clip.Wait();
    public bool Loop, Paused, Done;
    /// <summary>Paused, and no longer heard.</summary>
    public bool Asleep => Paused && awake <= 0;
    /// <summary>Dies away, in so many seconds, and is done then.</summary>
    public bool Ending;
    public float FadeTime;
    public float Pitch = 1, Left, Right;
    /// <summary>1 lets all through; less takes the brightness away, as distance does.</summary>
    public float Clear = 1;
    /// <summary>Music steps back while something that makes room is heard.</summary>
    public bool MakesRoom, StepsBack;

    /// <summary>Adds its next part to the mix. Loudness glides over the part, so that no change clicks.</summary>
    public void Mix(Span<float> stereo, int rate, float loudness)
    {
        if (clip.Frames == 0) { Done = true; return; }
        float seconds = stereo.Length / 2f / rate;
        rest = Maths.Clamp01(rest + (Ending ? -seconds : seconds) / MathF.Max(FadeTime, 1e-3f));
        awake = Maths.Clamp01(awake + (Paused ? -seconds : seconds) / PauseFade);
        float heard = loudness * rest * awake, toLeft = Left * heard, toRight = Right * heard;
        if (!begun) (left, right, begun) = (toLeft, toRight, true);
        int count = stereo.Length / 2, frames = clip.Frames, ready = clip.Ready, second = clip.Channels > 1 ? 1 : 0;
        double pace = Pitch * clip.Rate / rate;
        float leftStep = (toLeft - left) / count, rightStep = (toRight - right) / count;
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
            dullLeft += (samples[a] + (samples[b] - samples[a]) * share - dullLeft) * Clear;
            dullRight += (samples[a + second] + (samples[b + second] - samples[a + second]) * share - dullRight) * Clear;
            stereo[i * 2] += dullLeft * left;
            stereo[i * 2 + 1] += dullRight * right;
            if (Move(pace)) break;
        }
        (left, right) = (toLeft, toRight);
        if (rest <= 0) Done = true;
    }

    /// <summary>Goes on without being heard.</summary>
    public void Skip(double seconds)
    {
        if (Ending) Done = true;
        else if (!Paused) Move(seconds * Pitch * clip.Rate);
    }

    /// <summary>True at the end.</summary>
    bool Move(double frames)
    {
        at += frames;
        if (at < clip.Frames) return false;
        if (Loop && clip.Frames > 0) { at %= clip.Frames; return false; }
        return Done = true;
    }
}
