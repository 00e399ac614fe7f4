/*
 * Plays the intro and then opens the login view. The film's end and a skip both arrive at
 * playFinshCallback, a skip by way of stopCG, which calls the delegate back.
 */
namespace Overdrift.Game;

/// <summary>The intro, once at every start. Whatever the player presses leads past it.</summary>
[View(ViewConstant.ViewId.CG, Stays = true)]
public sealed class CGView : PopUpBaseView
{
    public delegate void PlayerHandler();

    /// <summary>Saved once the intro was seen or skipped.</summary>
    public const string CGPlayFinsh = "CGPlayFinsh";

    ICGPlayer _cgPlayer = null!;
    bool isOver;

    public override void init()
    {
        base.init();
        bindTarget("UI/Prefab/LoginScene/CGView", ViewManager.Instance._UIRoot3D);
        _cgPlayer = _viewObj.GetBelow<CGPlayer>()!;
        // Set before the film runs, since its end is reported only through this delegate.
        _cgPlayer.setDelegate(playFinshCallback);
        _cgPlayer.playCG();
        UIHelper.addListener(_viewObj.GetBelow<Button>()!, skipCG);
    }

    public override void onUpdate()
    {
        base.onUpdate();
        if (!isOver && Input.WasAnythingPressed) skipCG();
    }

    public void skipCG()
    {
        if (!isOver) _cgPlayer.stopCG();
    }

    public void playFinshCallback()
    {
        if (isOver) return;
        // Button and key press can fall into one frame; the flag lets only the first close the
        // view and open the login.
        isOver = true;
        PlayerPrefsHelper.SaveBool(CGPlayFinsh, true);
        close();
        ViewManager.Instance.getView(ViewConstant.ViewId.LOGIN);
    }
}
