namespace Overdrift.Game;

/// <summary>Says when the next rewarded film may be watched: one clock for gold, one for diamonds, kept across runs.</summary>
public sealed class AndroidADManager : MonoSingleton<AndroidADManager>
{
    const string GoldKey = "boxAdTime", DiamondKey = "boxAdTime1";

    long _curTime;

    /// <summary>Seconds from one film to the next.</summary>
    public int _boxADCD { get; private set; }
    public long _lastShowBoxADTime { get; private set; }
    public long _lastShowBoxADTime1 { get; private set; }
    public bool _isCanShowBoxAd { get; private set; }
    public bool _isCanShowBoxAd1 { get; private set; }

    public override void OnCreated()
    {
        _lastShowBoxADTime = Preferences.Number(GoldKey);
        _lastShowBoxADTime1 = Preferences.Number(DiamondKey);
        _boxADCD = (int)DaoManager.Instance._commonDao.Number(CommonDao.FREE_GOLD_CD);
        OnFrame();
    }

    public override void OnFrame() => tell(DateTimeUtil.GetTimestampSecond());

    internal void tell(long now)
    {
        _curTime = now;
        _isCanShowBoxAd = now - _lastShowBoxADTime >= _boxADCD;
        _isCanShowBoxAd1 = now - _lastShowBoxADTime1 >= _boxADCD;
    }

    /// <summary>A gold film was rewarded now.</summary>
    public void showBoxAd()
    {
        if (_isCanShowBoxAd) _lastShowBoxADTime = stamp(GoldKey);
    }

    /// <summary>A diamond film was rewarded now.</summary>
    public void showBoxAd1()
    {
        if (_isCanShowBoxAd1) _lastShowBoxADTime1 = stamp(DiamondKey);
    }

    static int stamp(string key)
    {
        int now = (int)DateTimeUtil.GetTimestampSecond();
        Preferences.Set(key, now);
        Preferences.Flush();
        return now;
    }

    /// <summary>Seconds left; below 0 when it has long been possible.</summary>
    public long getNextShowBoxAdTime() => _boxADCD + _lastShowBoxADTime - _curTime;
    public long getNextShowBoxAdTime1() => _boxADCD + _lastShowBoxADTime1 - _curTime;
}
