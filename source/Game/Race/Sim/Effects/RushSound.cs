namespace Overdrift.Game;

/// <summary>What the player hears of speed itself, beside engine and tyres: air that rushes past, and walls that the car scrapes along.</summary>
public sealed class RushSound(CarBase car) : Component
{
    /// <summary>Metres a second at which the air roars, and between which it gets louder still: only boosts lead there.</summary>
    const float Fast = 62, BoostedFrom = 48, BoostedTo = 56;
    /// <summary>The speed at which the sounds were recorded.</summary>
    const float Recorded = 40;
    const float AirLoudness = 0.5f, Boosted = 1.4f, Burning = 1.25f, ScrapeLoudness = 0.7f, ScrapesAt = 25;
    /// <summary>Seconds after which a wall that isn't touched again is left behind.</summary>
    const float LetsGo = 0.08f;

    readonly GlidingLoop air = new() { Sound = "wind" }, scrape = new() { Sound = "scrape" };
    float sinceWall = 1;

    public override void OnCreated()
    {
        Node.Add(air);
        Node.Add(scrape);
    }

    /// <summary>Each step in which the car lies against a wall.</summary>
    public void TouchWall() => sinceWall = 0;

    public override void OnFrame()
    {
        sinceWall += Clock.Delta;
        float speed = car._race.getPauseState() != 0 ? 0 : car._move?.getSpeed() ?? 0, share = MathF.Min(speed / Fast, 1);
        float loud = Maths.Lerp(1, Boosted, Maths.Clamp01((speed - BoostedFrom) / (BoostedTo - BoostedFrom))) * (car._move is { } move && move.isNos() ? Burning : 1);
        air.Set(AirLoudness * share * loud, 0.75f + 0.3f * speed / Recorded);
        scrape.Set(sinceWall < LetsGo ? ScrapeLoudness * MathF.Min(speed / ScrapesAt, 1) : 0, Math.Clamp(speed / Recorded, 0.6f, 1.3f));
    }
}
