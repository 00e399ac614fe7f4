/*
 * Leads an item from the road into the car's slots and out again. A touch finds the item by its
 * node's id, then either picks it up or lets it act on the car. What a pick yields is stored in
 * ItemSlots, which also does the using, dropping and counting of room.
 */
namespace Overdrift.Game;

/// <summary>How the car picks items up and uses them.</summary>
public partial class CarBase
{
    readonly ItemSlots slots;

    public Dictionary<int, ItemBase?> _itemMap => slots.Items;
    public ItemBase? _specialItem { get => slots.Special; set => slots.Special = value; }

    public virtual void onHitItem(Collider c)
    {
        if (ItemPool.Instance.findItemByID(c.Node.Id) is not { } item) return;
        if (item.canBePicked()) pickItem(item);
        else item.onHit(this);
    }

    public virtual bool pickItem(ItemBase? item)
    {
        // Only an idle item can be picked, so one already taken is refused. True means picked,
        // even if addItem finds no room.
        if (item == null || item.getState() != ItemBase.STATE_IDLE) return false;
        addItem(item.pick(this, _race));
        if (isPlayer()) RaceCareer.Current.CountItemBox();
        return true;
    }

    public virtual bool addItem(ItemBase? item) => item != null && item.getID() != ItemBase.ITEM_RANDOMBOX && slots.Add(item);

    public virtual bool useItem(int slot) => slots.Use(slot);
    public virtual bool useItem(ItemBase item) => slots.Use(item);

    /// <summary>
    /// Goes past the slots, so the item need not be in one.
    /// </summary>
    public virtual bool forceUseItem(ItemBase? item)
    {
        item?.use();
        return item != null;
    }

    public void useSpecialItem() => slots.UseSpecial();
    public void dropItems() => slots.Clear();
    public virtual Dictionary<int, int> getItemMap() => slots.Ids;
    public virtual bool isCanPickItem() => slots.HasRoom;
}
