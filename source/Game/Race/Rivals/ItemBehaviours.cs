/*
 * Decides when a computer driver lets go of the item he holds. The base classes lead through
 * start, check and prepare; the classes here supply what differs. Their check waits for a moment
 * and hands a delay to changePrepare, while the weapon classes mostly answer IsTarget and
 * DecidesAtSight and leave the timing to WeaponItemAI and the times of their table row.
 */
namespace Overdrift.Game;

/// <summary>At once.</summary>
public sealed class NOSItemAI : ItemBehaviour
{
    protected override void check(float dt) => changePrepare(0);
}

/// <summary>For items that a driver has no habit for.</summary>
public sealed class SomeTimeItemAI : ItemBehaviour
{
    protected override void check(float dt) => changePrepare(Between(2, 8));
}

public sealed class MissileItemAI(ItemMissileAIData row) : WeaponItemAI(row)
{
    protected override bool IsTarget => IsCarAhead;
}

public sealed class ImprisonItemAI(ItemImprisonAIData row) : WeaponItemAI(row)
{
    protected override bool IsTarget => !Leads;
}

public sealed class IceRoadItemAI(ItemIceAIData row) : WeaponItemAI(row)
{
    protected override bool IsTarget => IsCarAhead;
    protected override bool DecidesAtSight => false;
}

public sealed class AirShipItemAI(ItemAirshipAIData row) : WeaponItemAI(row)
{
    protected override bool IsTarget => !Leads;
    protected override bool DecidesAtSight => false;
}

public sealed class LandmineItemAI(ItemLandmineAIData row) : WeaponItemAI((row._hasCarMinTime, row._hasCarMaxTime), default, row._dontHasCar)
{
    protected override bool IsTarget => IsCarBehind;
    protected override bool DecidesAtSight => false;
}

public sealed class RandomItemBoxItemAI(ItemRandomMitemboxAIData row) : WeaponItemAI((row._hasCarMinTime, row._hasCarMaxTime), default, row._dontHasCarTime)
{
    protected override bool IsTarget => IsCarBehind;

    /// <summary>Nobody hurries him: whoever comes later finds it when his patience is over.</summary>
    protected override void check(float dt)
    {
        _timer -= dt;
        // Hands over what is left of the wait, not a fresh draw: with a car behind and 3 seconds
        // left it passes 3, and once the wait has run out a value below zero.
        if (IsTarget || _timer < 0) changePrepare(_timer);
    }
}

/// <summary>Some see a missile in time, some don't.</summary>
public sealed class ProtectItemAI(ItemPotectAIData row) : ItemBehaviour
{
    /// <summary>
    /// Drawn anew at each read, so the same driver can be quick for one missile and slow for the
    /// next.
    /// </summary>
    bool IsQuick => Between(0, 1) < row._probability;
    float Reaction => Between(row._hasMissileMinTime, row._hasMissileMaxTime);

    protected override void start(float dt)
    {
        base.start(dt);
        // With a missile already near, the quick pass 0 and the others a drawn Reaction; without
        // one, the wait that check counts down is set here.
        if (IsMissileNear) changePrepare(IsQuick ? 0 : Reaction);
        else _timer = row._dontHasMissileTime;
    }

    protected override void check(float dt)
    {
        _timer -= dt;
        // Slower than in start: the quick now need Reaction, and the others get the whole
        // _dontHasMissileTime, which is also the wait without a missile.
        if (IsMissileNear) changePrepare(IsQuick ? Reaction : row._dontHasMissileTime);
        else if (_timer < 0) changePrepare(0);
    }
}

/// <summary>Kept until something holds the car.</summary>
public sealed class ShelterItemAI : ItemBehaviour
{
    protected override void check(float dt) => changePrepare(0);

    protected override void prepare(float dt)
    {
        // Preparing has no end of its own here: the item is held until hasBuff finds one of the
        // control buffs on the car.
        if (_car.hasBuff(BuffHelper.s_control_buff_mask)) use();
    }
}

public sealed class AccProtectItemAI(ItemAccProtectAIData row) : ItemBehaviour
{
    protected override void check(float dt) => changePrepare(Between(row._minTime, row._maxTime));
}
