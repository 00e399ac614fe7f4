namespace Overdrift.Game;

/// <summary>After a lost race: a better driver makes the car faster. It leads to the drivers.</summary>
[View(ViewConstant.ViewId.GOTO_ROLE)]
public sealed class GotoRoleView : PopUpBaseView
{
    public override void init()
    {
        bindTarget("UI/Prefab/Pay/GotoRoleView");
        listen("Bg/CloseBtn", closeView);
        listen("Bg/PayInfo/GoBtn/Button", gotoRoleView);
    }

    void closeView() => close();

    /// <summary>The lobby opens them as soon as it stands.</summary>
    void gotoRoleView()
    {
        close();
        SceneManager.GetInstance().LoadScene(SceneType.MAINSCENE, false);
        NotificationCenter.getInstance().postMessage(ViewEventConstant.MAIN_VIEW_TO_PERSONVIEW, MainScene.ToRoles);
    }
}
