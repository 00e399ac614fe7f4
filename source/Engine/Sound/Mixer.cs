namespace Overdrift.Engine;

/// <summary>
/// Mixes all that sounds. The desktop's sound device takes the mix from a thread of its own;
/// without a device, sounds pass unheard in game frames, so that the game goes on the same.
/// </summary>
public static class Mixer
{
    /// <summary>Samples beyond this are bent rather than cut.</summary>
    const float Knee = 0.8f;
    /// <summary>How much is left of music while something makes room for itself, and seconds in which it gives way and comes back.</summary>
    const float SteppedBack = 0.4f, GivesWay = 0.12f, ComesBack = 0.9f;

    static readonly Lock gate = new();
    static readonly List<Sounding> playing = [];
    static readonly Echo echo = new();
    static float[] thrown = [];
    static float room = 1;

    static Mixer() => Loop.FrameStarting += Pass;

    /// <summary>A device takes the mix.</summary>
    public static bool IsHeard { get; set; }

    /// <summary>How loud music is, and all else: 0 to 1.</summary>
    public static float Music { get; set; } = 1;
    public static float Effects { get; set; } = 1;

    /// <summary>0 under the open sky, 1 in a tunnel: all but music and signals comes back from its walls.</summary>
    public static float Echoes { get; set; }

    /// <summary>Leaves out the sounds whose names it refuses; they go on unheard.</summary>
    public static Func<string, bool>? IsWanted { get; set; }

    public static int PlayingCount { get { lock (gate) return playing.Count; } }

    internal static void Add(Sounding sounding) { lock (gate) playing.Add(sounding); }

    /// <summary>Silence at once, without dying away.</summary>
    internal static void Reset()
    {
        Echoes = 0;
        lock (gate) playing.Clear();
    }

    static void Pass()
    {
        if (IsHeard) return;
        lock (gate)
        {
            foreach (var sounding in playing)
                if (!sounding.Done) sounding.Skip(Clock.FrameTime);
            playing.RemoveAll(static s => s.Done);
        }
    }

    /// <summary>For who takes the mix faster than it is heard: nothing is missing from the next part.</summary>
    public static void Wait() { lock (gate) playing.ForEach(static s => s.Wait()); }

    /// <summary>The next part of the mix, left and right taking turns. Any thread.</summary>
    public static void Fill(Span<float> stereo, int rate)
    {
        stereo.Clear();
        lock (gate)
        {
            float seconds = stereo.Length / 2f / rate;
            bool asked = playing.Exists(static s => s is { MakesRoom: true, Paused: false, Done: false, Ending: false });
            room = Math.Clamp(room + seconds * (1 - SteppedBack) / (asked ? -GivesWay : ComesBack), SteppedBack, 1);
            bool echoes = Echoes > 0 || echo.Rings;
            if (thrown.Length < stereo.Length) thrown = new float[stereo.Length];
            var between = thrown.AsSpan(0, stereo.Length);
            between.Clear();
            foreach (var sounding in playing)
            {
                if (sounding.Asleep || sounding.Done) continue;
                if (IsWanted?.Invoke(sounding.Name) == false) sounding.Skip(seconds);
                else sounding.Mix(echoes && !sounding.StepsBack && !sounding.MakesRoom ? between : stereo, rate, sounding.StepsBack ? room * Music : Effects);
            }
            playing.RemoveAll(static s => s.Done);
            if (echoes)
            {
                for (int i = 0; i < stereo.Length; i++) stereo[i] += between[i];
                echo.Add(stereo, between, Echoes);
            }
        }
        foreach (ref float sample in stereo) sample = Bend(sample / short.MaxValue);
    }

    static float Bend(float sample)
    {
        float beyond = MathF.Abs(sample) - Knee;
        return beyond <= 0 ? sample : MathF.CopySign(Knee + (1 - Knee) * beyond / (beyond + 1 - Knee), sample);
    }
}
