using System.Numerics;

namespace Overdrift.Engine;

/// <summary>Plays sounds at its node. Without a clip it does nothing.</summary>
public sealed class Voice : Component
{
    /// <summary>Metres a second; less than real air, so that cars that rush past are heard to do so.</summary>
    const float SoundSpeed = 240;
    /// <summary>Nothing moves faster; whatever seems to was put elsewhere, or the camera was.</summary>
    const float Fastest = 120;
    /// <summary>Metres beyond the nearest at which half the brightness is left.</summary>
    const float DullBeyond = 45;
    /// <summary>Cars move in steps, so their measured speed jumps: this smooths it. Larger follows faster.</summary>
    const float Follow = 5;

    readonly List<Sounding> sounding = [];
    Sounding? main;
    float distance, receding;

    public SoundClip? Clip { get; set; }
    public bool Loop { get; set; }
    /// <summary>0 to 1.</summary>
    public float Volume { get; set; } = 1;
    /// <summary>2 is an octave higher and twice as fast.</summary>
    public float Pitch { get; set; } = 1;

    /// <summary>Heard from where its node is, instead of everywhere alike.</summary>
    public bool InSpace { get; set; }
    /// <summary>As loud as it gets up to this many metres; half as loud at twice that.</summary>
    public float NearDistance { get; set; } = 10;

    /// <summary>Seconds in which it dies away when it is stopped.</summary>
    public float FadeTime { get; set; }
    /// <summary>Played again while it dies away, it comes back instead of beginning anew.</summary>
    public bool ComesBack { get; set; }
    /// <summary>While it is heard, voices that step back are softer: a fanfare over music.</summary>
    public bool MakesRoom { get; set; }
    public bool StepsBack { get; set; }
    /// <summary>Begins where this one has played to its end; not where it was stopped.</summary>
    public Voice? Next { get; set; }

    public bool IsPlaying => main is { Done: false, Paused: false };

    /// <summary>From the start.</summary>
    public void Play()
    {
        if (ComesBack && main == null && sounding.Find(static s => s is { Ending: true, Done: false }) is { } dying) (main = dying).Ending = false;
        else
        {
            Stop();
            main = Begin(Clip, Loop);
        }
    }

    /// <summary>Once, over whatever else plays here.</summary>
    public void PlayOnce(SoundClip? clip) => Begin(clip, false);

    public void Stop()
    {
        if (main != null) End(main);
        main = null;
    }

    void End(Sounding one) => (one.Ending, one.FadeTime, one.Done) = (true, FadeTime, one.Done || one.Paused);

    public void Pause() { if (main != null) main.Paused = true; }
    public void Resume() { if (main != null) main.Paused = false; }

    Sounding? Begin(SoundClip? clip, bool loop)
    {
        if (clip == null || !Running) return null;
        var started = new Sounding(clip.NextTake()) { Loop = loop, MakesRoom = MakesRoom, StepsBack = StepsBack };
        sounding.Add(started);
        Tune();
        Mixer.Add(started);
        return started;
    }

    public override void OnLateFrame()
    {
        if (sounding.Count == 0) return;
        sounding.RemoveAll(static s => s.Done);
        if (main is { Done: true })
        {
            main = null;
            Next?.Play();
        }
        if (InSpace) Recede();
        Tune();
    }

    /// <summary>What comes nearer sounds higher, what goes away lower.</summary>
    void Recede()
    {
        float now = Ear.DistanceTo(Node.Position), speed = Clock.Delta > 0 ? (now - distance) / Clock.Delta : 0;
        distance = now;
        if (MathF.Abs(speed) < Fastest) receding += (speed - receding) * MathF.Min(1, Follow * Clock.Delta);
    }

    void Tune()
    {
        var (left, right) = InSpace ? Ear.Hear(Node.Position, NearDistance) : (1, 1);
        foreach (var one in sounding)
        {
            (one.Left, one.Right) = (left * Volume, right * Volume);
            one.Clear = InSpace ? DullBeyond / (DullBeyond + MathF.Max(0, distance - NearDistance)) : 1;
            one.Pitch = MathF.Max(Pitch, 0.01f) * SoundSpeed / (SoundSpeed + receding);
        }
    }

    public override void OnHidden() => Silence();
    public override void OnDestroyed() => Silence();

    void Silence()
    {
        foreach (var one in sounding) End(one);
        sounding.Clear();
        main = null;
    }
}
