namespace Overdrift.Engine;

/// <summary>
/// A noise that follows a value, such as an engine its revs: loops recorded at some values are bent to the wanted one
/// and blended, so that it rises without a step.
/// </summary>
public sealed class LayeredLoop : Component
{
    /// <summary>Keeps the loudness between two recordings: 1 would do for the same sound, 0.5 for two that have nothing in common.</summary>
    const float Blend = 0.8f;

    readonly List<(Voice Voice, float At)> layers = [];

    /// <summary>Sounds with the value at which each was recorded, lowest first.</summary>
    public IReadOnlyList<(string Sound, float At)> Sounds { get; set; } = [];

    public float Value { get; set; }
    public float Volume { get; set; } = 1;
    public bool InSpace { get; set; }

    public override void OnStart()
    {
        foreach (var (sound, at) in Sounds)
            layers.Add((Node.Add(new Voice { Clip = Assets.Load<SoundClip>(sound), Loop = true, Volume = 0, InSpace = InSpace }), at));
    }

    public override void OnFrame()
    {
        for (int i = 0; i < layers.Count; i++)
        {
            var (voice, at) = layers[i];
            float share = ShareOf(i);
            voice.Volume = MathF.Pow(share, Blend) * Volume;
            voice.Pitch = Value / at;
        }
        // All begin together and go on unheard, so that they stay in step: else their tones would swallow each other.
        if (!layers.Exists(static l => l.Voice.IsPlaying) && layers.TrueForAll(static l => l.Voice.Clip is not { } clip || clip.Ready == clip.Frames))
            foreach (var (voice, _) in layers) voice.Play();
    }

    float ShareOf(int i)
    {
        float at = layers[i].At;
        if (Value < at) return i == 0 ? 1 : Maths.Clamp01((Value - layers[i - 1].At) / (at - layers[i - 1].At));
        return i == layers.Count - 1 ? 1 : Maths.Clamp01(1 - (Value - at) / (layers[i + 1].At - at));
    }

    public override void OnHidden()
    {
        foreach (var (voice, _) in layers) voice.Stop();
    }
}
