using System.Numerics;

namespace Overdrift.Game;

/// <summary>Flames from the exhausts.</summary>
public sealed class Nos : CountedArt
{
    /// <summary>From a flame that has just caught to the hottest.</summary>
    static readonly Gradient _nosColor = Gradient.Parse("#4A3CFF #2A86FF #8CD0FF #F0F8FF");

    public Nos(Node car, CarArtManager artManager) : base(car, artManager)
    {
        int points = RaceCareer.Current.Car(artManager._car.getCarInfo()._carID)?._nosNum ?? 0;
        for (int i = 1; i <= points; i++)
            if (Make("Effect/Effect_Car_weipeng", string.Format(CarHelper.EFFECT_NOS, i)) is { } flame) _particle.Add(flame);
    }

    public override bool playParticle(bool isPlay, ArtPlayMode playMode) => Count(isPlay) && base.playParticle(isPlay, playMode);

    /// <summary>Flames that only stopped would fly on behind the car, torn off its pipes.</summary>
    public override bool playParticleNormal(bool isPlay)
    {
        if (isPlay) return base.playParticleNormal(true);
        foreach (var flame in _particle) Particles.WithdrawAll(flame);
        return false;
    }

    /// <summary>What colour a flame has that burns so strongly, from 0 to 1.</summary>
    public static Vector4 getTargetColor(float alpha) => _nosColor.At(alpha);
    public static Vector4 colorlerp(Vector4 from, Vector4 to, float share) => new Gradient(from, to).At(share);
}

/// <summary>Sparks where the body scrapes along a wall.</summary>
public sealed class Spark : ArtBase
{
    /// <summary>Metres a second that strike all sparks, the share that a crawling car strikes, and by how much a blow is forgotten, each second.</summary>
    const float Full = 28, Least = 0.08f, Forgets = 90;

    readonly List<Particles> all = [];
    float speed;

    public Spark(Node car, CarArtManager artManager) : base(car, artManager)
    {
        if (PrefabPool.Instance.getObject(artManager.IsPlayer() ? "Effect/Effect_Car_Mocha" : "Effect/Effect_Car_MochaNPC") is not { } sparks) return;
        if (artManager._artRoot != null) sparks.SetParent(artManager._artRoot);
        sparks.Add<StepBlend>();
        sparks.Active = false;
        _particle.Add(sparks);
        sparks.GetAll(all);
    }

    /// <summary>Where the body touches, in the car's own space: the stream stays there while the car moves on.</summary>
    Vector3 touched;

    public override void setPosAndForward(Vector3 pos, Vector3 forward)
    {
        base.setPosAndForward(pos, forward);
        touched = _car.ToLocal(pos);
        foreach (var sparks in _particle) sparks.Get<StepBlend>()?.Jump();
        // The template is made for the right side; dust blows away from the car.
        foreach (var one in all) one.Velocity = one.Velocity with { X = MathF.CopySign(one.Velocity.X, touched.X) };
    }

    public override void loop(float dt)
    {
        base.loop(dt);
        // A hit takes the speed away at once, and its sparks fly later.
        speed = MathF.Max(_artManager._car._move?.getSpeed() ?? 0, speed - Forgets * dt);
        foreach (var one in all) one.Density = Maths.Clamp01(speed / Full) * (1 - Least) + Least;
        foreach (var sparks in _particle)
            if (sparks.Active) (sparks.Position, sparks.Forward) = (_car.ToWorld(touched), _car.Forward);
    }

    /// <summary>A long scrape is one stream of sparks, not a new one in every step.</summary>
    public override bool playParticleNormal(bool isPlay)
    {
        foreach (var sparks in _particle)
            if (isPlay && sparks.Active && sparks.GetBelow<Particles>() is { Emitting: true }) return true;
        return base.playParticleNormal(isPlay);
    }
}

/// <summary>Brake lights.</summary>
public sealed class Taillight : ArtBase
{
    public Taillight(Node car, CarArtManager artManager) : base(car, artManager)
    {
        foreach (string path in (ReadOnlySpan<string>)[CarHelper.EFFECT_TAILLIGHT_L, CarHelper.EFFECT_TAILLIGHT_R])
            if (car.Find(path) is { } light)
            {
                light.Active = false;
                _gameObject.Add(light);
            }
    }
}

/// <summary>The headlights of the finest car models.</summary>
public sealed class CarLight : ArtBase
{
    public CarLight(Node car, CarArtManager artManager) : base(car, artManager)
    {
        if (QualityManager.s_isRaceUseHMCar && car.Find(CarHelper.EFFECT_CAR_LIGHT) is { } light) light.Active = true;
    }
}

/// <summary>The soft dark patch under a car: it lies on the road, whatever the car above does.</summary>
public sealed class Shadow
{
    const float AboveRoad = 0.05f, Shortest = 0.2f;
    /// <summary>Metres above the road from which a car leaves no dark patch.</summary>
    const float Highest = 3;

    readonly Node? _shadow, _anim;
    readonly GroundShade? patch;
    readonly float darkest;
    readonly Node _carTrans;
    readonly CarBase _car;

    public Shadow(Node staticPart, CarBase car)
    {
        (_carTrans, _car) = (staticPart, car);
        _shadow = staticPart.Find(CarHelper.EFFECT_SHADOW);
        _anim = staticPart.Find("body/model/Anim");
        if (_shadow is not { Children: [var child, ..] }) return;
        ArtBase.restTransform(child);
        patch = child.Get<GroundShade>();
        darkest = patch?.Strength ?? 0;
    }

    public void loop(Vector3 g, float dt)
    {
        if (_shadow == null || _anim == null || !CarHelper.rayCastRoad(_carTrans.Position, out var road, g, _car._flyFlag, _car._isReverse)) return;
        _shadow.Position = road.Point - Vector3.Normalize(g) * AboveRoad;
        var forward = _anim.Forward - Maths.Project(_anim.Forward, road.Normal);
        _shadow.Rotation = Maths.LookAlong(forward, road.Normal);
        patch?.Strength = darkest * Maths.Clamp01(1 - Vector3.Distance(_carTrans.Position, road.Point) / Highest);
        _shadow.LocalScale = _shadow.LocalScale with { Z = MathF.Max(forward.Length(), Shortest) };
    }
}
