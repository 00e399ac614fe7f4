namespace Overdrift.Game;

/// <summary>Tells the race screen that a special item begins or ends to work.</summary>
public sealed class SpecialBuffData
{
    public bool isEnableBuff;
    public int itemId;
    public string name = "";
    public long caruid;
}

/// <summary>A special item's long state, with its time on the HUD.</summary>
public abstract class BuffSpecial(int id, int itemId) : BuffBase(id)
{
    protected const float Time = 30;

    public override void loop(float dt)
    {
        if (_during <= 0 || _car == null) return;
        _during -= dt;
        if (_car.isPlayer()) _car._race.cutDownView(_during);
        if (_during <= 0) disable();
    }

    protected void Tell(CarBase car, bool begins)
    {
        var special = new SpecialBuffData
        {
            isEnableBuff = begins,
            itemId = itemId,
            name = car.getCarInfo()._nickName,
            caruid = car.getCarInfo()._carUID,
        };
        EventCenter.Instance.send(ViewConstant.ViewId.RACE, ViewEventConstant.RACE_SPECIAL_ITEM, (Bundle.defaultKey, special));
    }
}

/// <summary>Nothing can hit or hold this car.</summary>
public sealed class BuffGhost : BuffSpecial
{
    public BuffGhost() : base(BUFF_GHOST, ItemBase.ITEM_GHOST) => _during = Time;

    public override void enable()
    {
        Tell(_car!, true);
        _car!._art?.play(EffectType.Ghost, ArtPlayMode.Normal);
    }

    public override void disable()
    {
        if (_car == null) return;
        Tell(_car, false);
        _car._art?.stop(EffectType.Ghost, ArtPlayMode.Normal);
        remFromCar();
    }
}

/// <summary>All weapons of this car strike twice.</summary>
public sealed class BuffRage : BuffSpecial
{
    public BuffRage() : base(BUFF_RAGE, ItemBase.ITEM_RAGE) => _during = Time;

    public override void enable()
    {
        if (_car!.isPlayer()) Tell(_car, true);
    }

    public override void disable()
    {
        if (_car == null) return;
        if (_car.isPlayer()) Tell(_car, false);
        remFromCar();
    }
}
