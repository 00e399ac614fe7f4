namespace Overdrift.Game;

/// <summary>How much of the race is loaded, as a bar and a number.</summary>
public sealed class LoadingBar : Component
{
    /// <summary>Shares of the bar that it may run in a second.</summary>
    const float Speed = 0.6f;

    Just4Test? race;
    float shown;

    public override void OnFrame()
    {
        race ??= Scenes.FindAll<Just4Test>().FirstOrDefault();
        float loaded = race == null ? 0 : race.IsRacing ? 1 : (race.controller?._step ?? 0) / (RaceControllerBase.LastStep + 1f);
        shown = MathF.Min(loaded, shown + Speed * Clock.UnscaledDelta);
        Node.Need("Bar")!.Get<Image>()!.Fill = shown;
        Node.Need("Percent")!.Get<DigitText>()!.text = $"{shown * 100:0}";
    }
}
