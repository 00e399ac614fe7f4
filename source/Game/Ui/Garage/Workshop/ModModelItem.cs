/*
 * Draws one part on the shelf and handles its two presses. Pressing the card changes only the
 * garage's tried-on set (_modIdTemp) and the model shown in the scene; pressing the use button
 * sends a request. The fitting itself is drawn later by useModCallBack, which the shelf calls
 * through ModModModel.fitted. SetInfor rebuilds the whole look from ownership, the fitted id and
 * the tried-on id, because a card can be given another part.
 */
namespace Overdrift.Game;

/// <summary>A part on its shelf. Pressed, it is tried on; the player's own parts can then be fitted.</summary>
public sealed class ModModelItem : ScrollViewItem<ModModModel, ModData, ModModelItem>
{
    readonly Node _useBtn, _select, _lock, _index, _new;
    readonly Image _modImge;
    string _modStr = "";

    static BusinessManager rules => BusinessManager.Instance;
    static List<string> news => EntityManager.Instance._modEntity._newModList;
    static CarMessageHandler requests => NetworkManager.Instance._tcp!._carHandler;

    public ModModelItem(ModModModel owner, ScrollViewBase<ModModModel, ModData, ModModelItem> list) : base(owner, list, "UI/Prefab/MainScene/Garage/ModItem")
    {
        var root = obj!.Node;
        (_useBtn, _select, _lock, _index, _new) = (root.Need("UseBtn")!, root.Need("select")!, root.Need("lock")!, root.Need("index")!, root.Need("new")!);
        _modImge = root.Need("Mod")!.Get<Image>()!;
        UIHelper.addListener(root.Get<Button>()!, modBtnOnClick);
        UIHelper.addListener(_useBtn.Get<Button>()!, useBtnOnClick);
    }

    GarageView garage => currentView.Garage;
    ModConstant.ModType type => currentInfor._modType;
    short id => currentInfor._modID;
    bool isOwned => rules._modBiz.isOwnOneMod(type, id);
    bool isFitted => garage._currentCar._modIds.Get(type) == id;

    public override void SetInfor()
    {
        base.SetInfor();
        // The key under which the part stands in the list of new parts, kind and number: id 12 of
        // SPOILER gives "SPOILER-12". removeNewMod sends the same string, so both uses must keep
        // this form.
        _modStr = $"{type}-{id}";
        _modImge.Sprite = TextureAtlasManager.Instance.loadAtlasSprite(TextureAtlasManager.ATLAS_GARAGE_UI_PATH_MOD, currentInfor._iconName + ".png");
        setState();
    }

    // ---- Looks

    public void setUseState() => show(chosen: true, locked: false, fitted: true);
    public void setUnUseState() => show(chosen: false, locked: false, fitted: false);

    /// <summary>
    /// A part that is not owned is grey and can't carry the new mark.
    /// </summary>
    public void setLockState()
    {
        show(chosen: false, locked: true, fitted: false);
        setNew(false);
    }

    void show(bool chosen, bool locked, bool fitted)
    {
        (_select.Active, _useBtn.Active, _lock.Active, _index.Active) = (chosen, false, locked, fitted);
        _modImge.Grey = locked;
    }

    public void setSelectState() => _select.Active = true;
    /// <summary>
    /// The use button goes with the frame, so a card that loses its frame can't be fitted until it
    /// is pressed again.
    /// </summary>
    public void setUnSelectState() => _select.Active = _useBtn.Active = false;
    public void setNew(bool isNew) => _new.Active = isNew;

    void setState()
    {
        if (!isOwned) setLockState();
        else
        {
            if (isFitted)
            {
                // The shelf must know the fitted part as the pressed one, or the next press
                // elsewhere would leave this card framed.
                currentView.remember(type, id);
                setUseState();
            }
            else setUnUseState();
            setNew(news.Contains(_modStr));
        }
        // Runs after the ownership looks, because show hides the use button and sets the frame
        // anew. With 7 fitted and 12 tried on, card 12 ends framed with its button, while card 7
        // keeps its mark but loses the frame.
        if (garage._modIdTemp.Get(type) == id)
        {
            setSelectState();
            showUse();
        }
        else setUnSelectState();
    }

    /// <summary>The button covers the lock and the mark.</summary>
    void showUse() => _useBtn.Active = isOwned && !isFitted;

    // ---- Trying on and fitting

    void modBtnOnClick()
    {
        // Comes before remember below: it finds the old card by the id that remember overwrites.
        currentView.setSelsect();
        currentView._modModView.setResetSelect(false);
        setNew(false);
        removeNewMod();
        showUse();
        garage.changeMainSceneCarMod(type, currentInfor._garagePrefabDic[garage._currentCar._carID]);
        // Has to be set before showGain, which compares the tried-on set with the fitted one.
        garage._modIdTemp.Set(type, id);
        currentView.remember(type, id);
        setSelectState();
        showGain();
    }

    void showGain() => currentView._modModView.showGain();

    void removeNewMod()
    {
        // A part that was not new ends here, so nothing is sent or saved for it.
        if (!news.Remove(_modStr)) return;
        requests.cancleNewModReq(_modStr);
        DaoManager.Instance._modDao.saveNewMod();
    }

    void useBtnOnClick() => requests.sendEquipModReq(garage._selectCar._carID, type, id);

    public void useModCallBack()
    {
        currentView.setSelsect();
        // The old fitted part is looked up in the car's ids, so its mark is cleared before wear
        // records this one.
        currentView.setUnUse();
        currentView._modModView.setResetSelect(false);
        garage.wear(type, id);
        garage.changeMainSceneCarMod(type, currentInfor._garagePrefabDic[garage._currentCar._carID]);
        currentView.remember(type, id);
        garage.showFigures(garage._currentCar);
        AudioManager.Instance.play(AudioManager.SOUND_PUTBOX);
        // Follows setUnUse, which would otherwise wipe the mark when this same part was already
        // fitted.
        setUseState();
        showGain();
        removeNewMod();
        setNew(false);
    }
}
