using System.Numerics;

namespace Overdrift.Game;

/// <summary>What an item looks like on the car that it works on: shown and hidden as a whole.</summary>
public abstract class ItemLook : ArtBase
{
    protected ItemLook(Node car, CarArtManager artManager, string template, string point) : base(car, artManager) => obj = Make(template, point);
}

/// <summary>A shield with movements of its own for its start, its end and a hit.</summary>
public abstract class ShieldLook : ArtBase
{
    readonly Node? go;

    protected ShieldLook(Node car, CarArtManager artManager, string template, string point, string animated) : base(car, artManager)
    {
        go = Make(template, point);
        _animator = (animated.Length > 0 ? go?.Find(animated) : go)?.GetBelow<Animator>();
    }

    public override bool playAnimatorByName(string name)
    {
        if (go != null) go.Active = true;
        return base.playAnimatorByName(name);
    }

    public override bool playParticleNormal(bool isPlay) => playParticleImmediately(isPlay);

    public override bool playParticleImmediately(bool isPlay)
    {
        if (go != null) go.Active = isPlay;
        return isPlay;
    }
}

public sealed class Shelter(Node car, CarArtManager artManager)
    : ShieldLook(car, artManager, "Effect/Effect_Item_bihu", CarHelper.EFFECT_ANGELASYLUM, "")
{
    public const string START = "Ani_Effect_bihukaishi", BREAK = "Ani_Effect_bihushouji", END = "Ani_Effect_bihujieshu";
}

public sealed class Protect(Node car, CarArtManager artManager)
    : ShieldLook(car, artManager, "Effect/Effect_Item_Dun", CarHelper.EFFECT_SHIELD, "dun")
{
    public const string START = "Ani_Effect_dun_kaishi", BREAK = "Ani_Effect_dun_shouji", END = "Ani_Effect_dun_jieshu";
}

public sealed class Imprison(Node car, CarArtManager artManager)
    : ItemLook(car, artManager, "Effect/Effect_Item_Jingu", CarHelper.EFFECT_IMPRISON)
{
    public const string START = "Ani_Effect_jingu_Kai shi", END = "Ani_Effect_jingu_jie shu";
}

/// <summary>The marker on a car that a missile is after.</summary>
public sealed class Aim(Node car, CarArtManager artManager) : ItemLook(car, artManager, "Effect/Effect_Item_miaozhun", CarHelper.AIM);

public sealed class AirShip : ItemLook
{
    public const string START = "Ani_Effect_UFO", END = "";

    /// <summary>Stays above the car while that rolls through the air.</summary>
    sealed class Hovers(Node car, Vector3 place) : Component
    {
        public override void OnLateFrame() => (Node.Position, Node.Rotation) = (car.ToWorld(place), car.Rotation);
    }

    public AirShip(Node car, CarArtManager artManager) : base(car, artManager, "Effect/Effect_Item_UFO", CarHelper.EFFECT_AIRSHIP)
    {
        _animator = obj?.Find("U F O")?.GetBelow<Animator>();
        obj?.Add(new Hovers(car, car.ToLocal(obj.Position)));
    }

    public override bool playAnimatorByName(string name)
    {
        playIsShow(name.Length > 0);
        return base.playAnimatorByName(name);
    }
}

/// <summary>Under the ghost item the car's body is seen through.</summary>
public sealed class Ghost(Node car, CarArtManager artManager) : ArtBase(car, artManager)
{
    const float Faint = 0.38f;

    /// <summary>Without the other items' looks, some of which are there but not to be seen.</summary>
    readonly List<MeshView> body = [.. MeshesOf(car, CarHelper.NAME_BODY_BODY).Except(MeshesOf(car, CarHelper.NAME_EFFECTS))];

    static List<MeshView> MeshesOf(Node car, string part) => car.Find(part)?.GetAll<MeshView>() ?? [];

    public override bool playParticle(bool isPlay, ArtPlayMode playMode)
    {
        foreach (var view in body) view.Opacity = isPlay ? Faint : 1;
        return true;
    }
}

/// <summary>Rage only marks the car's state: its weapons show it.</summary>
public sealed class Rage(Node car, CarArtManager artManager) : ArtBase(car, artManager)
{
    public override bool playParticle(bool isPlay, ArtPlayMode playMode) => true;
}
