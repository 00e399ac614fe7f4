namespace Overdrift.Game;

/// <summary>What happens when the game server is lost: three attempts to come back, then the login.</summary>
public sealed partial class RoomBiz
{
    const int MostAttempts = 3;
    /// <summary>Real seconds between two attempts.</summary>
    const double AttemptGap = 3;

    int number;
    double lastTime;

    string attempt => $"尝试重连 {number}-{MostAttempts}";

    /// <summary>What the player reads while a request waits.</summary>
    public string getNetDes(NetTipType type) => type switch { NetTipType.Common => "正在请求通信", NetTipType.Login => "Load", _ => "" };

    /// <summary>What was asked over the last line nobody answers: its waits end, or they would cover the screen for ever.</summary>
    public void isConnect()
    {
        CommonViewManager.Instance.endWaiting();
        NetworkManager.Instance._tcp?._carHandler.Forget();
        LifeCycleManager.Instance._isDisconnectNet = false;
    }

    /// <summary>Only now is the way back found: a server that takes connections and drops them is none.</summary>
    public void loggedIn() => number = 0;

    public void isNeedConnect()
    {
        LifeCycleManager.Instance._isDisconnectNet = true;
        ThreadPool.runOnRenderThread(tryAgain);
    }

    void tryAgain()
    {
        if (number == 0) CommonViewManager.Instance.endWaiting();
        if (++number > MostAttempts)
        {
            leadToLogin();
            return;
        }
        if (Clock.RealNow - lastTime > AttemptGap) connect();
        else CoroutineTool.startCoroutine(connectLater());
        if (!racesWithoutServer) CommonViewManager.Instance.showWaitView(true, attempt);
    }

    /// <summary>Such a race is driven to its end, and the login comes in place of the lobby.</summary>
    static bool racesWithoutServer => LifeCycleManager.Instance._isRacing && !BusinessManager.Instance._raceBiz.NeedsServer;

    void leadToLogin()
    {
        number = 0;
        CommonViewManager.Instance.endWaiting();
        if (racesWithoutServer) return;
        Log.Info("切换到登录");
        SceneManager.GetInstance().LoadScene(SceneType.MAINSCENE, false);
    }

    /// <summary>The server does not know the player any more, or knows them elsewhere: to come back the same way would not help.</summary>
    internal void Refused()
    {
        NetworkManager.Instance._tcp?.close();
        LifeCycleManager.Instance._isDisconnectNet = true;
        CommonViewManager.Instance.showTip("登录已失效，请重新登录");
        leadToLogin();
    }

    IEnumerator<object?> connectLater()
    {
        while (Clock.RealNow - lastTime < AttemptGap) yield return null;
        // Whoever has logged in meanwhile would lose that line, and what was asked over it.
        if (LifeCycleManager.Instance._isDisconnectNet) connect();
    }

    void connect()
    {
        lastTime = Clock.RealNow;
        CommonViewManager.Instance.setTipString(attempt);
        NetworkManager.Instance._tcp?.connect(HttpProtocolId.game_Url, HttpProtocolId.socket_Port);
    }
}
