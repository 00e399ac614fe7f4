namespace Overdrift.Game;

/// <summary>Covers a race while it is loaded, and goes when the count-down shows its first number.</summary>
public abstract class RaceLoadingScreen : PopUpBaseView
{
    const int FirstNumber = 3;

    public override void regEvent()
    {
        NotificationCenter.getInstance().regNotify(Event.COUNT_DOWN, func_notify);
        base.regEvent();
    }

    public override void unregEvent()
    {
        NotificationCenter.getInstance().unregNotify(Event.COUNT_DOWN, func_notify);
        base.unregEvent();
    }

    bool func_notify(int id, object? payload)
    {
        if (payload is FirstNumber) close();
        return false;
    }

    /// <summary>Something to read meanwhile.</summary>
    protected void showTip(string path)
    {
        var tips = DaoManager.Instance._commonDao._tipList;
        if (tips.Count > 0) find<Text>(path).text = tips[RandomUtil.getRandomInteger(0, tips.Count)]._tip;
    }
}
