namespace Overdrift.Game;

/// <summary>Five seconds before the last car is out, and who it was.</summary>
public sealed class KnockOutCountDown : CountDownDigits
{
    public override void init(FirRacingViewBase view)
    {
        base.init(view);
        hide(view._knockOutCountDownNum, view._knockOutCountDownImg, view._knockOutRank, view._youOut, view._playerVictory);
    }

    public void refreshCountDownNum(int countDownNum)
    {
        if (countDownNum is <= 0 or > 9) return;
        showDigit(_view._knockOutCountDownNum, countDownNum);
        _view._knockOutCountDownNum?.SetNativeSize();
        hideSoon(_view._knockOutCountDownNum);
    }

    /// <param name="knockOutrankNum">The place that has just been lost; −1: it was the player's.</param>
    public void refreshKnockOutRank(int knockOutrankNum)
    {
        if (knockOutrankNum == -1) show(_view._youOut);
        else
        {
            if (_view._knockOutRank != null) _view._knockOutRank.text = $"{knockOutrankNum}";
            show(_view._knockOutCountDownImg);
            show(_view._knockOutRank);
        }
        hideSoon(_view._knockOutCountDownImg, _view._knockOutRank, _view._youOut);
    }

    /// <summary>Only the player is left.</summary>
    public void showVictory(bool isshow) => show(_view._playerVictory);
}
