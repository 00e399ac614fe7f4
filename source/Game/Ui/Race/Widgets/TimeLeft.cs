using System.Globalization;
using System.Numerics;
using System.Text;

namespace Overdrift.Game;

/// <summary>Alone against the clock there is still somebody to beat: the time left runs down, and the ghost is so many seconds ahead or behind, and each lap says what the next ones may take.</summary>
public sealed class TimeLeft : IFirRacingItem
{
    const int StepsBetweenTimes = 4;
    const float Shown = 5, FadeTime = 0.3f;
    /// <summary>Seconds in which nobody has got away yet.</summary>
    const float Together = 5;
    /// <summary>Seconds and km/h: a lead is told at the pace of the last bends and straights, or it would shrink with every boost and grow with every drift.</summary>
    const float PaceSettles = 12, UsualPace = 150, SlowestPace = 60;
    static readonly Vector4 ahead = Colors.Hex(0x5BE38A), behind = Colors.Hex(0xFF7A6B);

    readonly StringBuilder str = new();
    FirRacingViewBase _view = null!;
    TimeCompetitionData _timeData = null!;
    Text left = null!, lap = null!, gap = null!;
    float lapBegan, lapLeft, pace = UsualPace;
    int lapNumber = 1, _refreshCounter;

    public void init(FirRacingViewBase view)
    {
        (_view, _timeData) = (view, (TimeCompetitionData)BusinessManager.Instance._raceBiz._competitionData!);
        (left, lap, gap) = (view._timeLeft!.Need("TimeLeft/Left/CurrentNum")!.Get<Text>()!, view._timeLeft.Need("TimeLeft/Lap")!.Get<Text>()!, view._timeLeft.Need("TimeLeft/Gap")!.Get<Text>()!);
    }

    string written(float seconds) => DateTimeUtil.getSecondToFormatTime(MathF.Max(seconds, 0), str);

    public void update(float dt)
    {
        if (_view._circleNum > lapNumber) writeLap();
        showLap();
        if (_view._time > Together) pace += (_view._carSpeed - pace) * dt / PaceSettles;
        if (_refreshCounter-- > 0) return;
        _refreshCounter = StepsBetweenTimes - 1;
        left.text = written(_timeData._totalTime - _view._time);
        if (_view._time > Together && !_view._isDecided) showGap();
    }

    void showGap()
    {
        float late = _view._carDistance / MathF.Max(pace, SlowestPace) * Maths.KilometresPerHour;
        string seconds = MathF.Abs(late).ToString("0.0", CultureInfo.InvariantCulture);
        (gap.text, gap.Color) = seconds == "0.0" ? ("不分先后", Vector4.One) : late > 0 ? ($"落后 {seconds} 秒", behind) : ($"领先 {seconds} 秒", ahead);
    }

    void writeLap()
    {
        float time = _view._time - lapBegan, each = (_timeData._totalTime - _view._time) / (_view._totalCircleNum - lapNumber);
        lap.text = $"第 {lapNumber} 圈 {written(time)}，下一圈 {written(each)} 以内就能过";
        (lapNumber, lapBegan) = (_view._circleNum, _view._time);
        lapLeft = Shown + FadeTime;
    }

    void showLap()
    {
        if (lapLeft <= 0) return;
        bool shown = !_view._isCounting;
        if (shown) lapLeft -= Clock.StepTime;
        lap.Node.Active = shown && lapLeft > 0 && !_view._isDecided;
        lap.Node.GetOrAdd<Group>().Alpha = Math.Clamp(lapLeft / FadeTime, 0, 1);
    }
}
