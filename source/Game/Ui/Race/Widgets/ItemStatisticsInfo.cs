/*
 * Writes the fastest lap when the view's value changes, and the race's time at every fourth
 * update.
 */
using System.Text;

namespace Overdrift.Game;

/// <summary>The race's time and the fastest lap, where items count and stars don't.</summary>
public sealed class ItemStatisticsInfo : IFirRacingItem
{
    const int StepsBetweenTimes = 4;

    readonly StringBuilder str = new();
    FirRacingViewBase _view = null!;
    Text fastest = null!, time = null!;
    float _fastestLapTime;
    int _refreshCounter;

    public void init(FirRacingViewBase view)
    {
        _view = view;
        fastest = view._itemStatisticsInfo!.Need("ItemStatisticsInfo/Statistics0/CurrentNum")!.Get<Text>()!;
        time = view._itemStatisticsInfo.Need("ItemStatisticsInfo/Statistics1/CurrentNum")!.Get<Text>()!;
        // The dashes stay until the view's fastest lap differs from 0, which is what the field
        // starts with.
        fastest.text = "--";
        write(time, 0);
    }

    void write(Text text, float seconds) => text.text = DateTimeUtil.getSecondToFormatTime(seconds, str);

    public void update(float dt)
    {
        if (_view._fastestLapTime != _fastestLapTime) write(fastest, _fastestLapTime = _view._fastestLapTime);
        // A write sets the counter to 4 and the same update takes it to 3, so updates 1, 5 and 9
        // write and the three between only count down.
        if (_refreshCounter < 1)
        {
            write(time, _view._time);
            _refreshCounter = StepsBetweenTimes;
        }
        _refreshCounter--;
    }
}
