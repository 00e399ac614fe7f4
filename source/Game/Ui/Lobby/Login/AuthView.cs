namespace Overdrift.Game;

/// <summary>Three ways into the game: by an account's name, by WeChat, or offline.</summary>
[View(ViewConstant.ViewId.AUTH_VIEW, Stays = true)]
public sealed class AuthView : PopUpBaseView
{
    /// <summary>Events: a login succeeded; come in offline.</summary>
    public const int SUCCEEDED = 0, OFFLINE = 1;

    const int OfflineDigits = 6;

    InputField _accountField = null!;
    DropDown _actDd = null!;
    Button _loginBtn = null!, _wechatBtn = null!, _offlineBtn = null!;
    List<string> names = [];

    static UserEntity user => EntityManager.Instance._userEntity;
    static AccountBiz rules => BusinessManager.Instance._accountBiz;

    public override void init()
    {
        base.init();
        bindTarget("UI/Prefab/LoginScene/AuthView");
        layout();
    }

    public void layout()
    {
        (_accountField, _actDd) = (find<InputField>("UserName"), find<DropDown>("Dropdown"));
        (_loginBtn, _wechatBtn, _offlineBtn) = (find<Button>("Normal"), find<Button>("Wechat"), find<Button>("Offline"));
        UIHelper.addListener(_loginBtn, login);
        UIHelper.addListener(_wechatBtn, wechat);
        UIHelper.addListener(_offlineBtn, offline);
        rules.loadHistoryAccount();
        // Whoever came without a name does so again, and has none to choose.
        names = [.. user._historyActList.Select(account => account.uname).Where(name => name != "").Reverse().Distinct()];
        _actDd.ClearOptions();
        _actDd.AddOptions(names);
        _actDd.Changed += selectItem;
        _actDd.Node.Active = names.Count > 0;
        _accountField.text = user._historyActList.LastOrDefault()?.uname ?? "";
    }

    public void selectItem(int index) => _accountField.text = names[index];

    public void login()
    {
        user._historyActList.Add(new() { uname = _accountField.text });
        rules.saveHistoryAccount();
        setWaiting(true);
        ProtocolControllerManager.Instance._loginProtocolController.loginTourist(_accountField.text, succ);
    }

    void setWaiting(bool waits)
    {
        _loginBtn.Interactable = !waits;
        find<Text>("Normal/Text").text = waits ? "正在登录…" : "登录";
    }

    public void wechat() => PlatformManager.Instance._sdkBridge.login();

    public void offline()
    {
        user._isAuth = true;
        if (user._name == "") user._name = UserEntity.defaultName;
        long uid = 0;
        for (int i = 0; i < OfflineDigits; i++) uid = uid * 10 + RandomUtil.getRandomInteger(0, 10);
        user.uid = uid;
        Log.Info($"连接超时，单机进入 uid={uid}");
        // From here on the game answers itself, also when a server was lost; and the ladder is the player's own again.
        DebugConfig.s_isConsoleGame = true;
        DaoManager.Instance._ladderDao.loadData();
        // A login may be under way: its line would be lost later, and nobody could bring it back.
        NetworkManager.Instance._tcp?.close();
        // Nobody would answer whoever wants to leave it.
        EntityManager.Instance._roomEntity.passwd = "";
        LifeCycleManager.Instance.init();
        close();
    }

    /// <summary>The web knows the player: on to the game server, whose welcome closes this screen.</summary>
    public void succ(LoginRoot? reply, Http.RequestState state)
    {
        if (!_viewObj.IsAlive()) return;
        setWaiting(false);
        if (state != Http.RequestState.Finish || reply is not { ret: 0 })
        {
            Log.Info("登录异常！");
            CommonViewManager.Instance.showTip(state == Http.RequestState.Finish ? "登录被拒绝：名字已有主人，或口令不对" : "服务器没有回应，请稍后再试");
            return;
        }
        BusinessManager.Instance._userBiz.updateUser(reply);
        if (HttpProtocolId.game_Url != "") connect();
        // The servers were away when the game started, and nobody has said yet where the game server is.
        else ProtocolControllerManager.Instance._commonProtocolController.GetLoginTypeFun(static (found, _) =>
        {
            if (found != null) CheckVersion.take(found);
            connect();
        });
    }

    static void connect() => NetworkManager.Instance._tcp!.connect(HttpProtocolId.game_Url, HttpProtocolId.socket_Port);

    public void succ()
    {
        user._isAuth = true;
        close();
    }

    public override void onReceive(ViewEvent e)
    {
        if (e._eventType == SUCCEEDED) succ();
        else if (e._eventType == OFFLINE) offline();
    }
}
