namespace Overdrift.Game;

/// <summary>Makes the items of one race and uses them again.</summary>
public sealed class ItemPool
{
    static ItemPool? instance;

    /// <summary>Ready before the race starts.</summary>
    static readonly (int Id, int Count)[] atHand = [(ItemBase.ITEM_LANDMINE, 10), (ItemBase.ITEM_MISSILE, 8), (ItemBase.ITEM_ACCPROTECT, 10)];

    readonly Dictionary<int, ItemBase> _item_index = [];
    readonly Dictionary<int, Queue<ItemBase>> _item_pool = new(22);
    RaceControllerBase? _raceCtroller;

    public static ItemPool Instance
    {
        get
        {
            if (instance == null) FreshStart.Before(static () => instance = null);
            return instance ??= new();
        }
    }

    public void init(RaceControllerBase ctrl)
    {
        _raceCtroller = ctrl;
        foreach (var (id, count) in atHand)
            for (int i = 0; i < count; i++) createItemForCache(id);
    }

    public ItemBase? createItem(int item_id) => item_id switch
    {
        ItemBase.ITEM_RANDOMBOX => new ItemBox(_raceCtroller),
        ItemBase.ITEM_NOS => new ItemNos(_raceCtroller),
        ItemBase.ITEM_MISSILE => new ItemMissile(_raceCtroller),
        ItemBase.ITEM_PROTECT => new ItemProtect(_raceCtroller),
        ItemBase.ITEM_IMPRISON => new ItemImprison(_raceCtroller),
        ItemBase.ITEM_SHELTER => new ItemShelter(_raceCtroller),
        ItemBase.ITEM_LANDMINE => new ItemLandmine(_raceCtroller),
        ItemBase.ITEM_ICE_ROAD or ItemBase.ITEM_ICE_ROAD_RIGHTNOW => new ItemIceRoad(item_id, _raceCtroller),
        ItemBase.ITEM_AIRSHIP => new ItemAirShip(_raceCtroller),
        ItemBase.ITEM_RANDOMITEMBOX => new ItemRandomBox(_raceCtroller),
        ItemBase.ITEM_ACCPROTECT => new ItemAccProtect(_raceCtroller),
        ItemBase.ITEM_LANDMINE_FOR_BOX => new ItemLandmineForBox(_raceCtroller),
        ItemBase.ITEM_NOS_FOR_BOX => new ItemNosForBox(_raceCtroller),
        ItemBase.ITEM_IMPRISON_FOR_BOX => new ItemImprisonForBox(_raceCtroller),
        ItemBase.ITEM_MISSILE_RAGE => new ItemMissileRage(_raceCtroller),
        ItemBase.ITEM_LANDMINE_RAGE => new ItemLandmineRage(_raceCtroller),
        ItemBase.ITEM_GHOST => new ItemGhost(_raceCtroller),
        ItemBase.ITEM_BOSSY => new ItemBossy(_raceCtroller),
        ItemBase.ITEM_RAGE => new ItemRage(_raceCtroller),
        _ => null,
    };

    public ItemBase? createItemForCache(int item_id)
    {
        var queue = Queue(item_id);
        if (createItem(item_id) is not { } item) return null;
        queue.Enqueue(item);
        Register(item);
        return item;
    }

    public ItemBase? pickEmptyItem(int item_id)
    {
        if (!Queue(item_id).TryDequeue(out var item))
        {
            item = createItem(item_id);
            if (item == null) return null;
            Register(item);
        }
        item.alive();
        return item;
    }

    public void putItemBack(ItemBase? item)
    {
        if (item == null) return;
        if (_item_pool.TryGetValue(item.getID(), out var queue)) queue.Enqueue(item);
        else D.e("发现未在缓存列表中的道具对象");
    }

    public ItemBase? findItemByID(int id) => _item_index.GetValueOrDefault(id);

    public void destroy()
    {
        instance = null;
        _item_pool.Clear();
        foreach (var item in _item_index.Values) item.destroy();
        _item_index.Clear();
    }

    Queue<ItemBase> Queue(int id) => _item_pool.TryGetValue(id, out var queue) ? queue : _item_pool[id] = new();

    void Register(ItemBase item)
    {
        if (item.getTarget() is { } target) _item_index[target.Id] = item;
    }
}
