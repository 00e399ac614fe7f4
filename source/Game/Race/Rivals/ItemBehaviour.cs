namespace Overdrift.Game;

/// <summary>
/// When a driver uses one kind of item. He looks round when he gets it, watches for a good moment, and then waits a
/// little, as people do.
/// </summary>
public abstract class ItemBehaviour
{
    protected delegate void cycle(float dt);

    /// <summary>Who is further away doesn't count.</summary>
    const float _maxDistance = 150;

    /// <summary>What the next step does; nothing once the item is gone.</summary>
    cycle? _call;
    ItemBase? _item;
    protected RaceControllerBase _ctrl = null!;
    protected CarBase _car = null!;
    protected float _timer;

    public void initCar(CarBase car, RaceControllerBase ctrl) => (_car, _ctrl) = (car, ctrl);
    public void init(ItemBase item) => (_item, _call) = (item, start);
    /// <summary>Used, or taken from the car: its object may come back as a new item.</summary>
    public bool checkEnd() => _call == null || !_car._itemMap.ContainsValue(_item);
    public void loop(float dt) => _call?.Invoke(dt);

    /// <summary>The first look round.</summary>
    protected virtual void start(float dt) => _call = check;
    protected abstract void check(float dt);

    protected virtual void prepare(float dt)
    {
        _timer -= dt;
        if (_timer < 0) use();
    }

    /// <summary>From now on only the timer counts.</summary>
    protected void changePrepare(float wait) => (_timer, _call) = (wait, prepare);

    /// <summary>Tried again until the car accepts it: a new item can't be used at once.</summary>
    public void use()
    {
        if (_item != null && _car.useItem(_item)) _call = null;
    }

    public bool isFor(int id) => _item?.getID() == id;

    /// <summary>No more waiting for a good moment.</summary>
    public void hurry()
    {
        _call = _ => use();
        use();
    }

    // ---- Looking round --------------------------------------------------------------------------------------------

    protected static float Between(float least, float most) => RandomUtil.getRandomFloat(least, most);

    protected bool Leads => _car.getRank() == 1;
    protected bool IsCarAhead => getMinForward() < _maxDistance;
    protected bool IsCarBehind => getMinBehind() < _maxDistance;
    protected bool IsMissileNear => _ctrl._wpBinder?.getMissileDistance(_car) is > 0 and < _maxDistance;

    public float getMinForward() => Nearest(1);
    public float getMinBehind() => Nearest(-1);

    float Nearest(int side)
    {
        float least = _maxDistance;
        foreach (var other in _ctrl.getCars())
        {
            float gap = _car.MetresTo(other) * side;
            if (gap > 0 && gap < least) least = gap;
        }
        return least;
    }
}

/// <summary>Holds a weapon until there is someone to use it on, or until he has waited long enough.</summary>
/// <param name="soon">Seconds before he uses it on somebody he sees when he gets it.</param>
/// <param name="later">The same for somebody who comes later.</param>
public abstract class WeaponItemAI((float Least, float Most) soon, (float Least, float Most) later, float patience) : ItemBehaviour
{
    protected WeaponItemAI(RivalAIData row)
        : this((row._hasCarMinTime, row._hasCarMaxTime), (row._laterHasCarMinTime, row._laterHasCarMaxTime), row._dontHasCarTime) { }

    protected abstract bool IsTarget { get; }

    /// <summary>False: he looks again in the next step, as if somebody had just come.</summary>
    protected virtual bool DecidesAtSight => true;

    protected override void start(float dt)
    {
        base.start(dt);
        bool isThere = IsTarget;
        _timer = isThere ? Between(soon.Least, soon.Most) : patience;
        if (isThere && DecidesAtSight) changePrepare(_timer);
    }

    protected override void check(float dt)
    {
        _timer -= dt;
        if (_timer < 0) changePrepare(0);
        else if (IsTarget) changePrepare(Between(later.Least, later.Most));
    }
}
