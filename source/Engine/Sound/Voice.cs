using System.Numerics;

namespace Overdrift.Engine;

/// <summary>Plays sounds at its node. Without a clip it does nothing.</summary>
public sealed class Voice : Component
{
    readonly List<Sounding> sounding = [];
    Sounding? main;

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

    public bool IsPlaying => main is { Done: false, Paused: false };

    /// <summary>From the start.</summary>
    public void Play()
    {
        Stop();
        main = Begin(Clip, Loop);
    }

    /// <summary>Once, over whatever else plays here.</summary>
    public void PlayOnce(SoundClip? clip) => Begin(clip, false);

    public void Stop()
    {
        if (main != null) main.Done = true;
        main = null;
    }

    public void Pause() { if (main != null) main.Paused = true; }
    public void Resume() { if (main != null) main.Paused = false; }

    Sounding? Begin(SoundClip? clip, bool loop)
    {
        if (clip == null || !Running) return null;
        var started = new Sounding(clip) { Loop = loop };
        sounding.Add(started);
        Tune();
        Mixer.Add(started);
        return started;
    }

    public override void OnLateFrame()
    {
        if (sounding.Count == 0) return;
        sounding.RemoveAll(static s => s.Done);
        Tune();
    }

    void Tune()
    {
        var (left, right) = InSpace ? Ear.Hear(Node.Position, NearDistance) : (1, 1);
        foreach (var one in sounding)
        {
            (one.Left, one.Right) = (left * Volume, right * Volume);
            one.Pitch = Math.Max(Pitch, 0.01f);
        }
    }

    public override void OnHidden() => Silence();
    public override void OnDestroyed() => Silence();

    void Silence()
    {
        foreach (var one in sounding) one.Done = true;
        sounding.Clear();
        main = null;
    }
}
