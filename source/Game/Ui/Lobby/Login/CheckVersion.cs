namespace Overdrift.Game;

/// <summary>Asks where the servers are before anybody logs in. All that it shows is the waiting sign.</summary>
[View(ViewConstant.ViewId.CHECK_VERSION, Stays = true)]
public sealed class CheckVersion : PopUpBaseView
{
    public const string LANGUAGE = "LANGUAGE";
    /// <summary>Seconds; the pause doubles after each failure.</summary>
    const float FirstPause = 1, Patience = 10;

    float pause = FirstPause;
    bool isOver;

    static CommonProtocolController servers => ProtocolControllerManager.Instance._commonProtocolController;

    public override void init()
    {
        base.init();
        bindTarget("UI/Prefab/LoginScene/AuthView");
        hide();
        DebugConfig.language = PlayerPrefsHelper.GetInt(LANGUAGE) == (int)SettingConstant.LanguageType.ENGLISH
            ? SettingConstant.LanguageType.ENGLISH : SettingConstant.LanguageType.CHINESE;
        if (DebugConfig.s_isConsoleGame)
        {
            ViewManager.Instance.getView(ViewConstant.ViewId.AUTH_VIEW);
            EventCenter.Instance.send(ViewConstant.ViewId.AUTH_VIEW, AuthView.OFFLINE);
            XTool.DelayCall(0, close);
            return;
        }
        servers.GetLoginTypeFun(check);
        startCoroutine(losePatience());
    }

    /// <summary>A server that stays silent keeps nobody out: the built-in addresses may do, and one can always play offline.</summary>
    IEnumerator<object?> losePatience()
    {
        yield return Wait.Seconds(Patience);
        goOn();
    }

    public void check(GetVersionPostRoot? reply, Http.RequestState state)
    {
        if (isOver) return;
        if (state == Http.RequestState.Finish && reply != null)
        {
            take(reply);
            goOn();
            return;
        }
        err();
        // Its sign went with the question, but the player still waits.
        CommonViewManager.Instance.showWaitView(true, BusinessManager.Instance._roomBiz.getNetDes(NetTipType.Login));
    }

    public void err() => startCoroutine(askAgain());

    IEnumerator<object?> askAgain()
    {
        yield return Wait.Seconds(pause);
        pause *= 2;
        if (!isOver) servers.GetLoginTypeFun(check);
    }

    internal static void take(GetVersionPostRoot reply)
    {
        if (reply.ip != "" && isGameServer(reply.ip, reply.port)) (HttpProtocolId.game_Url, HttpProtocolId.socket_Port) = (reply.ip, reply.port);
        if (reply.httpurl != "" && isSafe(reply.httpurl)) HttpProtocolId.debug_Url = reply.httpurl + "/api/flashapi.php";
        EntityManager.Instance._roomEntity.isYouKe = reply.youkeOn == "1";
    }

    static bool isGameServer(string host, int port)
    {
        bool isOne = Uri.CheckHostName(host) != UriHostNameType.Unknown && port is > 0 and <= ushort.MaxValue;
        if (!isOne) Log.Warning("the version check names a game server that cannot be one");
        return isOne;
    }

    /// <summary>Logins go there: only over a safe line, or to this very machine.</summary>
    static bool isSafe(string address)
    {
        bool isSafe = Uri.TryCreate(address, UriKind.Absolute, out var uri) && (uri.Scheme == Uri.UriSchemeHttps || uri.Scheme == Uri.UriSchemeHttp && uri.IsLoopback);
        if (!isSafe) Log.Warning("the version check names a web server without a safe line");
        return isSafe;
    }

    void goOn()
    {
        if (isOver) return;
        isOver = true;
        CommonViewManager.Instance.showWaitView(false, "");
        ViewManager.Instance.getView(ViewConstant.ViewId.AUTH_VIEW);
        close();
    }
}
