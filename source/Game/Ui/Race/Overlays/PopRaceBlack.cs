namespace Overdrift.Game;

/// <summary>Darkens the grid in the rhythm of the count-down, so that each new view of it opens from black.</summary>
[View(ViewConstant.ViewId.RACE_BLACK, Stays = true)]
public sealed class PopRaceBlack : PopUpBaseView
{
    const float Gone = -1;

    /// <summary>How long each fade takes, in units of the count-down.</summary>
    readonly float _block_time = 0.5f;

    Image _block = null!;

    public override void init()
    {
        bindTarget("UI/Prefab/RaceScene/PopRaceBlock");
        _block = _viewObj.Get<Image>()!;
        NotificationCenter.getInstance().regNotify(Event.COUNT_DOWN_TIME, countDown);
    }

    public override void unregEvent()
    {
        base.unregEvent();
        NotificationCenter.getInstance().unregNotify(Event.COUNT_DOWN_TIME, countDown);
    }

    bool countDown(int id, object? payload)
    {
        float time = (float)payload!;
        _block.Color = Colors.Hex(0, darkness(time));
        if (time < Gone) close();
        return false;
    }

    float darkness(float time)
    {
        float number = MathF.Floor(time), rest = time - number;
        if (number is not (1 or 2 or 3)) return 0;
        if (rest > 1 - _block_time) return (rest - (1 - _block_time)) / _block_time;
        return number != 1 && rest < _block_time ? 1 - rest / _block_time : 0;
    }
}
