namespace Overdrift.Game;

/// <summary>How long the special item still works on the player's car.</summary>
public sealed class TimeCountDownOfEspecialItem : CountDownDigits
{
    int _lastNum = -1;

    protected override string Series => "biSai_teShuDaoJu";

    /// <summary>It stands beside its button, not over the road.</summary>
    protected override bool IsFree => true;

    public override void init(FirRacingViewBase view)
    {
        base.init(view);
        hide(view._timeCountDown1Num0, view._timeCountDown2Num0, view._timeCountDown2Num00);
        if (view._timeCountDown2Num != null) view._timeCountDown2Num.Active = true;
    }

    public override void update(float dt)
    {
        if (_view._specialItemCountDown == _lastNum) return;
        _lastNum = _view._specialItemCountDown;
        refreshCountDownNum(_lastNum);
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
