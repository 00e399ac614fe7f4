namespace Overdrift.Game;

/// <summary>The seconds that are left once the first car has finished, and whether the player did.</summary>
public sealed class ItemCountDown : CountDownDigits
{
    UiRect? ten, label;

    public override void init(FirRacingViewBase view)
    {
        base.init(view);
        ten = view._itemCountDownTen?.Get<UiRect>();
        label = view._itemCountDownNumInfor?.Need("ItemCountDown/Label")?.Get<UiRect>();
        hide(view._itemCountDownNum, ten, label, view._victory, view._complete, view._unCompelet);
    }

    public override void update(float dt)
    {
        if (!IsFree || _view._toTheEnd || _view._isDecided) hide(_view._itemCountDownNum, ten, label);
    }

    /// <summary>0 shows the ten once more: time is up.</summary>
    public void refreshCountDownNum(int countDownNum)
    {
        if (countDownNum > 10) return;
        if (countDownNum is < 1 or 10) showTen(ten);
        else showDigit(_view._itemCountDownNum, countDownNum);
        if (IsFree) show(label);
        hideSoon(_view._itemCountDownNum, ten, countDownNum < 1 ? label : null);
    }

    /// <param name="result">1 finished, 0 not.</param>
    public void itemResult(int result)
    {
        if (result is 0 or 1) show(result == 1 ? _view._complete : _view._unCompelet);
    }
}
