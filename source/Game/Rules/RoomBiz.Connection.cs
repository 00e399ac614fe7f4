/*
 * Brings a lost connection back in steps. isNeedConnect reports the loss and passes tryAgain to
 * the render thread, which connects at once or lets a coroutine wait out the gap. Each further
 * loss reported takes the next attempt, until isConnect sets the counter back.
 */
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

    public void isConnect()
    {
        number = 0;
        CommonViewManager.Instance.showWaitViewDelay(false, "");
        LifeCycleManager.Instance._isDisconnectNet = false;
    }

    public void isNeedConnect()
    {
        LifeCycleManager.Instance._isDisconnectNet = true;
        ThreadPool.runOnRenderThread(tryAgain);
    }

    void tryAgain()
    {
        if (number == 0) CommonViewManager.Instance.hideDelay();
        // Losses one to three each start an attempt; the fourth makes the number 4 and leads to
        // the login.
        if (++number > MostAttempts)
        {
            CommonViewManager.Instance.showWaitView(false, "");
            Log.Info("切换到登录");
            SceneManager.GetInstance().LoadScene(SceneType.MAINSCENE, false);
            return;
        }
        // One second after the last attempt, the coroutine waits about two more.
        if (Clock.RealNow - lastTime > AttemptGap) connect();
        else CoroutineTool.startCoroutine(connectLater());
        if (number == 1) CommonViewManager.Instance.showWaitView(true, attempt);
    }

    IEnumerator<object?> connectLater()
    {
        while (Clock.RealNow - lastTime < AttemptGap) yield return null;
        connect();
    }

    void connect()
    {
        // Taken before connecting, so the gap runs from start to start, however long an attempt
        // lasts.
        lastTime = Clock.RealNow;
        CommonViewManager.Instance.setTipString(attempt);
        NetworkManager.Instance._tcp?.connect(HttpProtocolId.game_Url, HttpProtocolId.socket_Port);
    }
}
