/*
 * Puts the held items into one or two slots, as many as the ladder has opened, and looks after the
 * special item's button beside them. Each update hands a slot the item that the view's map has
 * under the slot's index. The slot compares it with the one it has settled on: if they are the
 * same, the button can be used, otherwise the spin goes one step further. A click on the special
 * item only sets a flag on the view.
 */
namespace Overdrift.Game;

/// <summary>
/// The item slots and the special item. A new item spins through all of them before it can be used; what the ladder has
/// not opened yet lies under a lock that says so.
/// </summary>
public sealed class ItemBtnAbout : IFirRacingItem
{
    const int Empty = -1, NothingSettled = -2, StepsOfSpin = 11;
    const float _delayTime = 0.05f;

    /// <summary>The key that uses an item lies below it until one was used with it.</summary>
    sealed class KeySign(Button slot)
    {
        readonly Node sign = slot.Node.Need("Key")!;
        bool held, known;

        public void Show(bool holds, bool hasKeys)
        {
            // An item that was held at the last call and isn't now counts as used. From then on
            // the sign stays hidden for as long as this object lives.
            known |= held && !holds;
            held = holds;
            sign.Active = holds && !known && hasKeys;
        }
    }

    /// <summary>One slot and the spin in it.</summary>
    sealed class Slot(Button button, Image icon, Node effect)
    {
        readonly KeySign key = new(button);
        int _itemState = NothingSettled, _nextIcon, _timer;
        double _startTime = Clock.Now;

        public void Show(int item, SpecialBuffData special, bool hasKeys)
        {
            key.Show(item != Empty && item == _itemState, hasKeys);
            icon.Node.Active = item != Empty;
            if (item == Empty)
            {
                // Forgetting the settled item makes the next one spin, even if it is of the same
                // kind.
                _itemState = NothingSettled;
                effect.Active = false;
                return;
            }
            // This assigns and tests in one go: the button can be pressed only while the item held
            // is the one settled on, so not during a spin.
            if (button.Interactable = item == _itemState)
            {
                // Without rage the glow goes out. In rage an item that doesn't glow leaves the
                // effect as it is.
                if (special is not { isEnableBuff: true, itemId: ItemBase.ITEM_RAGE }) effect.Active = false;
                else if (ItemKinds.Find(item) is { GlowsInRage: true }) effect.Active = true;
                icon.Sprite = getItemSprite(item);
            }
            else Spin(item);
        }

        void Spin(int item)
        {
            // Called at every update, but a step is due only when the delay since the last one has
            // passed.
            if (Clock.Now < _startTime) return;
            icon.Sprite = getItemSprite(ItemKinds.InBoxes[_nextIcon].Id);
            _nextIcon = (_nextIcon + 1) % ItemKinds.InBoxes.Length;
            // The first step comes at once and ten delays of 0.05 s follow, so a spin takes at
            // least half a second. Whatever item is held at the eleventh step is settled on, and
            // the next Show draws its icon. An item that changes during the spin doesn't start it
            // anew.
            if (++_timer == StepsOfSpin) (_timer, _nextIcon, _itemState) = (0, 0, item);
            _startTime = Clock.Now + _delayTime;
        }
    }

    readonly List<Slot> slots = [];
    FirRacingViewBase _view = null!;
    KeySign specialKey = null!;
    bool _isUseEspecialItem, _isItemNull;

    public void init(FirRacingViewBase view)
    {
        _view = view;
        int numOfItemUnlocked = BusinessManager.Instance._ladderBiz.getItemNum();
        _isUseEspecialItem = BusinessManager.Instance._ladderBiz.isHasSpecialItem();
        slots.Add(new(view._itemLeftButton!, view._itemLeft!, view._effectOfEspecialItemLeft!));
        if (numOfItemUnlocked > 1) slots.Add(new(view._itemRightButton!, view._itemRight!, view._effectOfEspecialItemRight!));
        specialKey = new(view._itemBtnOfEspecial!);
        view._itemLeftLock!.Node.Active = false;
        // With one slot open, the lock stands where the right button would be.
        view._itemRightLock!.Node.Active = slots.Count == 1;
        view._itemRightButton!.Node.Active = slots.Count > 1;
        refreshEspcialBtn();
        UIHelper.addListener(view._itemRightLock, () => tell(CommonDao.UNLOCK_TIP_ITEM));
        UIHelper.addListener(view._itemBtnOfEspecial!, onClickEspecialItem);
        UIHelper.addListener(view._itemBtnOfEspecialLock!, () => tell(CommonDao.UNLOCK_TIP_ESPECIAL_ITEM));
    }

    static void tell(short text)
    {
        D.i("已经上锁了哦");
        CommonViewManager.Instance.showTip(text);
    }

    public void update(float dt)
    {
        // A slot whose index is not in the map is left as it is; to clear it, the map has to hold
        // −1.
        for (int i = 0; i < slots.Count; i++)
            if (_view.itemMap.TryGetValue(i, out int item)) slots[i].Show(item, _view._specialBuffData, _view._drivesByKeys);
        refreshEspcialBtn();
    }

    void refreshEspcialBtn()
    {
        var (icon, item) = (_view._itemOfEspecial!, _view.specialItemId);
        _view._itemBtnOfEspecialLock!.Node.Active = !_isUseEspecialItem;
        _view._itemBtnOfEspecial!.Node.Active = _isUseEspecialItem;
        // Here every id below 1 means that there is no item, while the slots know only −1 as
        // empty.
        _isItemNull = item < 1;
        specialKey.Show(!_isItemNull, _view._drivesByKeys);
        icon.Enabled = _isUseEspecialItem && !_isItemNull;
        if (icon.Enabled) icon.Sprite = getItemSprite(item);
    }

    void onClickEspecialItem()
    {
        if (!_isItemNull) _view.isUseSpecialItem = true;
    }

    public static Sprite? getItemSprite(int item) => FirRacingViewBaseShow.getSpriteItem(item);
}
