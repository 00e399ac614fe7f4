using System.Globalization;

namespace Overdrift.Game;

/// <summary>Measures in the log how long a car of these numbers needs to its top speed, or to a share of it.</summary>
public sealed class CarTest : Component
{
    public bool _start;
    public float _currentSpeed, _speedMax = 40, _accMax = 10, _rate = 0.9f, _time;

    /// <summary>For a button: begins a measurement, on an empty console.</summary>
    public void onClick()
    {
        if (_start) return;
        LogConsole.Clear();
        (_start, _time, _currentSpeed) = (true, 0, 0);
    }

    public override void OnFrame()
    {
        if (_start) count();
    }

    void count()
    {
        _time += Clock.Delta;
        float target = _speedMax * _rate;
        if (_currentSpeed >= target)
        {
            D.i(string.Create(CultureInfo.InvariantCulture, $"达到{target}所用的时间:{_time}"));
            _start = false;
            return;
        }
        D.i(string.Create(CultureInfo.InvariantCulture, $"当前所用的时间：{_time}"));
        _currentSpeed += Clock.Delta * _accMax * (1 - _currentSpeed / _speedMax);
        D.i(string.Create(CultureInfo.InvariantCulture, $"当前的速度：{_currentSpeed}"));
    }
}
