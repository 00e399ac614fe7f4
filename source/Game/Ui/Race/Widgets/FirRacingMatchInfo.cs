/*
 * Keeps the speed number and the nitro bar of the HUD up to date from values held by the racing
 * view. init finds the nodes and decides whether this race has a nitro bar at all; update then
 * runs on those nodes and hides them when the race is decided.
 */
using System.Globalization;
using System.Numerics;

namespace Overdrift.Game;

/// <summary>Speed and nitro.</summary>
public sealed class FirRacingMatchInfo : IFirRacingItem
{
    const float Least = 0.1f;
    static readonly Vector4 grey = new(0.5f, 0.5f, 0.5f, 1);

    FirRacingViewBase _view = null!;
    Node _mathInfo = null!;
    Node? _full;
    Image _nosImg = null!;
    DigitText _speedNum = null!;
    float _lastSpeed;

    public void init(FirRacingViewBase view)
    {
        (_view, _mathInfo) = (view, view._mathInfo!);
        var bar = _mathInfo.Need("NOS")!;
        _nosImg = bar.Need("NOS")!.Get<Image>()!;
        _full = bar.Find("Full");
        _speedNum = _mathInfo.Need("Speed/SpeedNum")!.Get<DigitText>()!;
        _nosImg.Sprite = FirRacingViewBase.sign("biSai_danQiTiao.png");
        var race = BusinessManager.Instance._raceBiz;
        bar.Active = race._stageId != FirRacingViewBase.FirstLesson && !race.Kind.HasItems && !race.Kind.IsOnline;
        if (!bar.Active)
        {
            // Without the bar, the speed moves to X 0.
            var speed = UiRect.Of(_speedNum.Node.Parent!);
            speed.Offset = speed.Offset with { X = 0 };
        }
    }

    public void update(float dt)
    {
        // Nobody drives any more.
        if (_view._isDecided)
        {
            _mathInfo.Active = false;
            _view._n2o?.Active = false;
            _view._circle?.Active = false;
        }
        refreshNosState();
        // The comparison is with the speed last shown, not that of the last frame, so slow changes
        // add up: after 100, a speed of 100.6 changes nothing and 101 is written.
        if (MathF.Abs(_view._carSpeed - _lastSpeed) < 1) return;
        _lastSpeed = _view._carSpeed;
        _speedNum.text = MathF.Round(_lastSpeed).ToString(CultureInfo.InvariantCulture);
    }

    void refreshNosState()
    {
        float amount = Maths.Clamp01(_view._nos);
        (_nosImg.Fill, _nosImg.Color) = (amount, amount < Least ? grey : Vector4.One);
        if (_full != null) _full.Active = amount >= 1;
    }

    public void destroyObj()
    {
        // The node is only hidden, and may already be gone.
        if (_mathInfo.IsAlive()) _mathInfo.Active = false;
    }
}
