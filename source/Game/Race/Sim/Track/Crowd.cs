namespace Overdrift.Game;

/// <summary>People in a stand. They are heard from where they sit.</summary>
public sealed class Crowd : Component
{
    const float Loudness = 0.5f, NearDistance = 26;
    /// <summary>Metres from which on nobody hears them, so that they need not be mixed.</summary>
    const float Farthest = 260;

    readonly GlidingLoop voices = new() { Sound = "crowd", NearDistance = NearDistance };

    public override void OnStart() => Node.Add(voices);

    public override void OnFrame() =>
        voices.Set(Camera.Main is { } eye && (eye.Node.Position - Node.Position).Length() < Farthest ? Loudness : 0, 1);
}
