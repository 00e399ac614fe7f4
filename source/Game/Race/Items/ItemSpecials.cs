namespace Overdrift.Game;

/// <summary>What a ladder driver starts with, beside the slots.</summary>
public abstract class ItemSpecial : ItemBase
{
    protected CarBase? _userCar;

    protected ItemSpecial(int id, RaceControllerBase? ctrl) : base(id, ctrl)
    {
        bindTarget(MakePlace("Special"));
        _state = STATE_PREPARED;
    }

    public override ItemBase? pick(CarBase c, RaceControllerBase ctrl)
    {
        _userCar = c;
        return null;
    }

    public override void death()
    {
        _userCar = null;
        base.death();
    }
}

/// <summary>Nothing hits or holds the car for half a minute.</summary>
public sealed class ItemGhost(RaceControllerBase? ctrl) : ItemSpecial(ITEM_GHOST, ctrl)
{
    public override bool use()
    {
        _state = STATE_DEATH;
        _userCar?.addBuff(new BuffGhost());
        return false;
    }
}

/// <summary>The car's mines and missiles come in numbers for half a minute.</summary>
public sealed class ItemRage(RaceControllerBase? ctrl) : ItemSpecial(ITEM_RAGE, ctrl)
{
    public override bool use()
    {
        _state = STATE_PREPARE;
        _userCar?.addBuff(new BuffRage());
        _state = STATE_DEATH;
        return false;
    }
}

/// <summary>Gives its driver an item every few seconds, all race long.</summary>
public sealed class ItemBossy(RaceControllerBase? ctrl) : ItemSpecial(ITEM_BOSSY, ctrl)
{
    const float _cd = 18;

    int[][] s_PROB_LIST = [];
    float _timer;

    public override ItemBase? pick(CarBase c, RaceControllerBase ctrl)
    {
        s_PROB_LIST = ItemHelp.OddsFor(ctrl.getCars().Count) ?? [];
        // The first one comes with the start.
        _timer = 0;
        return base.pick(c, ctrl);
    }

    public override bool use()
    {
        _state = STATE_ACTIVE;
        var info = _userCar!.getCarInfo();
        var shown = new SpecialBuffData { itemId = ITEM_BOSSY, isEnableBuff = true, name = info._nickName, caruid = info._carUID };
        EventCenter.Instance.send(ViewConstant.ViewId.RACE, ViewEventConstant.RACE_SPECIAL_ITEM, (Bundle.defaultKey, shown));
        return false;
    }

    public override void fixedUpdate(float dt)
    {
        base.fixedUpdate(dt);
        if (_state != STATE_ACTIVE || _ctrl?._raceState != RaceControllerBase.GAMESTATE.RACING) return;
        _timer -= dt;
        if (_userCar!.isPlayer() && _timer > 0) _ctrl.cutDownView(_timer);
        if (_timer >= 0) return;
        _timer = _cd;
        int id = ItemBox.Draw(s_PROB_LIST, _userCar.getRank());
        if (id > 0 && _userCar.isCanPickItem()) _userCar.addItem(ItemPool.Instance.pickEmptyItem(id)?.pick(_userCar, _ctrl));
    }
}
