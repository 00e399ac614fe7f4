/*
 * Fills the panel of one driver and carries out what its buttons ask. RoleView creates it and
 * calls show with an id; refresh then reads that driver's state and rewrites texts, buttons, and
 * RoleView's tip and locks. Each action works on _roleId, the driver on view, and ends in a
 * refresh or in refuse, which opens the store. Buying with diamonds takes two steps: buyRoleByRMB
 * notes the order, and onPaid, called by RoleView on ROLE_BUY, finishes it.
 */
using static Overdrift.Tables.PayConstant;
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Game;

/// <summary>The panel of the driver on view: who he is, what he gives, and the buttons that hire, choose and train him.</summary>
public sealed class RoleInfoView
{
    const string Chosen = "已选择", Choose = "选择", Full = "已满级Max", Train = "升级level up";
    const string Quiet = "duoRen_lanSeAnNiu.png", Next = "duoRen_chengSeAnNiu.png";
    public const byte ForGoldOrDiamonds = 1, ForDiamonds = 2, Gift = 3;

    /// <summary>What grows with each lesson.</summary>
    static readonly string[] figures =
        ["About/Level/CurrentLv", "About/MaxSpeed/SpeedNum", "About/AcSpeed/AcSpeedNum", "About/N2O/AcSpeedNum", "About/Control/AcSpeedNum"];

    static readonly System.Numerics.Vector4 onYellow = Colors.Hex(0x2A1600);

    readonly RoleView _roleView;
    readonly Node _viewObj;
    /// <summary>Who is on view.</summary>
    byte _roleId;
    /// <summary>Who was paid in diamonds and is on his way.</summary>
    byte? ordered;

    static BusinessManager rules => BusinessManager.Instance;
    static DaoManager tables => DaoManager.Instance;
    static RoleEntity _roleEntity => EntityManager.Instance._roleEntity;
    static Wallet wallet => EntityManager.Instance._userEntity._propMap;

    RoleData _roleData => tables._roleDao._roleList[_roleId];
    /// <summary>The product that brings him; none for who can't be bought.</summary>
    ProductId _payId => (ProductId)rules._payBiz.getCarIdByProductId(_roleId);
    /// <summary>
    /// Looks in the map without a check, so a driver needs an entry there even before he is hired:
    /// refreshData asks for the level of both kinds.
    /// </summary>
    int level => _roleEntity._roleMap[_roleId]._roleLevel;

    public RoleInfoView(RoleView view, Node mount)
    {
        _roleView = view;
        _viewObj = UIHelper.addChild(mount, "UI/Prefab/MainScene/Main/PersonInfo")!;
        listen("UpGradeBg/UpGrade", upGrade);
        listen("ChooseBg/Choose", chooseRoles);
        listen("BuyBg/BuyBtn", buyRoleByRMB);
        listen("TwoBuy/BuyBg/BuyBtn", buyRoleByRMB);
        listen("TwoBuy/GoldBg/GoldBtn", buyRolesByGold);
        listen("GetPerson/GetPersonBtn", onClickGetPersonBtn);
    }

    T find<T>(string path) where T : Component => _viewObj.Need(path)!.Get<T>()!;
    void write(string path, string text) => find<Text>(path).text = text;
    void listen(string path, Action action) => UIHelper.addListener(find<Button>(path), action);
    void show(string path, bool isShown) => _viewObj.Need(path)!.Active = isShown;

    public void show(byte id)
    {
        // Compared before _roleId is overwritten, so that a plain redraw of the same driver does
        // not bring his picture forward again.
        bool isOther = id != _roleId;
        _roleId = id;
        refresh();
        if (isOther) showAnew("Img");
    }

    /// <summary>It comes forward.</summary>
    void showAnew(string path)
    {
        // Off first, since setting a node active that already is would change nothing.
        show(path, false);
        show(path, true);
    }

    // ---- What the panel shows -----------------------------------------------------------------------------------------

    public void refresh()
    {
        int state = rules._roleBiz.roleStates(_roleId);
        refreshData();
        refreshButtons(state);
        // Hiring or training here can change the shared tip and the locks on the faces, which
        // belong to RoleView, so they are redrawn together with the panel.
        _roleView.refreshBottomTip();
        _roleView.refreshLocks();
    }

    void refreshData()
    {
        var (role, gives, atlases) = (_roleData, rules._roleBiz.getRolePerformance(_roleId)!, TextureAtlasManager.Instance);
        find<Image>("Img").Sprite = atlases.loadAtlasSprite(TextureAtlasManager.AILAS_ROLE_PHOTO_PATH, role._photoBig + ".png");
        var name = find<Image>("About/Name");
        name.Sprite = atlases.loadAtlasSprite(TextureAtlasManager.AILAS_ROLE_UI_PATH, role._roleNameImg + ".png");
        name.SetNativeSize();
        write("About/OtherName", role._des);
        write("About/Level/CurrentLv", $"<color=#FDEA4AFF>{level}</color>/{RoleInfoEntity.MaxLevel}");
        write("About/MaxSpeed/SpeedNum", percent(gives._maxSpeed));
        write("About/AcSpeed/AcSpeedNum", percent(gives._maxAcc));
        write("About/N2O/AcSpeedNum", percent(gives._nosPerformance));
        write("About/Control/AcSpeedNum", $"{gives._operationPerformance}");
        write("About/Extra/Technology1", role._unlockSkillLevel);
        // The gift's skill needs neither this level nor the wheel.
        show("About/Extra/Tip", _roleId != Gift && rules._roleBiz.getCurRoleLevel() < RoleBiz.SkillLevel);
    }

    /// <summary>
    /// The tables hold shares as text: "0.125" becomes 12.50%.
    /// </summary>
    static string percent(string share) => $"{100 * float.Parse(share):0.00}%";

    void refreshButtons(int state)
    {
        bool isOwned = state != RoleConstant.IS_UNBUYED;
        show("UpGradeBg", isOwned);
        show("ChooseBg", isOwned);
        // The three ways to get a driver are told apart by id alone: 1 has gold and diamonds, 2
        // diamonds only, 3 the gift. Any other id shows no way to buy.
        show("TwoBuy", !isOwned && _roleId == ForGoldOrDiamonds);
        show("BuyBg", !isOwned && _roleId == ForDiamonds);
        show("GetPerson", !isOwned && _roleId == Gift);
        if (isOwned)
        {
            gradeBtnState();
            bool isChosen = state == RoleConstant.IS_CHOOSED;
            setButton("ChooseBg/Choose", isChosen ? Quiet : Next, isChosen ? Chosen : Choose, !isChosen);
            return;
        }
        // The training price lies outside UpGradeBg, so it would stay visible from a hired driver
        // shown before.
        show("UpGradeGoldBg", false);
        if (_payId == ProductId.UNKNWON) return;
        string price = Amount.Times((int)rules._payBiz.getMoneyPrice(_payId));
        write("BuyBg/BuyBtn/Text", price);
        // The same price goes to both diamond buttons, as the id decides which of them is visible.
        write("TwoBuy/BuyBg/BuyBtn/Text", price);
        write("TwoBuy/GoldBg/GoldBtn/Text", Amount.Of(_roleData._goldPrice));
    }

    void gradeBtnState()
    {
        bool isFull = level == RoleInfoEntity.MaxLevel;
        setButton("UpGradeBg/UpGrade", Quiet, isFull ? Full : Train, !isFull);
        find<Text>("UpGradeBg/UpGrade/Text").Icon = isFull ? "i-check" : "i-up";
        show("UpGradeGoldBg", !isFull);
        var area = _viewObj.Need("UpGradeBg")!;
        // A full level keeps the normal look without asking for the money. Too little money only
        // turns the area grey: the button stays usable, and a press ends in refuse.
        if (isFull || rules._roleBiz.isCanUpgradeByMoney(_roleId)) ShaderManager.Instance.setUIDefaultMaterial(area, true);
        else ShaderManager.Instance.openGrayEffect(area, true);
        // Skipped at the full level, where no further lesson has a price.
        if (!isFull) write("UpGradeGoldBg/Num", $"Gold金币:  <color=#FDEA4AFF>{Amount.Of(rules._roleBiz.getUpgradeNeedGold(_roleId))}</color>");
    }

    void setButton(string path, string picture, string text, bool isUsable)
    {
        find<Image>(path).Sprite = TextureAtlasManager.Instance.loadAtlasSprite(TextureAtlasManager.AILAS_ROLE_UI_PATH, picture);
        find<Button>(path).Interactable = isUsable;
        var label = find<Text>($"{path}/Text");
        (label.text, label.Color) = (text, picture == Next ? onYellow : System.Numerics.Vector4.One);
    }

    // ---- What can be done ---------------------------------------------------------------------------------------------

    public void chooseRoles()
    {
        // A driver still locked can't take the wheel. welcome comes through here too, so the
        // purchase must have unlocked him by then.
        if (!_roleEntity._roleMap[_roleId]._isUnLock) return;
        rules._roleBiz.chooseRole(_roleId);
        var bundle = new Bundle();
        bundle.PutByte(EventDataKey.ROLE_ID, _roleId);
        EventCenter.Instance.send(new(ViewConstant.ViewId.RESOURCE_BAR, ViewEventConstant.MAIN_REFRESH_STAR_PHOTO, bundle));
        refresh();
        LobbyBar.Refresh();
    }

    void buyRolesByGold()
    {
        // buyRole both tries the purchase and reports whether it worked.
        if (rules._roleBiz.buyRole(_roleId)) welcome();
        else refuse();
    }

    /// <summary>The payment was heard, whoever is on view by now.</summary>
    public void onPaid()
    {
        // The player may have turned to another face since ordering. The ordered driver is put on
        // view first, because welcome acts on _roleId; without an order it acts on whoever is
        // shown.
        if (ordered is { } id) _roleView.choose(id);
        ordered = null;
        welcome();
    }

    /// <summary>He is hired: he takes the wheel at once.</summary>
    void welcome()
    {
        chooseRoles();
        PayBiz.showAward(new() { [rules._payBiz.getPropTypeByRoleId(_roleId)] = 1 });
    }

    /// <summary>The last diamond is never given away. The driver comes when the payment was heard; who presses again meanwhile pays nothing.</summary>
    void buyRoleByRMB()
    {
        // The comparison is strict: at a price of 100, a wallet of 100 is refused and 101 is
        // enough. Payment is tried only after that, and ordered is set only when it succeeds.
        if (rules._payBiz.getMoneyPrice(_payId) < wallet[PropType.DIAMOND] && rules._payBiz.payWithDiamonds(_payId)) ordered = _roleId;
        else if (ordered != _roleId) refuse();
    }

    void upGrade()
    {
        if (level == RoleInfoEntity.MaxLevel)
        {
            Log.Info("IS MAX LEVEL");
            return;
        }
        if (rules._roleBiz.isCanUpgradeByMoney(_roleId))
        {
            rules._roleBiz.upgradeRole(_roleId);
            LobbyBar.Refresh();
            // level is read from the map again here, after upgradeRole, so the animation gets the
            // level as it stands then.
            _roleView.playUpgradeAm(level);
            foreach (string grown in figures) showAnew(grown);
            AudioManager.Instance.play(AudioManager.SOUND_PROSIT_GET);
        }
        else refuse();
        // Runs after a refusal as well, so the panel and the lobby's unlock marks match the
        // current state either way.
        refresh();
        EventCenter.Instance.send(ViewConstant.ViewId.MAIN, ViewEventConstant.MAIN_REFRESH_BTN_UNLOCK_STATE);
    }

    static void refuse()
    {
        CommonViewManager.Instance.showTip(CommonDao.ROLE_GOLD_TIP);
        StoreView.open(StoreView.StorePage);
    }

    static void onClickGetPersonBtn()
    {
        if (rules._roleBiz.isRole4ActivityOpen()) ViewManager.Instance.getView(ViewConstant.ViewId.LIVE_GIRL_VIEW);
        else CommonViewManager.Instance.showTip(CommonDao.ROLE_4_OVERTIME);
    }
}
