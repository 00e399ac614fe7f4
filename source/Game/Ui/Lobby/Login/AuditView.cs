/*
 * Shows a notice whose one button closes it and then has the login view, if that is open, change
 * to the lobby; without a login view it only closes.
 */
namespace Overdrift.Game;

/// <summary>A word before the game begins; closing it leads into the lobby.</summary>
[View(ViewConstant.ViewId.AUDIT, Stays = true)]
public sealed class AuditView : PopUpBaseView
{
    Button _closeBtn = null!;

    public override void init()
    {
        base.init();
        bindTarget("UI/Prefab/Audit/AuditView");
        layout();
    }

    public void layout()
    {
        _closeBtn = find<Button>("Bg/SureBtn");
        UIHelper.addListener(_closeBtn, closeView);
    }

    public void closeView()
    {
        close();
        (ViewManager.Instance._popUpViewManager.getViewById(ViewConstant.ViewId.LOGIN) as LoginView)?.changeScene();
    }
}
