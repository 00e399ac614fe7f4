/*
 * Shared behaviour of paint and wheel cards, which can be tried on, bought and fitted. A press
 * puts the part into the garage's _modIdTemp and offers either the use or the buy button. Buying
 * goes through pay, which each kind supplies; buyModCallBack then records the purchase and asks
 * for the fitting, and useModCallBack draws the fitting once it is granted. The shelf
 * (PaidPartModel) holds which card is fitted and which is framed, so a card changes those states
 * through it and the previous card is cleared.
 */
using static Overdrift.Tables.PayConstant;

namespace Overdrift.Game;

/// <summary>A paint or a set of wheels on its shelf. Pressed, the car wears it at once; it costs something only when it is bought.</summary>
public abstract class PaidPartItem<TModel, TItem> : ScrollViewItem<TModel, ModData, TItem>
    where TModel : PaidPartModel<TModel, TItem>
    where TItem : PaidPartItem<TModel, TItem>
{
    const string TooPoor = "外观点不足";

    protected readonly Text _price;
    readonly Node _useBtn, _buyBtn, _select, _lock, _index;

    protected static BusinessManager rules => BusinessManager.Instance;
    protected static CarMessageHandler requests => NetworkManager.Instance._tcp!._carHandler;

    protected PaidPartItem(TModel owner, ScrollViewBase<TModel, ModData, TItem> list, string template) : base(owner, list, template)
    {
        var root = obj!.Node;
        (_useBtn, _buyBtn, _price) = (root.Need("UseBtn")!, root.Need("BuyBtn")!, root.Need("BuyBtn/Text")!.Get<Text>()!);
        (_select, _lock, _index) = (root.Need("select")!, root.Need("lock")!, root.Need("index")!);
        UIHelper.addListener(root.Get<Button>()!, tryOn);
        UIHelper.addListener(_useBtn.Get<Button>()!, useBtnOnClick);
        UIHelper.addListener(_buyBtn.Get<Button>()!, buyBtnOnClick);
    }

    protected GarageView garage => currentView._modModView._garageView;
    protected ModConstant.ModType type => currentInfor._modType;
    protected short id => currentInfor._modID;
    bool isOwned => rules._modBiz.isOwnOneMod(type, id);
    bool isFitted => garage._currentCar._modIds.Get(type) == id;

    // ---- Looks

    public override void SetInfor()
    {
        // Must come before the new row is taken over. The shelf refers to cards, not parts, and
        // would otherwise later clear a card that by then shows something else.
        currentView.forget((TItem)this);
        base.SetInfor();
        showPicture();
        setState();
    }

    protected abstract void showPicture();
    /// <summary>
    /// Called for parts that are not owned, when the card is drawn and when it is chosen.
    /// </summary>
    protected abstract void showPrice();

    void setState()
    {
        if (!isOwned) setBuyState();
        else if (!isFitted) setUnUseState();
        else
        {
            // Registered as fitted and as framed, so that the next choice or fitting on the shelf
            // clears it.
            currentView.setUseItem((TItem)this);
            currentView.setIndexItem((TItem)this);
        }
        // Scrolled away and back, it is still the one that the car wears.
        if (!isFitted && garage._modIdTemp.Get(type) == id) choose();
    }

    public virtual void setUseState() => show(chosen: true, locked: false, fitted: true);
    public void setUnUseState() => show(chosen: false, locked: false, fitted: false);

    public void setBuyState()
    {
        show(chosen: false, locked: true, fitted: false);
        showPrice();
    }

    void show(bool chosen, bool locked, bool fitted)
    {
        (_select.Active, _lock.Active, _index.Active) = (chosen, locked, fitted);
        // Neither look offers a button; only choose does, after the looks are set.
        _useBtn.Active = _buyBtn.Active = false;
    }

    public void setSelectState() => setChosen(true);
    public void setUnSelectState() => setChosen(false);

    void setChosen(bool chosen)
    {
        _select.Active = chosen;
        _useBtn.Active = _buyBtn.Active = false;
    }

    /// <summary>Framed, with what can be done with it.</summary>
    void choose()
    {
        // Goes first because framing hides both buttons; the next line then shows the right one.
        currentView.setIndexItem((TItem)this);
        (_useBtn.Active, _buyBtn.Active) = (isOwned && !isFitted, !isOwned);
        if (!isOwned) showPrice();
    }

    // ---- Trying on, buying, fitting

    void tryOn()
    {
        // Pressing the part that is already on trial changes nothing, so its buttons stay.
        if (garage._modIdTemp.Get(type) != id)
        {
            garage._modIdTemp.Set(type, id);
            garage.showTriedOn();
            choose();
            showGain();
        }
        if (isFitted) _useBtn.Active = false;
    }

    /// <summary>Paint makes no car faster.</summary>
    protected virtual void showGain() { }

    void buyBtnOnClick()
    {
        if (pay()) return;
        GarageView.openStore(0, TooPoor);
    }

    /// <summary>False when the player has too little.</summary>
    protected abstract bool pay();

    /// <summary>
    /// Only asks. The card and the car change when the answer reaches useModCallBack through the
    /// shelf's fitted.
    /// </summary>
    protected void useBtnOnClick() => requests.sendEquipModReq(garage._selectCar._carID, type, id);

    /// <summary>It is paid: the player has it, and the car wears it.</summary>
    public void buyModCallBack()
    {
        // Ownership is recorded before the fitting is asked for, so cards drawn in between no
        // longer show the lock.
        rules._modBiz.buyModCallBack(type, id);
        GarageView.partBought();
        useBtnOnClick();
    }

    public void useModCallBack()
    {
        garage.wear(type, id);
        garage.showTriedOn();
        // Clears the previously fitted card, then marks this one; if both are the same card it
        // still ends marked, because the clearing comes first.
        currentView.setUseItem((TItem)this);
        currentView.setIndexItem((TItem)this);
        AudioManager.Instance.play(AudioManager.SOUND_PUTBOX);
        showGain();
        LobbyBar.Refresh();
    }
}
