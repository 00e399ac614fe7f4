/*
 * Starts the game, puts a car at the roadside behind its screens and adds a column of buttons for
 * tips, waiting signs and dialogs. Furnish finishes the start-up steps first, then wires each
 * button to the shared views.
 */
namespace Overdrift.Gallery;

/// <summary>The started game with a car on show, and buttons that call tips, waiting signs and dialogs.</summary>
sealed class OverlaysScene : GalleryScene
{
    /// <summary>
    /// Rises only when the dialog is confirmed, so the first deal reads 1.
    /// </summary>
    int asked;

    public override string Topic => Widgets;

    public override void Build() => Launcher.Start(Furnish);

    void Furnish()
    {
        Board.Roadside().Find("Eye")!.Get<Camera>()!.Depth = -1;
        NotificationCenter.getInstance().notify(Event.ADD_GROUND_GLASS, null);
        LifeCycleManager.Instance.initStep2();
        LifeCycleManager.Instance.initStep3();

        var common = CommonViewManager.Instance;
        AddButton("Tip", 100, () => common.showTip("已获得 1000 金币"));
        AddButton("Wait", 180, () => common.showWaitViewDelay(true, "正在连接…"));
        AddButton("Ask", 260, () =>
        {
            common.showPopBoxView("花 36000 金币\n把 NOXEL 开回家?");
            // Set after the dialog is shown, as the box is looked up at this point.
            common._popBoxView!.setSureButtonCallback(_ => common.showTip($"成交 {++asked}"));
        });
        AddButton("Quit", 340, PlatformManager.Instance._sdkBridge.quitApp);
        AddButton("Long", 500, () =>
        {
            common.showTip("还没有通过上一级驾照考试，先去练习场跑一圈，再回来挑战更快的对手吧");
            common.showPopBoxView("天梯赛中途离开按最后一名计算，积分会减少，奖励也拿不到。你确定要现在就离开这场比赛，回到大厅吗？");
        });
        AddButton("Save", 420, () => PlayerPrefsHelper.SaveInt("visits", PlayerPrefsHelper.GetInt("visits") + 1));
        // Read once on start, so a press of Save shows in this tip only at the next start.
        common.showTip($"第 {PlayerPrefsHelper.GetInt("visits")} 次");
    }

    static void AddButton(string name, float top, Action pressed) => GalleryButton.AddToGame(name, 900, top, 210, 64, pressed);
}
