/*
 * Ties the row of stages to the text panel below it and puts a blurred picture of the garage
 * behind both. init builds the parts and starts the row, and each MoveEnd of the row refreshes the
 * panel. openBlur hides the view until openGroundGlass receives the picture; only then is the view
 * shown and the real garage hidden. toMainView closes the view and shows the garage again.
 */
namespace Overdrift.Game;

/// <summary>The career: its stages in a row over the blurred garage, and below them what the chosen one asks for.</summary>
[View(ViewConstant.ViewId.LEVEL)]
public sealed class LevelView : PopUpBaseView
{
    StageInfoView _stageInfoView = null!;
    StageScrollView _uiControl = null!;
    RawImage _groundGlass = null!;

    static StageBiz rules => BusinessManager.Instance._stageBiz;

    public override void init()
    {
        bindTarget("UI/Prefab/MainScene/Main/LevelView");
        _groundGlass = find<RawImage>("Bg/BgGroundGlass");
        _stageInfoView = new(_viewObj);
        _uiControl = new(_viewObj.Need("Bg/Mask/ScrollView")!, find<Button>("Bg/Left"), find<Button>("Bg/Right"));
        // Joined before begin, so a MoveEnd raised during it already fills the panel.
        _uiControl.MoveEnd += refreshStageInfo;
        // The row counts from 0: with stage 7 unlocked and a limit of 20 it begins at 6.
        _uiControl.begin(Math.Min(rules.getCurUnlockMaxStage(), DebugConfig.s_maxStageCount) - 1);
        LobbyBar.Tell(ViewEventConstant.RES_BAR_LEVEL);
        startCoroutine(LobbyBar.MoveIn());
        openBlur();
    }

    void refreshStageInfo(StageBtn card) => _stageInfoView.refresh(card._listId);

    // ---- The garage behind it -----------------------------------------------------------------------------------------

    /// <summary>It comes with the picture of the garage, which it must not be on itself.</summary>
    void openBlur()
    {
        hide();
        ShaderManager.Instance.openGroundGlass(openGroundGlass, GroundGlassType.GG_3D);
    }

    void openGroundGlass(Texture? picture)
    {
        if (!_viewObj.IsAlive()) return;
        (_groundGlass.Texture, _groundGlass.Enabled) = (picture, picture != null);
        show();
        XTool.DelayCallEndOfFrame(hideMainScene);
    }

    void hideMainScene()
    {
        // If the view was closed before the frame ended, toMainView has already shown the garage
        // again, and hiding it now would undo that.
        if (_viewObj.IsAlive()) MainSceneManager.Current?.hideOrShowGarage(false);
    }

    // ---- Every frame, and the way back --------------------------------------------------------------------------------

    public override void onUpdate()
    {
        base.onUpdate();
        _uiControl.upDate();
    }

    public override void onReceive(ViewEvent e)
    {
        if (e._eventType == ViewEventConstant.LEVEL_CLOSE) toMainView();
        else if (e._eventType == ViewEventConstant.REFRESH_LEVEL) _stageInfoView.refreshLaguageText();
    }

    void toMainView()
    {
        close();
        ViewManager.Instance.getView(ViewConstant.ViewId.MAIN);
        MainSceneManager.Current?.hideOrShowGarage(true);
        EventCenter.Instance.send(ViewConstant.ViewId.MAIN, ViewEventConstant.MAIN_VIEW_SHOW);
        LobbyBar.Tell(ViewEventConstant.RES_BAR_MAIN);
    }
}
