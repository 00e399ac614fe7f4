namespace Overdrift.Game;

/// <summary>What the race screen hears of hits; only those that the player deals or suffers.</summary>
static class HitReports
{
    /// <summary>The attacker's own mark.</summary>
    public const int Struck = -10;
    static readonly object hit = 0;

    /// <summary>Names both drivers and the family of the weapon. Who runs into his own trap has nobody to be named with.</summary>
    public static void Hit(CarBase attacker, CarBase victim, short family)
    {
        if (attacker == victim || !attacker.isPlayer() && !victim.isPlayer()) return;
        CarInfo laughs = attacker.getCarInfo(), cries = victim.getCarInfo();
        Send(ViewEventConstant.CUTIN_INFO, new AttackInfo
        {
            _laugh = laughs._curRoleId, _laughName = laughs._nickName, _cry = cries._curRoleId, _cryName = cries._nickName, _itemId = family,
            _laughCar = laughs, _cryCar = cries,
        });
    }

    /// <summary>Shows the player what hit his car.</summary>
    public static void Show(CarBase victim, short item)
    {
        if (victim.isPlayer()) Send(ViewEventConstant.CUTIN_CARINFO, item);
    }

    /// <summary>A shield took it: the player sees that, whether he is saved or has attacked. Who suffers from the same already is saved from nothing.</summary>
    public static void Refused(CarBase attacker, CarBase victim, BuffBase harm, short shield)
    {
        if ((attacker.isPlayer() || victim.isPlayer()) && !victim.hasBuff(harm)) Send(ViewEventConstant.CUTIN_CARINFO, shield);
    }

    public static void Mark(CarBase attacker, CarBase victim)
    {
        if (attacker != victim && attacker.isPlayer()) Send(ViewEventConstant.CUTIN_CARINFO, Struck);
    }

    public static void Shake(CarBase victim)
    {
        if (victim.isPlayer()) NotificationCenter.getInstance().notify(Event.COLLISION_CAR, hit);
    }

    /// <summary>Nobody was ahead to be hit.</summary>
    public static void Missed(CarBase attacker)
    {
        if (attacker.isPlayer()) CommonViewManager.Instance.showTip("前面没有对手，道具落空了");
    }

    static void Send(int type, object what) => EventCenter.Instance.send(ViewConstant.ViewId.RACE_CUT_IN, type, (Bundle.defaultKey, what));
}
