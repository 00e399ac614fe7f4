/*
 * Counts down to the loss of the last car and then tells which place went and who held it.
 * refreshCountDownNum shows a digit and switches the warning on, and update keeps the warning's
 * words and colour in step with the player's rank. refreshKnockOutRank and showVictory take the
 * warning away before they show their own signs.
 */
using System.Numerics;

namespace Overdrift.Game;

/// <summary>Five seconds before the last car is out, and who it was. It says what is counted, and warns whoever is last.</summary>
public sealed class KnockOutCountDown : CountDownDigits
{
    static readonly Vector4 red = Colors.Hex(0xFF5A48);

    /// <summary>Seconds for which it says who has gone.</summary>
    const float Named = 2;

    Text? danger;
    Node? gone;

    public override void init(FirRacingViewBase view)
    {
        base.init(view);
        danger = view._knockOut?.Need("KnockOut/Danger")?.Get<Text>();
        gone = view._knockOut?.Need("KnockOut/Gone");
        hide(view._knockOutCountDownNum, view._knockOutCountDownImg, view._knockOutRank, view._youOut, view._playerVictory, danger);
    }

    public override void update(float dt)
    {
        // The warning's own node tells whether a countdown is on: while it is off, there is
        // nothing to update.
        if (danger is not { Node.Active: true }) return;
        bool isLast = _view._rank == _view._totalRank;
        danger.text = isLast ? "你在末位，快超车！" : "末位将被淘汰";
        danger.Color = isLast ? red : Vector4.One;
        if (_view._knockOutCountDownNum is { } digit) digit.Color = danger.Color;
        if (!IsFree) hide(danger);
    }

    public void refreshCountDownNum(int countDownNum)
    {
        // Other numbers are ignored and leave the warning and the last digit alone.
        if (countDownNum is <= 0 or > 9) return;
        showDigit(_view._knockOutCountDownNum, countDownNum);
        _view._knockOutCountDownNum?.SetNativeSize();
        hideSoon(_view._knockOutCountDownNum);
        // The name from the last knockout may still be there, and goes as soon as the next count
        // begins.
        gone?.Active = false;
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
            // Place 4 is entry 3 of the list. A place beyond the list's end names nobody, but its
            // number is still shown.
            if (knockOutrankNum <= _view._carInfoList.Count) sayWho(_view._carInfoList[knockOutrankNum - 1]);
        }
        hideSoon(_view._knockOutCountDownImg, _view._knockOutRank, _view._youOut);
    }

    void sayWho(CarInfo driver)
    {
        if (!gone.IsAlive()) return;
        gone.Need("Name")!.Get<Text>()!.text = Text.Plain(driver._nickName);
        gone.Need("Face/Mask/Head")!.Get<Image>()!.Sprite = DriverFace.Of(driver);
        gone.Active = true;
        // The view may be gone before the two seconds are over, so the node is checked again when
        // the call comes.
        XTool.DelayCall(Named, () => { if (gone.Alive) gone.Active = false; });
    }

    /// <summary>Only the player is left.</summary>
    public void showVictory(bool isshow)
    {
        hide(danger);
        show(_view._playerVictory);
    }
}
