namespace Overdrift.Game;

/// <summary>What wheels leave on the ground that is under them, and nothing while the car is in the air.</summary>
public abstract class WheelArt(Node car, CarArtManager artManager) : RibbonArt(car, artManager)
{
    bool inTheAir;

    protected override bool Draw(bool on) => base.Draw(on && !inTheAir);

    public override void attach(bool isAttach)
    {
        inTheAir = !isAttach;
        if (whetherPlay()) base.Draw(isAttach);
    }

    /// <summary>The ground may have changed: these from now on.</summary>
    protected void Leave(List<Node> wanted)
    {
        if (wanted == _gameObject) return;
        base.Draw(false);
        _gameObject = wanted;
        if (whetherPlay()) base.Draw(!inTheAir);
    }
}

/// <summary>Tyre marks with their smoke; wider and white on ice.</summary>
public sealed class TireMask : WheelArt
{
    /// <summary>Metres a second at which the wheels have all but found their grip, and what is left of their mark then, and of their haze: shares of its puffs, of their size and of what they cover.</summary>
    const float GripSpeed = 32, LeastMark = 0.3f, LeastHaze = 0.75f, LeastPuff = 0.6f, LeastCover = 0.2f;
    /// <summary>Size and cover of a weak slide's clouds: many small ones, for a large one alone would be a ball. And the shares of a full slide that have the first and all of them.</summary>
    const float SmallCloud = 0.6f, ThinCloud = 0.35f, FirstClouds = 0.2f, AllClouds = 0.6f;
    /// <summary>Metres a second and degrees across the road for full smoke, and how fast it thickens, each second.</summary>
    const float FullSpeed = 24, FullAngle = 9, Thickens = 6;
    /// <summary>How fast a sliding tyre begins to leave its mark and stops it again, each second.</summary>
    const float Presses = 9;
    /// <summary>Degrees by which a nervous hand wags the tail on a straight: no reason to smoke.</summary>
    const float Wagging = DriftShow.Wagging;

    /// <summary>Metres a second each second that no brake takes away; the share of the smoke that clears at once, how long the rest takes, and its share each second.</summary>
    const float Blow = 60, ClearsAtOnce = 0.75f, ClearingTime = 0.4f, Clears = 28;

    /// <summary>The clouds of a slide, and the haze from under a tyre out of which they grow.</summary>
    readonly List<Particles> smoke = [], haze = [];
    float speed, clearing, slides;
    readonly List<Node> _tireMask_normal, _tireMaskIceRoad;

    public TireMask(Node car, CarArtManager artManager) : base(car, artManager)
    {
        _tireMask_normal = MakePair(artManager.IsPlayer() ? "Effect/Effect_Car_TaiHen" : "Effect/Effect_Car_TaiHen_NPC", CarHelper.EFFECT_TIREMASK);
        _tireMaskIceRoad = MakePair("Effect/Effect_Car_IceRoadTaiHen", CarHelper.EFFECT_TIREMASK);
        _gameObject = _tireMask_normal;
        foreach (var mark in _tireMask_normal)
        {
            mark.Find("Smoke")?.GetAll(smoke);
            mark.Find("Haze")?.GetAll(haze);
        }
        foreach (var cloud in smoke) BlowsOutwards(car, cloud);
        foreach (var cloud in haze) BlowsOutwards(car, cloud);
    }

    /// <summary>The template is made for the right wheel.</summary>
    public static void BlowsOutwards(Node car, Particles cloud)
    {
        if (car.ToLocal(cloud.Node.Position).X > 0) return;
        cloud.Velocity = cloud.Velocity with { X = -cloud.Velocity.X };
        cloud.Node.LocalPosition = cloud.Node.LocalPosition with { X = -cloud.Node.LocalPosition.X };
    }

    public override void loop(float dt)
    {
        base.loop(dt);
        ClearAfterBlow(dt);
        var car = _artManager._car;
        float fast = car._move?.getSpeed() ?? 0, spins = 1 - Maths.Clamp01(fast / GripSpeed);
        float across = car._driftFlag ? Maths.Clamp01(MathF.Min(fast / FullSpeed, (DriftShow.AngleOf(car) - Wagging) / (FullAngle - Wagging))) : 0;
        slides += (across - slides) * MathF.Min(1, Thickens * dt);
        Thicken(smoke, Maths.Clamp01((slides - FirstClouds) / (AllClouds - FirstClouds)), Maths.Lerp(SmallCloud, 1, slides), Maths.Lerp(ThinCloud, 1, slides));
        float thick = MathF.Max(slides, spins);
        Thicken(haze, Maths.Lerp(LeastHaze, 1, thick), Maths.Lerp(LeastPuff, 1, thick), Maths.Lerp(LeastCover, 1, thick));
        if (_playCount == 0) return;
        // Aside of where the car goes, not of where its nose points: there the smoke would lie over it.
        foreach (var mark in _tireMask_normal) mark.Rotation = _car.Rotation;
        float pressed = car._driftFlag ? across : Maths.Lerp(LeastMark, 1, spins);
        foreach (var mark in _improvedTrail) mark.Cover += (pressed - mark.Cover) * MathF.Min(1, Presses * dt);
    }

    static void Thicken(List<Particles> clouds, float share, float size, float cover)
    {
        foreach (var cloud in clouds) (cloud.Density, cloud.Node.LocalScale, cloud.Opacity) = (share, new(size), cover);
    }

    /// <summary>A car that hits something stops, but its smoke would fly on and bury it.</summary>
    void ClearAfterBlow(float dt)
    {
        float now = _artManager._car._move?.getSpeed() ?? 0;
        bool hit = speed - now > Blow * dt;
        clearing = hit ? ClearingTime : clearing - dt;
        speed = now;
        if (clearing <= 0) return;
        float share = hit ? ClearsAtOnce : MathF.Min(1, Clears * dt);
        foreach (var cloud in smoke) cloud.Disperse(share);
        foreach (var cloud in haze) cloud.Disperse(share);
    }

    protected override bool Draw(bool on)
    {
        if (on) setRoad();
        return base.Draw(on);
    }

    public override bool playParticle(bool isPlay, ArtPlayMode playMode)
    {
        if (whetherPlay() && isPlay) setRoad();
        return base.playParticle(isPlay, playMode);
    }

    void setRoad()
    {
        bool ice = _artManager._car.hasBuff(BuffBase.GetMask(BuffBase.BUFF_ICE_ROAD));
        Leave(ice ? _tireMaskIceRoad : _tireMask_normal);
    }
}

/// <summary>What wheels whirl up: smoke, sand or spray, as the ground under them changes.</summary>
public sealed class Smoke : WheelArt
{
    readonly List<Node> normal, sand, water;

    public Smoke(Node car, CarArtManager artManager) : base(car, artManager)
    {
        normal = MakePair("Effect/Smoke", CarHelper.EFFECT_SMOKE);
        sand = MakePair("Effect/Smoke_Sand", CarHelper.EFFECT_SMOKE);
        water = MakePair("Effect/Water_Smoke", CarHelper.EFFECT_WATER);
        _gameObject = normal;
    }

    public override void loop(float dt)
    {
        base.loop(dt);
        Leave(_artManager._roadType switch
        {
            RoadType.Sand or RoadType.SandNoEffect => sand,
            RoadType.Water => water,
            _ => normal,
        });
    }
}

/// <summary>Wheels so fast that the road behind them burns blue.</summary>
public sealed class BlueFire : WheelArt
{
    public BlueFire(Node car, CarArtManager artManager) : base(car, artManager) =>
        _gameObject = MakePair("Effect/Effect_Car_TaiHen_BlueFire", CarHelper.EFFECT_TIREMASK);
}

/// <summary>Ruts that all four wheels dig into sand.</summary>
public sealed class TireMaskSand : WheelArt
{
    public TireMaskSand(Node car, CarArtManager artManager) : base(car, artManager) =>
        _gameObject = MakeAll("Effect/chehen_Sand", CarHelper.EFFECT_TIREMASK, 4);
}
