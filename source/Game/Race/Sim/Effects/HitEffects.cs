using System.Numerics;

namespace Overdrift.Game;

/// <summary>Something that befalls a car: it goes with it, and stands upright over the wheels however the car spins.</summary>
public abstract class HitArt : ArtBase
{
    protected HitArt(Node car, CarArtManager artManager, string template) : base(car, artManager)
    {
        if (Make(template, CarHelper.EFFECT_HUDUN) is not { } hit) return;
        if (artManager._artRoot != null) hit.SetParent(artManager._artRoot);
        hit.Add<StepBlend>();
        _particle.Add(hit);
    }

    public override void loop(float dt)
    {
        base.loop(dt);
        Follow();
    }

    public override bool playParticle(bool isPlay, ArtPlayMode playMode)
    {
        Follow();
        foreach (var hit in _particle) hit.Get<StepBlend>()?.Jump();
        return base.playParticle(isPlay, playMode);
    }

    void Follow()
    {
        if (_car.Find(CarHelper.EFFECT_HUDUN) is not { } middle) return;
        foreach (var hit in _particle) (hit.Position, hit.Rotation) = (middle.Position, Maths.LookAlong(Vector3.Cross(hit.Right, _car.Up), _car.Up));
    }
}

/// <summary>Fire bursts out of the car.</summary>
public sealed class Explode(Node car, CarArtManager artManager) : HitArt(car, artManager, "Effect/Gethit_Fire");

/// <summary>Lightning strikes it.</summary>
public sealed class Flashing(Node car, CarArtManager artManager) : HitArt(car, artManager, "Effect/Gethit_Lightning")
{
    public override bool playParticle(bool isPlay, ArtPlayMode playMode)
    {
        // By itself the bolt strikes only the first time.
        if (isPlay) foreach (var hit in _particle) hit.Get<Animator>()?.Play("Strike");
        return base.playParticle(isPlay, playMode);
    }
}

/// <summary>A ball of lightning bursts.</summary>
public sealed class FlashingExplode(Node car, CarArtManager artManager) : HitArt(car, artManager, "Effect/ShanDianQiu_Explosion");

/// <summary>Current leaps all over the body.</summary>
public sealed class TeslaLighting : ArtBase
{
    public TeslaLighting(Node car, CarArtManager artManager) : base(car, artManager)
    {
        if (Make("Effect/DianCiJuZhen_linghtning", CarHelper.EFFECT_HUDUN) is { } arcs) _particle.Add(arcs);
    }
}

/// <summary>An arrow over the car: this one is meant.</summary>
public sealed class TipArrow : ArtBase
{
    public TipArrow(Node car, CarArtManager artManager) : base(car, artManager)
    {
        if (Make("Effect/Prompt_Mark", CarHelper.EFFECT_HUDUN) is { } arrow) _gameObject.Add(arrow);
    }
}

/// <summary>The shelter's dome round a car that is boosted.</summary>
public sealed class ACCProtect(Node car, CarArtManager artManager) : ShieldLook(car, artManager, "Effect/Effect_Item_bihu", CarHelper.EFFECT_ANGELASYLUM, "");

/// <summary>A satellite circles the car and jams it.</summary>
public sealed class Disturb(Node car, CarArtManager artManager) : HitArt(car, artManager, "Effect/WeiXingGanRao_ShouJi");
