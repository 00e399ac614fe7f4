/*
 * Shows the seconds that are left as pictures and, through timeResult, the won or lost sign.
 */
namespace Overdrift.Game;

/// <summary>The last ten seconds against the clock, and how it ended.</summary>
public sealed class TimeCountDown : CountDownDigits
{
    UiRect? ten;

    public override void init(FirRacingViewBase view)
    {
        base.init(view);
        ten = view._timeCountDownTen?.Get<UiRect>();
        hide(view._timeCountDownNum, ten);
    }

    public void refreshCountDownNum(int countDownNum)
    {
        if (countDownNum is 0 or > 10) return;
        // A negative number gets the same picture as 10, while 0 and whatever is above 10 leave
        // the screen untouched.
        if (countDownNum is < 0 or 10) showTen(ten);
        else showDigit(_view._timeCountDownNum, countDownNum);
        hideSoon(_view._timeCountDownNum, ten);
    }

    public void timeResult(bool isWin) => show(isWin ? _view._playerVictory : _view._playreFail);
}
