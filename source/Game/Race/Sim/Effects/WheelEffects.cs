namespace Overdrift.Game;

/// <summary>What wheels whirl up: smoke, sand or spray, as the ground under them changes.</summary>
public sealed class Smoke : RibbonArt
{
    readonly List<Node> normal, sand, water;
    bool inTheAir;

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
        var wanted = _artManager._roadType switch
        {
            RoadType.Sand or RoadType.SandNoEffect => sand,
            RoadType.Water => water,
            _ => normal,
        };
        if (wanted == _gameObject) return;
        Draw(false);
        _gameObject = wanted;
        Draw(_playCount > 0);
    }

    protected override bool Draw(bool on) => base.Draw(on && !inTheAir);

    /// <summary>Off while the car is in the air.</summary>
    public override void attach(bool isAttach)
    {
        inTheAir = !isAttach;
        if (_playCount > 0) Draw(isAttach);
    }
}

/// <summary>Wheels so fast that the road behind them burns blue.</summary>
public sealed class BlueFire : RibbonArt
{
    public BlueFire(Node car, CarArtManager artManager) : base(car, artManager) =>
        _gameObject = MakePair("Effect/Effect_Car_TaiHen_BlueFire", CarHelper.EFFECT_TIREMASK);
}

/// <summary>Ruts that all four wheels dig into sand.</summary>
public sealed class TireMaskSand : RibbonArt
{
    public TireMaskSand(Node car, CarArtManager artManager) : base(car, artManager) =>
        _gameObject = MakeAll("Effect/chehen_Sand", CarHelper.EFFECT_TIREMASK, 4);
}
