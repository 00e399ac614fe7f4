namespace Overdrift.Game;

/// <summary>Opens every screen, by its id; owns the two roots that they lie under.</summary>
public sealed class ViewManager : Singleton<ViewManager>
{
    /// <summary>A bundle with this key opens its view so many seconds later.</summary>
    public const string DELAY_TIME = "delayTime";

    const float UsualDelay = 0.5f;

    /// <summary>The view with which the lobby opens when the player comes back to it.</summary>
    public ViewConstant.ViewId _viewId { get; set; }
    public FirstViewManager _firstViewManager { get; private set; } = null!;
    public PopUpViewManager _popUpViewManager { get; private set; } = null!;

    public Node _UIRoot2D { get; private set; } = null!;
    /// <summary>Leans in perspective: the intro movie lies here.</summary>
    public Node _UIRoot3D { get; private set; } = null!;

    /// <summary>A view is waiting for its delay to pass; meanwhile nothing can be touched.</summary>
    public bool _isAni { get; private set; }

    Node? _2DMask, _fps;
    bool isInit;

    public void onStart()
    {
        if (isInit) return;
        if (loadRoot("UI/Prefab/Root/UIRoot2D") is { } root)
        {
            _UIRoot2D = root;
            (_2DMask, _fps) = (root.Need("Mask"), root.Need("FPS"));
            showFps(DebugConfig.s_isShowFps);
            CommonViewManager.Instance.init();
        }
        if (loadRoot("UI/Prefab/Root/UIRoot3D") is { } deep) _UIRoot3D = deep;
        isInit = true;
    }

    static Node? loadRoot(string path)
    {
        var root = PrefabPool.Instance.getObject(path);
        root?.Keep();
        return root;
    }

    public void init()
    {
        if (_firstViewManager == null) (_firstViewManager = new()).init();
        if (_popUpViewManager == null) (_popUpViewManager = new()).init();
    }

    public void getView() => getView(_viewId);
    public void getView(ViewConstant.ViewId id, Bundle? bundle = null) => creatView(id, bundle);
    /// <summary>Opens a screen with what it is to show; <see cref="DELAY_TIME"/> among it lets the old one leave first.</summary>
    public void getView(ViewConstant.ViewId id, params ReadOnlySpan<(string Key, object? Value)> values) => creatView(id, Bundle.Of(values));

    public void creatView(ViewConstant.ViewId id, Bundle? bundle)
    {
        if (bundle == null || !bundle.ContainsKey(DELAY_TIME))
        {
            changeView(id, bundle);
            return;
        }
        if (_2DMask != null) _2DMask.Active = true;
        CoroutineTool.startCoroutine(changeViewEnumerator(id, bundle));
    }

    public void changeView(ViewConstant.ViewId id, Bundle? bundle)
    {
        if (_2DMask != null) _2DMask.Active = false;
        if (id is >= ViewConstant.FirstFull and < ViewConstant.FirstPopUp) _firstViewManager.creatView(id, bundle);
        else if (id is >= ViewConstant.FirstPopUp and < ViewConstant.Beyond) _popUpViewManager.creatView(id, bundle);
    }

    public IEnumerator<object?> changeViewEnumerator(ViewConstant.ViewId id, Bundle bundle)
    {
        float seconds = bundle.GetFloat(DELAY_TIME);
        _isAni = true;
        yield return Wait.Seconds(seconds == 0 ? UsualDelay : seconds);
        _isAni = false;
        // The lobby that asked for it has given way to a race meanwhile.
        if (!LifeCycleManager.Instance._isRacing) changeView(id, bundle);
        else if (_2DMask != null) _2DMask.Active = false;
    }

    public bool hasView(ViewConstant.ViewId id)
        => _firstViewManager._curView?._viewID == id || _popUpViewManager.getViewById(id) != null;

    /// <summary>The screen that the player is on: the newest pop-up with a way back, or the full screen below.</summary>
    public ViewConstant.ViewId InFront
        => (_popUpViewManager._popUp2DViewList.FindLast(static view => !ViewClasses.Stays(view._viewID)) ?? _firstViewManager._curView)!._viewID;

    public void refreshAllView()
    {
        if (_firstViewManager == null || _popUpViewManager == null) return;
        _firstViewManager._curView?.refreshView();
        foreach (var view in _popUpViewManager._popUp2DViewList.ToArray()) view.refreshView();
    }

    public void showFps(bool show)
    {
        if (_fps != null) _fps.Active = show;
    }
}
