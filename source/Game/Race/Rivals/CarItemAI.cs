namespace Overdrift.Game;

/// <summary>Decides when a computer driver uses what he picked up.</summary>
public sealed class CarItemAI
{
    CarBase _car = null!;
    RaceControllerBase _ctrl = null!;
    /// <summary>How this driver handles each item.</summary>
    readonly Dictionary<int, Func<ItemBehaviour>> _behaviour = [];
    /// <summary>One for each item that he carries.</summary>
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
        var own = RaceCareer.Current.Driver(group)?._aiList ?? [];
        foreach (var kind in ItemKinds.InBoxes) _behaviour[kind.Id] = initAI(kind, own);
    }

    /// <summary>What the driver has no habit for is still used some time: it would block its slot for the rest of the race.</summary>
    static Func<ItemBehaviour> initAI(ItemKind kind, Dictionary<AIConstant.AIType, short> own)
    {
        if (kind.Habit is not { } habit) return static () => new SomeTimeItemAI();
        if (kind.HabitTable == AIConstant.AIType.UNKNOWN) return () => habit(null);
        return own.TryGetValue(kind.HabitTable, out short index) && RaceCareer.Current.Habit(kind.HabitTable, index) is { } row
            ? () => habit(row)
            : static () => new SomeTimeItemAI();
    }

    public static AIConstant.AIType itemId2AItype(int id) => ItemKinds.Find(id)?.HabitTable ?? AIConstant.AIType.UNKNOWN;

    public void pickItem(ItemBase item)
    {
        _specialItemAI?.pickItem(item.getID());
        changeState(item);
    }

    /// <summary>One of a kind is enough: the older one goes off as soon as it can.</summary>
    void changeState(ItemBase item)
    {
        if (!_behaviour.TryGetValue(item.getID(), out var make)) return;
        foreach (var older in _curBhv)
            if (older.isFor(item.getID())) older.hurry();
        var habit = make();
        habit.initCar(_car, _ctrl);
        habit.init(item);
        _curBhv.Add(habit);
    }

    public void loop(float dt)
    {
        for (int i = _curBhv.Count - 1; i >= 0; i--)
            if (_curBhv[i].checkEnd()) _curBhv.RemoveAt(i);
            else _curBhv[i].loop(dt);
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
        if (car._specialItem?.getID() == ItemBase.ITEM_RAGE && ItemKinds.Find(id) is { IsDoubledByRage: true }) car.useSpecialItem();
    }

    public void addBuff(int id)
    {
        if (car._specialItem?.getID() != ItemBase.ITEM_GHOST || (BuffBase.GetMask(id) & BuffHelper.s_control_buff_mask) == 0) return;
        addNum++;
        if (RandomUtil.getRandomInteger(0, 100) <= _probability * 100 || addNum >= MostPatience) car.useSpecialItem();
    }
}
