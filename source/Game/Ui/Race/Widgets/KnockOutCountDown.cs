using System.Numerics;

namespace Overdrift.Game;

/// <summary>Five seconds before the last car is out, and who it was. It says what is counted, and warns whoever is last.</summary>
public sealed class KnockOutCountDown : CountDownDigits
{
    static readonly Vector4 red = Colors.Hex(0xFF5A48);

    Text? danger;

    public override void init(FirRacingViewBase view)
    {
        base.init(view);
        danger = view._knockOut?.Need("KnockOut/Danger")?.Get<Text>();
        hide(view._knockOutCountDownNum, view._knockOutCountDownImg, view._knockOutRank, view._youOut, view._playerVictory, danger);
    }

    public override void update(float dt)
    {
        if (danger is not { Node.Active: true }) return;
        bool isLast = _view._rank == _view._totalRank;
        danger.text = isLast ? "你在末位，快超车！" : "末位将被淘汰";
        danger.Color = isLast ? red : Vector4.One;
        if (_view._knockOutCountDownNum is { } digit) digit.Color = danger.Color;
        if (!IsFree) hide(danger);
    }

    public void refreshCountDownNum(int countDownNum)
    {
        if (countDownNum is <= 0 or > 9) return;
        showDigit(_view._knockOutCountDownNum, countDownNum);
        _view._knockOutCountDownNum?.SetNativeSize();
        hideSoon(_view._knockOutCountDownNum);
        show(danger);
    }

    /// <param name="knockOutrankNum">The place that has just been lost; −1: it was the player's.</param>
    public void refreshKnockOutRank(int knockOutrankNum)
    {
        hide(danger);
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
    public void showVictory(bool isshow)
    {
        hide(danger);
        show(_view._playerVictory);
    }
}
