namespace Overdrift.Engine;

/// <summary>
/// A noise that follows a value, such as an engine its revs: loops recorded at some values are bent to the wanted one
/// and blended, so that it rises without a step.
/// </summary>
public sealed class LayeredLoop : Component
{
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
            // Two unlike sounds keep their loudness together when their squares add up to one.
            voice.Volume = MathF.Sqrt(share) * Volume;
            voice.Pitch = Value / at;
            if (voice.Volume > 0 && !voice.IsPlaying) voice.Play();
            else if (voice.Volume <= 0 && voice.IsPlaying) voice.Stop();
        }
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
