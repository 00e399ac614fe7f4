namespace Overdrift.Game;

/// <summary>The seconds that are left once the first car has finished, and whether the player did.</summary>
public sealed class ItemCountDown : CountDownDigits
{
    UiRect? ten;

    public override void init(FirRacingViewBase view)
    {
        base.init(view);
        ten = view._itemCountDownTen?.Get<UiRect>();
        hide(view._itemCountDownNum, ten, view._victory, view._complete, view._unCompelet);
    }

    /// <summary>0 shows the ten once more: time is up.</summary>
    public void refreshCountDownNum(int countDownNum)
    {
        if (countDownNum > 10) return;
        if (countDownNum is < 1 or 10) showTen(ten);
        else showDigit(_view._itemCountDownNum, countDownNum);
        hideSoon(_view._itemCountDownNum, ten);
    }

    /// <param name="result">1 finished, 0 not.</param>
    public void itemResult(int result)
    {
        if (result is 0 or 1) show(result == 1 ? _view._complete : _view._unCompelet);
    }
}
