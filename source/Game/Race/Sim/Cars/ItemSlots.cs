namespace Overdrift.Game;

/// <summary>What a car carries: items in numbered slots, and one special item beside them.</summary>
public sealed class ItemSlots
{
    const int Empty = -1;

    /// <summary>Slots from 0 on, null while empty.</summary>
    public readonly Dictionary<int, ItemBase?> Items = [];
    public ItemBase? Special;

    readonly Dictionary<int, int> ids = [];

    public ItemSlots(int count)
    {
        for (int slot = 0; slot < count; slot++) Items[slot] = null;
    }

    public bool HasRoom => FirstWith(null) >= 0;

    /// <summary>Slot → item id, −1 for an empty one. The same map every time: the HUD reads it each frame.</summary>
    public Dictionary<int, int> Ids
    {
        get
        {
            for (int slot = 0; slot < Items.Count; slot++) ids[slot] = Items[slot]?.getID() ?? Empty;
            return ids;
        }
    }

    /// <summary>Puts an item into the first empty slot. False without one.</summary>
    public bool Add(ItemBase item)
    {
        int slot = FirstWith(null);
        if (slot < 0) return false;
        Items[slot] = item;
        return true;
    }

    /// <summary>Empties the slot if its item could be used.</summary>
    public bool Use(int slot)
    {
        if (!Items.TryGetValue(slot, out var item) || item == null || !item.canBeUsed() || !item.use()) return false;
        Items[slot] = null;
        return true;
    }

    public bool Use(ItemBase item) => Use(FirstWith(item));

    public void UseSpecial()
    {
        Special?.use();
        Special = null;
    }

    public void Clear()
    {
        Special = null;
        for (int slot = 0; slot < Items.Count; slot++) Items[slot] = null;
    }

    int FirstWith(ItemBase? item)
    {
        for (int slot = 0; slot < Items.Count; slot++)
            if (Items[slot] == item) return slot;
        return -1;
    }
}
