/*
 * Compares the view's special-item seconds with the last ones on every update. A change draws the
 * new number and notes the time; between changes the ring empties smoothly from that time.
 */
namespace Overdrift.Game;

/// <summary>How long the special item still works on the player's car: each second is called, and a ring empties.</summary>
public sealed class TimeCountDownOfEspecialItem : CountDownDigits
{
    /// <summary>
    /// Starting at −1 makes even a first value of 0 a change, which switches the clock off.
    /// </summary>
    int _lastNum = -1, whole;
    double called;
    Image? left;

    protected override string Series => "biSai_teShuDaoJu";

    /// <summary>It stands beside its button, not over the road.</summary>
    protected override bool IsFree => true;

    public override void init(FirRacingViewBase view)
    {
        base.init(view);
        left = view._timeCountDownNumOfEspecialInfo?.Need("TimeCountDownOfEspecialItem/Clock/Left")?.Get<Image>();
        hide(view._timeCountDown1Num0, view._timeCountDown2Num0, view._timeCountDown2Num00);
        if (view._timeCountDown2Num != null) view._timeCountDown2Num.Active = true;
    }

    public override void update(float dt)
    {
        int now = _view._specialItemCountDown;
        if (now != _lastNum)
        {
            // A rise means that an item has begun anew, and its seconds become the full ring.
            if (now > _lastNum) whole = now;
            (_lastNum, called) = (now, Clock.Now);
            left?.Node.Parent?.Active = now > 0;
            refreshCountDownNum(now);
        }
        // With whole 5 and now 3, half a second after the change the ring stands at (3 − 0.5) / 5
        // = 0.5. The cap of 1 stops it there if the next number comes late.
        if (now > 0) left?.Fill = (now - MathF.Min((float)(Clock.Now - called), 1)) / whole;
    }

    public void refreshCountDownNum(int countDownNum)
    {
        if (countDownNum is <= 0 or >= 100) return;
        if (countDownNum < 10) showDigit(_view._timeCountDown1Num0, countDownNum);
        else
        {
            showDigit(_view._timeCountDown2Num00, countDownNum / 10);
            showDigit(_view._timeCountDown2Num0, countDownNum % 10);
        }
        hideSoon(_view._timeCountDown1Num0, _view._timeCountDown2Num0, _view._timeCountDown2Num00);
    }
}
