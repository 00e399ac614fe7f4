namespace Overdrift.Game;

/// <summary>Tells the player when nothing is saved, in one sentence each time it begins, and keeps trying.</summary>
sealed class SaveWatch : LoopBaseObject
{
    const string InUse = "游戏已经在另一个窗口里打开了。请回到那个窗口继续，这里什么都不会保存。",
        Unreadable = "存档打不开：它可能正被别的程序占用，或者没有读取权限。存档没有被改动，请处理后再打开游戏。",
        Unwritable = "进度存不下来：磁盘满了，或者存档文件夹不可写。游戏会继续尝试。";

    const float TipTime = 8;
    const double Pause = 10;

    SaveTrouble told;
    double next;

    public override void onUpdate()
    {
        base.onUpdate();
        var trouble = Preferences.Trouble;
        if (trouble != told) tell(told = trouble);
        if (trouble != SaveTrouble.Unwritable || Clock.RealNow < next) return;
        next = Clock.RealNow + Pause;
        Preferences.SaveAgain();
    }

    static void tell(SaveTrouble trouble)
    {
        if (trouble == SaveTrouble.Unwritable) CommonViewManager.Instance.showTip(Unwritable, false, TipTime);
        else if (trouble != SaveTrouble.None) leave(trouble == SaveTrouble.InUse ? InUse : Unreadable);
    }

    /// <summary>A session that cannot be kept is not begun.</summary>
    static void leave(string why)
    {
        var dialog = PopBoxView.create(why, PopBoxView.DialogType.SURE);
        dialog.setButtonTexts("退出", "");
        dialog.setSureButtonCallback(_ => Loop.AskToQuit());
        CommonViewManager.Instance.setPopViewIsShow(true);
    }
}
