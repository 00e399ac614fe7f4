using System.Text;

namespace Overdrift.Game;

/// <summary>Alone against the clock there is still somebody to beat: the time left runs down, and each lap says what the next ones may take.</summary>
public sealed class TimeLeft : IFirRacingItem
{
    const int StepsBetweenTimes = 4;
    const float Shown = 5, FadeTime = 0.3f;

    readonly StringBuilder str = new();
    FirRacingViewBase _view = null!;
    TimeCompetitionData _timeData = null!;
    Text left = null!, lap = null!;
    float lapBegan;
    int lapNumber = 1, _refreshCounter;

    public void init(FirRacingViewBase view)
    {
        (_view, _timeData) = (view, (TimeCompetitionData)BusinessManager.Instance._raceBiz._competitionData!);
        (left, lap) = (view._timeLeft!.Need("TimeLeft/Left/CurrentNum")!.Get<Text>()!, view._timeLeft.Need("TimeLeft/Lap")!.Get<Text>()!);
    }

    string written(float seconds) => DateTimeUtil.getSecondToFormatTime(MathF.Max(seconds, 0), str);

    public void update(float dt)
    {
        if (_view._circleNum > lapNumber) showLap();
        if (_refreshCounter-- > 0) return;
        _refreshCounter = StepsBetweenTimes - 1;
        left.text = written(_timeData._totalTime - _view._time);
    }

    void showLap()
    {
        float time = _view._time - lapBegan, each = (_timeData._totalTime - _view._time) / (_view._totalCircleNum - lapNumber);
        lap.text = $"第 {lapNumber} 圈 {written(time)}，下一圈 {written(each)} 以内就能过";
        (lapNumber, lapBegan) = (_view._circleNum, _view._time);
        lap.Node.Active = true;
        lap.Node.FadeTo(1, 0);
        lap.Node.FadeTo(0, FadeTime, Shown);
    }
}
