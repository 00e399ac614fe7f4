using static Overdrift.Game.ViewConstant;

namespace Overdrift.Game;

/// <summary>
/// A picture, a tip and a percentage while the game loads, one step at a time; then it hands over to the lobby. After a
/// lost connection it waits for the player to be back instead.
/// </summary>
[View(ViewId.LOGIN, Stays = true)]
public sealed class LoginView : PopUpBaseView
{
    /// <summary>Opened with this, it takes all steps in one frame.</summary>
    public const string AT_ONCE = "atOnce";

    const float FirstInterval = 0.2f, TableInterval = 0.1f, FastTableInterval = 0.02f, LastInterval = 0.01f;
    const int Connecting = 4;

    RawImage _lodingBg = null!;
    Text _perc = null!;
    Image bar = null!;
    bool _isLoadFinsh, _beginPhoto, _endPhoto, _isDisconnectNet, isAtOnce;
    float _emptyLoopTime, _maxEmptyLoopTime = FirstInterval;
    int _step = LoadingSteps.First;
    Node _bottomInfo = null!;

    static LifeCycleManager life => LifeCycleManager.Instance;
    static bool isAuth => EntityManager.Instance._userEntity?._isAuth == true;

    public override void init()
    {
        base.init();
        bindTarget("UI/Prefab/LoginScene/Login");
        _bottomInfo = _viewObj.Need("BottomBg")!;
        (_perc, bar) = (find<Text>("BottomBg/Perc"), find<Image>("BottomBg/Bar"));
        isAtOnce = _bundleData?.ContainsKey(AT_ONCE) == true;
        showPicture();
        showTip();
        updateView();
        if (life._isDisconnectNet) waitForPlayer();
    }

    void showPicture()
    {
        _lodingBg = find<RawImage>("Bg");
        _lodingBg.Texture = LoadingPictures.Any();
        // It covers a wide screen already; smaller it would leave the sides bare.
        float ratio = MathF.Max(1, QualityManager.Instance.getScreenRatio());
        _lodingBg.Node.LocalScale = new(ratio, ratio, 1);
    }

    void showTip()
    {
        var tips = DaoManager.Instance._commonDao._tipList;
        find<Text>("BottomBg/Text").text = tips.Count == 0 ? "" : tips[RandomUtil.getRandomInteger(0, tips.Count)]._tip;
    }

    /// <summary>The connection was lost: everything is loaded already.</summary>
    void waitForPlayer()
    {
        ViewManager.Instance.getView(ViewId.AUTH_VIEW);
        _bottomInfo.Active = false;
        (_step, _endPhoto, _isDisconnectNet) = (LoadingSteps.Last, true, true);
        AudioManager.Instance.stopBG();
    }

    public override void onUpdate()
    {
        base.onUpdate();
        if (life._isDisconnectNet) return;
        loadLoop();
        // Photos that take too long count as done.
        if (!_beginPhoto || !isAtOnce && CarImagePool.Instance.getTaskPhotoCount() > 0) return;
        _endPhoto = true;
        if (_isLoadFinsh && isAuth) handOver();
    }

    void loadLoop()
    {
        while (!_isLoadFinsh && (isAtOnce || _emptyLoopTime >= _maxEmptyLoopTime))
        {
            loadRes();
            _emptyLoopTime = 0;
            updateView();
        }
        _emptyLoopTime += Clock.Delta;
    }

    void updateView() => (_perc.text, bar.Fill) = ($"{_step}%", _step / 100f);

    void loadRes()
    {
        int step = _step;
        if (_isLoadFinsh || step is < LoadingSteps.First or > LoadingSteps.Last) return;
        // What cannot be loaded is missed where it is needed; the player is not kept waiting for it here.
        Loop.Guard($"loading step {step}", () => LoadingSteps.Run(step));
        _step = Math.Min(step + 1, LoadingSteps.Last);
        switch (step)
        {
            case Connecting: _maxEmptyLoopTime = TableInterval; break;
            case >= LoadingSteps.FirstTable and <= LoadingSteps.LastTable:
                _maxEmptyLoopTime = QualityManager.Instance._cpuLevel == QualityLevel.HIGH ? FastTableInterval : TableInterval;
                break;
            case LoadingSteps.Photos: _beginPhoto = true; break;
            case LoadingSteps.Login:
                _maxEmptyLoopTime = LastInterval;
                if (isAuth) break;
                _bottomInfo.Active = false;
                ViewManager.Instance.getView(ViewId.CHECK_VERSION);
                break;
            case LoadingSteps.Last:
                _isLoadFinsh = true;
                if (_endPhoto && isAuth) handOver();
                break;
        }
    }

    void handOver()
    {
        _beginPhoto = false;
        changeScene();
    }

    /// <summary>The lobby is the player's.</summary>
    public void changeScene()
    {
        close();
        var views = ViewManager.Instance;
        if (_isDisconnectNet)
        {
            (LogicSceneManager.Instance._curScene as MainScene)?._mainSceneManager = MainSceneManager.Create();
            foreach (var view in (ReadOnlySpan<ViewId>)[ViewId.MAIN, ViewId.RESOURCE_BAR, ViewId.MARQUEE]) views.getView(view);
            // Not where the last race led to: a room that is kept for the player opens from here.
            views._viewId = ViewId.MAIN;
            // A race may have been driven to its end meanwhile.
            BusinessManager.Instance._achievementBiz.checkAll();
            GiftCars.Send();
        }
        else
        {
            PlatformManager.Instance.screenAdapter();
            views._firstViewManager._curView?.show();
            (views._firstViewManager._curView as MainView)?.firstEnterMainView();
            views._popUpViewManager.getViewById(ViewId.RESOURCE_BAR)?.show();
            views._popUpViewManager.getViewById(ViewId.MARQUEE)?.show();
        }
        (LogicSceneManager.Instance._curScene as MainScene)?.enterMainSceneCallback();
        LobbyBar.Refresh();
        LobbyBar.Tell(ViewEventConstant.RES_BAR_GET_HEAD);
        startCoroutine(resourceBarMoveIn());
    }

    static IEnumerator<object?> resourceBarMoveIn() => LobbyBar.MoveInWithLobby();
}
