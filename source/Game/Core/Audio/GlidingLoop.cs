namespace Overdrift.Game;

/// <summary>A loop that is always there and mostly unheard: its loudness glides to the wanted one, and nothing clicks.</summary>
public sealed class GlidingLoop : Component
{
    const float Unheard = 0.01f;
    /// <summary>How fast it comes and goes, each second.</summary>
    const float Follow = 14;

    Voice voice = null!;
    float wanted;

    public required string Sound { get; init; }
    /// <summary>Metres within which it is at its loudest; 0: it is heard everywhere alike.</summary>
    public float NearDistance { get; init; }

    public override void OnCreated() => voice = Node.Add(new Voice { Clip = Assets.Load<SoundClip>(Sound), Loop = true, Volume = 0, InSpace = NearDistance > 0, NearDistance = NearDistance });

    public void Set(float loudness, float pitch) => (wanted, voice.Pitch) = (loudness, pitch);

    public override void OnFrame()
    {
        float loudness = AudioManager.IsSoundOpen && Clock.Scale > 0 ? wanted : 0;
        voice.Volume += (loudness - voice.Volume) * MathF.Min(1, Follow * Clock.UnscaledDelta);
        if (voice.Volume > Unheard && !voice.IsPlaying) voice.Play();
        else if (voice.Volume <= Unheard && voice.IsPlaying) voice.Stop();
    }
}
