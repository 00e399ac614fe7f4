namespace Overdrift.Game;

/// <summary>Warns in the last three seconds before a car that drives the wrong way is put back.</summary>
public sealed class TipOfReverse : CountDownDigits
{
    protected override bool IsFree => true;

    public override void init(FirRacingViewBase view)
    {
        base.init(view);
        hide(view._tipOfReverseInfor, view._tipOfReverseNum);
    }

    /// <param name="numOfReverse">Seconds left; −1 when the car has turned round.</param>
    public void isShowTipOfReverse(int numOfReverse)
    {
        bool shown = numOfReverse is >= 1 and <= 3;
        _view._tipOfReverseInfor.Node.Active = _view._isWrongWay = shown;
        if (!shown)
        {
            hide(_view._tipOfReverseNum);
            return;
        }
        hide(_view._timeCountDownNum, _view._itemCountDownNum, _view._knockOutCountDownNum);
        showDigit(_view._tipOfReverseNum, numOfReverse);
        hideSoon(_view._tipOfReverseNum);
    }
}
