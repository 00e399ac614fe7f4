/*
 * Keeps one queue of idle items per item id, and an index of items by the id of their target node.
 * init fills the queues; pickEmptyItem takes an item out and putItemBack returns it. Items in use
 * stay in the index, so findItemByID still finds them. init must run first, because new items are
 * given its controller.
 */
namespace Overdrift.Game;

/// <summary>Makes the items of one race and uses them again.</summary>
public sealed class ItemPool
{
    static ItemPool? instance;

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
        foreach (var kind in ItemKinds.All)
            for (int i = 0; i < kind.AtHand; i++) createItemForCache(kind.Id);
    }

    public ItemBase? createItem(int item_id) => ItemKinds.Find(item_id)?.Make(_raceCtroller);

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
        // Looking up the queue also creates it, so an item made here for a new id can be put back
        // later.
        if (!Queue(item_id).TryDequeue(out var item))
        {
            item = createItem(item_id);
            if (item == null) return null;
            Register(item);
        }
        item.alive();
        return item;
    }

    /// <summary>
    /// Return an item once per pick: a second return would queue it twice, and two cars could get
    /// the same object.
    /// </summary>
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
        // Goes through the index, not the queues, to reach items still in use too.
        foreach (var item in _item_index.Values) item.destroy();
        _item_index.Clear();
    }

    Queue<ItemBase> Queue(int id) => _item_pool.TryGetValue(id, out var queue) ? queue : _item_pool[id] = new();

    void Register(ItemBase item)
    {
        if (item.getTarget() is { } target) _item_index[target.Id] = item;
    }
}
