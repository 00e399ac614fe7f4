namespace Overdrift.Game;

/// <summary>The ribbon of an effect template: tyre marks, trails of light and fire.</summary>
public sealed class ImprovedTrail : Trail;

/// <summary>
/// Effects that a car draws behind it. They stay on the car; what they have drawn stays in the world and fades there.
/// </summary>
public abstract class RibbonArt(Node car, CarArtManager artManager) : CountedArt(car, artManager)
{
    protected readonly List<ImprovedTrail> _improvedTrail = [];

    protected List<Node> MakePair(string template, string points) => MakeAll(template, points, 2);

    protected List<Node> MakeAll(string template, string points, int count)
    {
        var made = new List<Node>();
        for (int i = 1; i <= count; i++)
            if (Make(template, string.Format(points, i)) is { } ribbon)
            {
                made.Add(ribbon);
                ribbon.GetAll(_improvedTrail);
            }
        return made;
    }

    public override bool playParticle(bool isPlay, ArtPlayMode playMode)
    {
        if (Count(isPlay)) Draw(whetherPlay());
        return whetherPlay();
    }

    public override bool playParticleNormal(bool isPlay) => Draw(isPlay);
    public override bool playParticleImmediately(bool isPlay) => Draw(isPlay);

    protected virtual bool Draw(bool on)
    {
        foreach (var ribbon in _gameObject) Draw(ribbon, on);
        return on;
    }

    protected static void Draw(Node ribbon, bool on)
    {
        if (!on) Particles.StopAll(ribbon);
        else if (ribbon.Active) Particles.PlayAll(ribbon);
        else ribbon.Active = true;
        if (ribbon.GetBelow<ImprovedTrail>() is { } trail) trail.Drawing = on;
    }

    public override void checkRecycle()
    {
        if (whetherPlay()) return;
        foreach (var trail in _improvedTrail)
            if (trail is { Drawing: false, Alive: false } && !Particles.AnyAlive(trail.Node)) trail.Node.Active = false;
    }
}

/// <summary>Lines that the tail lights draw at nitro speed.</summary>
public sealed class LightTrail : RibbonArt
{
    public LightTrail(Node car, CarArtManager artManager) : base(car, artManager) =>
        _gameObject = MakePair("Effect/Effect_Car_LightTrail", CarHelper.EFFECT_LIGHTTRAIL);
}

/// <summary>The trail by which a ghost is known.</summary>
public sealed class TailFire : RibbonArt
{
    public TailFire(Node car, CarArtManager artManager) : base(car, artManager)
    {
        _gameObject = MakePair("Effect/Effect_Car_TailFire", CarHelper.EFFECT_TAILFIRE);
        Draw(true);
    }
}
