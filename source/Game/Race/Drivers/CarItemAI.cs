/*
 * Gives each item that a computer driver picks up to a habit, which decides when to use it. init
 * builds one habit per kind from the driver's data; pickItem hands the item to its habit and puts
 * that on the active list; loop runs the active ones until they report their end. Special items go
 * another way: SpecialItemAI fires them in answer to pick-ups and buffs.
 */
namespace Overdrift.Game;

/// <summary>Decides when a computer driver uses what he picked up.</summary>
public sealed class CarItemAI
{
    /// <summary>
    /// Distance from an item's id to its AIType. It holds for the whole run from ITEM_NOS to
    /// ITEM_ACCPROTECT only while both number their kinds in the same order without gaps.
    /// </summary>
    const int TypeOverId = (int)AIConstant.AIType.ITEM_NOS - ItemBase.ITEM_NOS;

    CarBase _car = null!;
    RaceControllerBase _ctrl = null!;
    readonly Dictionary<AIConstant.AIType, ItemBehaviour> _behaviour = [];
    /// <summary>
    /// Habits that hold an item now; each is in here at most once, since changeState removes before
    /// it adds.
    /// </summary>
    readonly List<ItemBehaviour> _curBhv = [];
    SpecialItemAI? _specialItemAI;

    /// <param name="group">The driver's place in the table of drivers.</param>
    public void init(CarBase car, RaceControllerBase ctrl, short group)
    {
        (_car, _ctrl) = (car, ctrl);
        initCompenent(group);
    }

    void initCompenent(short group)
    {
        // A missing driver, a missing row or a type that initAI does not know just adds no habit;
        // the loop below fills the gaps.
        foreach (var (type, index) in RaceCareer.Current.Driver(group)?._aiList ?? [])
            if (RaceCareer.Current.Habit(type, index) is { } row && initAI(type, row) is { } habit) _behaviour[type] = habit;
        // What the driver has no habit for is still used some time: it would block its slot for the rest of the race.
        for (int id = ItemBase.ITEM_NOS; id <= ItemBase.ITEM_ACCPROTECT; id++) _behaviour.TryAdd(itemId2AItype(id), new SomeTimeItemAI());
        // Comes after the filling, so that the stand-by habits get their car and race too.
        foreach (var habit in _behaviour.Values) habit.initCar(_car, _ctrl);
    }

    /// <summary>
    /// Ids outside 2 to 11, such as 52 or 103, give UNKNOWN, for which no habit is ever stored.
    /// </summary>
    public static AIConstant.AIType itemId2AItype(int id) =>
        id is >= ItemBase.ITEM_NOS and <= ItemBase.ITEM_ACCPROTECT ? (AIConstant.AIType)(id + TypeOverId) : AIConstant.AIType.UNKNOWN;

    /// <summary>
    /// Each cast expects the row to be of the kind's own data class; a row of another class throws
    /// while the driver is set up.
    /// </summary>
    static ItemBehaviour? initAI(AIConstant.AIType type, AIData row) => type switch
    {
        AIConstant.AIType.ITEM_NOS => new NOSItemAI(),
        AIConstant.AIType.ITEM_MISSILE => new MissileItemAI((ItemMissileAIData)row),
        AIConstant.AIType.ITEM_PROTECT => new ProtectItemAI((ItemPotectAIData)row),
        AIConstant.AIType.ITEM_IMPRISON => new ImprisonItemAI((ItemImprisonAIData)row),
        AIConstant.AIType.ITEM_SHELTER => new ShelterItemAI(),
        AIConstant.AIType.ITEM_LANDMINE => new LandmineItemAI((ItemLandmineAIData)row),
        AIConstant.AIType.ITEM_ICE_ROAD => new IceRoadItemAI((ItemIceAIData)row),
        AIConstant.AIType.ITEM_AIRSHIP => new AirShipItemAI((ItemAirshipAIData)row),
        AIConstant.AIType.ITEM_RANDOMITEMBOX => new RandomItemBoxItemAI((ItemRandomMitemboxAIData)row),
        AIConstant.AIType.ITEM_ACCPROTECT => new AccProtectItemAI((ItemAccProtectAIData)row),
        _ => null,
    };

    public void pickItem(ItemBase item)
    {
        _specialItemAI?.pickItem(item.getID());
        changeState(item);
    }

    /// <summary>One of a kind at a time: the older one goes off now.</summary>
    void changeState(ItemBase item)
    {
        if (!_behaviour.TryGetValue(itemId2AItype(item.getID()), out var habit)) return;
        // The habit object is reused, so the older item has to go off before init puts the new one
        // in its place.
        if (_curBhv.Remove(habit)) habit.use();
        habit.init(item);
        _curBhv.Add(habit);
    }

    public void loop(float dt)
    {
        // Runs backwards, so that removing an entry does not make the loop skip its neighbour.
        for (int i = _curBhv.Count - 1; i >= 0; i--)
            if (_curBhv[i].checkEnd()) _curBhv.RemoveAt(i);
            else _curBhv[i].loop(dt);
        // Made in the first step in which the car holds a special item; pick-ups and buffs before
        // that are not passed on.
        if (_specialItemAI == null && _car._specialItem != null) _specialItemAI = new(_car);
    }

    public void addBuff(int id) => _specialItemAI?.addBuff(id);
}

/// <summary>Fires the rage with the first weapon it doubles, and the ghost when others get tiresome.</summary>
public sealed class SpecialItemAI(CarBase car)
{
    const int MostPatience = 3;
    const float _probability = 0.5f;

    int addNum;

    public void pickItem(int id)
    {
        if (car._specialItem?.getID() == ItemBase.ITEM_RAGE && id is ItemBase.ITEM_MISSILE or ItemBase.ITEM_LANDMINE) car.useSpecialItem();
    }

    public void addBuff(int id)
    {
        // Without a special item the id is null, which also differs from ITEM_GHOST, so this
        // returns as well. Only control buffs suffered while holding the ghost count.
        if (car._specialItem?.getID() != ItemBase.ITEM_GHOST || (BuffBase.GetMask(id) & BuffHelper.s_control_buff_mask) == 0) return;
        addNum++;
        // The first and second such buff each set off the ghost with a chance of about one half,
        // the third does so for certain.
        if (RandomUtil.getRandomInteger(0, 100) <= _probability * 100 || addNum >= MostPatience) car.useSpecialItem();
    }
}
