/*
 * Sets up the lobby and lays a column of buttons over it, each opening one of the views that sell
 * or draw something. Two more buttons change the player instead: Rich fills the wallet and Veteran
 * brings drivers and parts near their end. All act on the shared managers, so their effects carry
 * over to whatever view is opened next.
 */
using static Overdrift.Tables.PayConstant;
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Gallery;

/// <summary>Everything that sells something, each behind a button, for a player with some savings.</summary>
sealed class ShopScene : GalleryScene
{
    public override string Topic => Widgets;

    public override void Build() => Launcher.StartLoaded(static () => new Node("Counter").Add<ShopCounter>());
}

/// <summary>A row of buttons over the garage.</summary>
public sealed class ShopCounter : Component
{
    const float Top = 62, Step = 50;

    int buttons;

    /// <summary>
    /// Looked up on each use, so it is the wallet of the current user entity.
    /// </summary>
    static Wallet wallet => EntityManager.Instance._userEntity._propMap;

    public override void OnStart()
    {
        MainSceneManager.Create().View = HallView.Lobby;
        NotificationCenter.getInstance().notify(Event.ADD_GROUND_GLASS, null);
        (LogicSceneManager.Instance._type, LifeCycleManager.Instance._isEnterMain) = (ScenceType.Main, true);
        add("Store", () => StoreView.open(StoreView.StorePage));
        add("Drivers", () => ViewManager.Instance.getView(ViewConstant.ViewId.PERSON, (EventDataKey.VIEW_NAME, EventDataKey.FROM_LOBBY)));
        add("Box", () => ViewManager.Instance.getView(ViewConstant.ViewId.LOTTERY));
        add("Wheel", openWheel);
        add("Regalia", () => ViewManager.Instance.getView(ViewConstant.ViewId.PRODUCT_CAR, (EventDataKey.PRODUCT_ID, (int)ProductId.CAR_BJD)));
        add("Neona", () => ViewManager.Instance.getView(ViewConstant.ViewId.PRODUCT_CAR, (EventDataKey.PRODUCT_ID, (int)ProductId.CAR_DZ)));
        add("RoomCards", () => ViewManager.Instance.getView(ViewConstant.ViewId.RECHARGE_VIEW));
        add("Prompt", () => ViewManager.Instance.getView(ViewConstant.ViewId.GOTO_ROLE));
        add("Cap", () => ViewManager.Instance.getView(ViewConstant.ViewId.ROLE_UPGRADE_BY_DRIVELI_TIP, (EventDataKey.ROLE_ID, (byte)0)));
        // Sets the amounts and adds nothing, so a further press only fills up what was spent.
        add("Rich", () => (wallet[PropType.GOLD], wallet[PropType.MOD], wallet[PropType.DIAMOND]) = (60000, 1500, 1200));
        add("Veteran", knowEverything);
    }

    /// <summary>All but the last part is won, all but the last driver have nothing left to learn.</summary>
    static void knowEverything()
    {
        // Only roles with _isMan set are unlocked and raised to the highest level; the others keep
        // their state.
        foreach (var role in EntityManager.Instance._roleEntity._roleMap.Values.Where(role => role._isMan)) (role._isUnLock, role._roleLevel) = (true, RoleInfoEntity.MaxLevel);
        var parts = BusinessManager.Instance._modBiz;
        parts.shuffleBoxes();
        // Stops with one part left: of ten, it opens boxes until nine are won.
        while (parts.getModByLottery() < EntityManager.Instance._modEntity._lotteryData.Count - 1)
        {
            // Given anew before each opening, so the loop doesn't depend on the scrolls the player
            // had.
            wallet[PropType.EXTRACT_SCROLL] = 1;
            parts.openBox();
        }
        wallet[PropType.EXTRACT_SCROLL] = 2;
        EntityManager.Instance._roleEntity._lastSaveTime -= 900;
    }

    /// <summary>It takes the parts box's place, as no screen opens it.</summary>
    static void openWheel()
    {
        // Made by hand and not through getView, so it has to be added to the pop-ups here before
        // its events are set up.
        var wheel = new LotteryView();
        ViewManager.Instance._popUpViewManager.addPopView(wheel);
        wheel.intEvent();
    }

    /// <summary>
    /// The counter moves on with each button: the third stands at 62 + 2 * 50 = 162, and the
    /// eleventh ends at 610.
    /// </summary>
    void add(string name, Action pressed) => GalleryButton.AddToGame(name, 904, Top + Step * buttons++, 210, 48, pressed);
}
