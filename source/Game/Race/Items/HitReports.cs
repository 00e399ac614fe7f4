namespace Overdrift.Game;

/// <summary>What the race screen hears of hits; only those that the player deals or suffers.</summary>
static class HitReports
{
    /// <summary>The attacker's own mark.</summary>
    const int Struck = -10;
    static readonly object hit = 0;

    /// <summary>Names both drivers and the family of the weapon.</summary>
    public static void Hit(CarBase attacker, CarBase victim, short family)
    {
        if (!attacker.isPlayer() && !victim.isPlayer()) return;
        CarInfo laughs = attacker.getCarInfo(), cries = victim.getCarInfo();
        var attack = new AttackInfo { _laugh = laughs._curRoleId, _laughName = laughs._nickName, _cry = cries._curRoleId, _cryName = cries._nickName, _itemId = family };
        EventCenter.Instance.send(ViewConstant.ViewId.RACE_CUT_IN, ViewEventConstant.CUTIN_INFO, (Bundle.defaultKey, attack));
    }

    /// <summary>Shows the player what hit his car, or by what he was saved.</summary>
    public static void Show(CarBase victim, short item)
    {
        if (victim.isPlayer()) EventCenter.Instance.send(ViewConstant.ViewId.RACE_CUT_IN, ViewEventConstant.CUTIN_CARINFO, (Bundle.defaultKey, item));
    }

    public static void Mark(CarBase attacker)
    {
        if (attacker.isPlayer()) EventCenter.Instance.send(ViewConstant.ViewId.RACE_CUT_IN, ViewEventConstant.CUTIN_CARINFO, (Bundle.defaultKey, Struck));
    }

    public static void Shake(CarBase victim)
    {
        if (victim.isPlayer()) NotificationCenter.getInstance().notify(Event.COLLISION_CAR, hit);
    }
}
