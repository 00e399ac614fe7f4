namespace Overdrift.Game;

/// <summary>A race against others over the network: the server says when it is over.</summary>
public abstract class RaceControllerPVP : RaceControllerPVE
{
    /// <summary>Seconds that the others have once the first is home.</summary>
    internal const float FinishWithin = 10;

    public RaceDataPVP? _pvpData { get; private set; }
    /// <summary>The first car is home; the others have a few seconds.</summary>
    public bool _finishCountDown { get; protected set; }
    /// <summary>By the race clock.</summary>
    public float _endTime { get; protected set; }

    protected virtual int[] News => [Event.NET_FINISH_COUNTDOWN, Event.NET_BREAK_TAP];

    // ---- Loading and leaving ------------------------------------------------------------------------------------------

    public override bool loadLevelData()
    {
        base.loadLevelData();
        _pvpData = _raceData as RaceDataPVP;
        return true;
    }

    public override bool initExtra()
    {
        base.initExtra();
        foreach (int id in News) NotificationCenter.getInstance().regNotify(id, handleMessage);
        return true;
    }

    public override void destroy()
    {
        foreach (int id in News) NotificationCenter.getInstance().unregNotify(id, handleMessage);
        base.destroy();
    }

    // ---- The server's news --------------------------------------------------------------------------------------------

    /// <summary>True: nobody else needs to hear it.</summary>
    public virtual bool handleMessage(int id, object? data)
    {
        if (id == Event.NET_BREAK_TAP)
        {
            _player?.getMoveComp()?.setStall(true);
            D.i("冲线消息收到");
        }
        else if (id == Event.NET_FINISH_COUNTDOWN)
        {
            (_finishCountDown, _endTime) = (true, _eclipseTime + FinishWithin);
            D.i("比赛结束倒计时消息收到");
        }
        return false;
    }

    public override void update(float dt)
    {
        int before = secondsLeft(_endTime, _eclipseTime);
        base.update(dt);
        if (!_finishCountDown) return;
        int left = secondsLeft(_endTime, _eclipseTime);
        if (left == before) return;
        showLeft(left);
        D.i($"比赛结束倒计时{left}");
        if (left >= 0 && _isGameEnd == 0) return;
        showLeft(-1);
        _finishCountDown = false;
    }

    static int secondsLeft(float end, float now) => (int)(end - now);
    static void showLeft(int seconds) => NotificationCenter.getInstance().notify(Event.UI_FINISH_COUNT_DOWN, seconds);
}
