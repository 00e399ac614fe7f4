namespace Overdrift.Game;

/// <summary>Item slots.</summary>
public partial class CarBase
{
    protected const int EmptySlot = -1;

    /// <summary>Slots from 0 on, null while empty.</summary>
    public readonly Dictionary<int, ItemBase?> _itemMap = [];
    public ItemBase? _specialItem;

    public virtual void onHitItem(Collider c)
    {
        if (ItemPool.Instance.findItemByID(c.Node.Id) is not { } item) return;
        if (item.canBePicked()) pickItem(item);
        else item.onHit(this);
    }

    public virtual bool pickItem(ItemBase? item)
    {
        if (item == null || item.getState() != ItemBase.STATE_IDLE) return false;
        addItem(item.pick(this, _race));
        if (isPlayer()) RaceCareer.Current.CountItemBox();
        return true;
    }

    public virtual bool addItem(ItemBase? item)
    {
        if (item == null || item.getID() == ItemBase.ITEM_RANDOMBOX) return false;
        for (int slot = 0; slot < _itemMap.Count; slot++)
        {
            if (_itemMap[slot] != null) continue;
            _itemMap[slot] = item;
            return true;
        }
        return false;
    }

    public virtual bool useItem(int slot)
    {
        if (!_itemMap.TryGetValue(slot, out var item) || item == null || !item.canBeUsed() || !item.use()) return false;
        _itemMap[slot] = null;
        return true;
    }

    public virtual bool useItem(ItemBase item)
    {
        for (int slot = 0; slot < _itemMap.Count; slot++)
            if (_itemMap[slot] == item) return useItem(slot);
        return false;
    }

    public virtual bool forceUseItem(ItemBase? item)
    {
        item?.use();
        return item != null;
    }

    public void useSpecialItem()
    {
        _specialItem?.use();
        _specialItem = null;
    }

    readonly Dictionary<int, int> slotIds = [];

    /// <summary>Slot → item id, −1 for an empty one. The same map every time: the HUD reads it each frame.</summary>
    public virtual Dictionary<int, int> getItemMap()
    {
        for (int slot = 0; slot < _itemMap.Count; slot++) slotIds[slot] = _itemMap[slot]?.getID() ?? EmptySlot;
        return slotIds;
    }

    public virtual bool isCanPickItem()
    {
        for (int slot = 0; slot < _itemMap.Count; slot++)
            if (_itemMap[slot] == null) return true;
        return false;
    }
}
