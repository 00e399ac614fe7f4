namespace Overdrift.Game;

/// <summary>Smoke and dust that drift between the eye and the player's car are soon gone: a thin edge may cross it, a cloud may not.</summary>
public sealed class ClearView(CarBase car) : Component
{
    /// <summary>Metres beside the line of sight that stay free, and above the road where it meets the car.</summary>
    const float Free = 0.4f, High = 1.3f;
    /// <summary>Share of their life that clouds lose in the middle of it, each second.</summary>
    const float Clears = 24;

    public override void OnFrame()
    {
        if (Camera.Main is not { } camera || car.getStaticPart() is not { } body) return;
        float share = MathF.Min(1, Clears * Clock.Delta);
        for (int i = 0; i < Particles.All.Count; i++)
            if (Particles.All[i] is { Grounded: true, Count: > 0 } cloud) cloud.Part(camera.Node.Position, body.Position + body.Up * High, Free, share);
    }
}
