namespace Overdrift.Game;

/// <summary>What happens when one of the engine's scenes is entered and left.</summary>
public class BaseScene
{
    public SceneType _type { get; set; }

    public virtual void onEnter() { }

    /// <summary>Closes every screen, and the question that was asked above them.</summary>
    public virtual void onExit()
    {
        CommonViewManager.Instance._popBoxView?.close();
        ViewManager.Instance._firstViewManager.closeView();
        ViewManager.Instance._popUpViewManager.closeAll();
    }
}

public sealed class LoadingScene : BaseScene;

public sealed class LoginScene : BaseScene
{
    public override void onEnter()
    {
        _type = SceneType.LOGINSCENE;
        ViewManager.Instance.getView(ViewConstant.ViewId.CG);
    }

    public override void onExit()
    {
        base.onExit();
        ViewManager.Instance._viewId = ViewConstant.ViewId.MAIN;
    }
}
