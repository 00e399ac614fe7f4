namespace Overdrift.Game;

/// <summary>
/// What every part of the game shows without opening a screen: tips, waiting signs and the question dialog.
/// They lie above all views.
/// </summary>
public sealed class CommonViewManager : Singleton<CommonViewManager>
{
    /// <summary>Seconds after which a request that is not answered shows its message, and gives up.</summary>
    public const float delayTime = 3, maxDelayTime = 15;

    const float UsualTipTime = 3;
    /// <summary>Tips that stand at once; the oldest goes for the next.</summary>
    const int MostTips = 4;

    Node? _UIRoot, block;
    Node _loadingNode = null!, _tipViewNode = null!, _popViewNode = null!;
    Group _tipViewGroup = null!;

    WaitingView? _waitingView;
    WaitingMessageView? _waitingMsgView;
    TipBoxView? _tipBoxViewAutoHide;

    bool isShowView;
    string content = "";
    int number;
    float timer;

    /// <summary>The dialog that was opened last, closed or not.</summary>
    public PopBoxView? _popBoxView { get; private set; }
    public List<TipBoxView> _tipViewList { get; private set; } = [];

    public void init()
    {
        var root = ViewManager.Instance._UIRoot2D;
        _UIRoot = root.Need("Common")!;
        block = root.Need("Common/block")!;
        (_loadingNode, _tipViewNode, _popViewNode) = (holder("LoadingNode"), holder("TipViewNode"), holder("PopViewNode"));
        _tipViewGroup = _tipViewNode.Get<Group>()!;
        _tipViewList = [];
        isShow(true);
    }

    Node holder(string name)
    {
        var node = _UIRoot!.Need(name)!;
        var group = node.Get<Group>() ?? node.Add<Group>();
        group.Interactable = group.BlocksTouches = true;
        node.Active = false;
        return node;
    }

    public void isShow(bool show) => _UIRoot!.Active = show;
    public void setTipViewIsShow(bool show) => _tipViewNode.Active = show;
    public void setPopViewIsShow(bool show) => _popViewNode.Active = show;

    /// <summary>False: touches go through all tips.</summary>
    public void setTipViewTouch(bool touch) => _tipViewGroup.Interactable = _tipViewGroup.BlocksTouches = touch;

    internal Node Root => _UIRoot!;
    internal Node TipNode => _tipViewNode;
    internal Node LoadingNode => _loadingNode;
    internal Node PopNode => _popViewNode;

    /// <summary>A sign or a request holds back all touches.</summary>
    public bool IsWaiting => _UIRoot != null && (_loadingNode.Active || block!.Active);

    // ---- Tips

    public void showTip(string text) => showTip(text, false);
    /// <summary>A text of the table.</summary>
    public void showTip(short text) => showTip(DaoManager.Instance._commonDao._commonDic[text]);
    public void showTip(string text, bool isBlock) => showTip(text, isBlock, UsualTipTime);
    public void showTip(string text, float seconds) => showTip(text, true, seconds);

    public void showTip(string text, bool isBlock, float seconds)
    {
        setTipViewIsShow(true);
        setTipViewTouch(isBlock);
        // Who presses again and again reads one tip, not a column of them.
        if (_tipViewList.Find(tip => tip.Text == text) is { } same)
        {
            same.refreshTipContent(text, seconds);
            return;
        }
        if (_tipViewList.Count >= MostTips)
        {
            _tipViewList[0].hideView();
            setTipViewIsShow(true);
        }
        var added = new TipBoxView();
        added.refreshTipContent(text, seconds);
        _tipViewList.Add(added);
    }

    /// <summary>Replaces the last one of its kind at once.</summary>
    public void createTipViewAutoHide(string text, bool isBlock, float seconds)
    {
        _tipBoxViewAutoHide?.hideViewAuto();
        setTipViewIsShow(true);
        _tipBoxViewAutoHide = new();
        _tipBoxViewAutoHide.refreshTipContent(text, seconds);
        setTipViewTouch(isBlock);
    }

    public void closeTipView() => setTipViewIsShow(false);

    internal void tipGone(TipBoxView tip)
    {
        _tipViewList.Remove(tip);
        if (_tipBoxViewAutoHide == tip) _tipBoxViewAutoHide = null;
        if (_tipViewNode.Children.Count == 0) setTipViewIsShow(false);
    }

    // ---- Waiting

    public void showWaitView(bool show)
    {
        _waitingView ??= new();
        _loadingNode.Active = show;
        _waitingView.playAm(show);
    }

    public void showWaitView(bool show, string text)
    {
        _waitingMsgView ??= new();
        _loadingNode.Active = show;
        if (show) _waitingView?.playAm(false);
        _waitingMsgView.playAm(show);
        _waitingMsgView.showTip(show ? text : "");
    }

    public void setTipString(string text) => _waitingMsgView?.showTip(text);

    /// <summary>One request begins or ends: touches are blocked at once, the message comes only if it takes long.</summary>
    public void showWaitViewDelay(bool show, string text)
    {
        if (show)
        {
            if (++number != 1) return;
            (isShowView, content) = (true, text);
            block!.Active = true;
            return;
        }
        number = Math.Max(number - 1, 0);
        if (number == 0) hideDelay();
    }

    public void hideDelay()
    {
        (isShowView, timer, content) = (false, 0, "");
        if (block != null) block.Active = false;
        showWaitView(false, "");
    }

    /// <summary>Nobody answers any more.</summary>
    public void endWaiting()
    {
        number = 0;
        hideDelay();
    }

    public void update()
    {
        if (!isShowView) return;
        if (timer < delayTime && timer + Clock.Delta > delayTime) showWaitView(true, content);
        if (timer < maxDelayTime) timer += Clock.Delta;
        if (timer >= maxDelayTime) hideDelay();
    }

    // ---- Dialog

    /// <summary>Asks; only "yes" does something.</summary>
    public void showPopBoxView(string text, Action? sure = null)
    {
        _popBoxView = PopBoxView.create(text, PopBoxView.DialogType.SUER_OR_CANCEL);
        if (sure != null) _popBoxView.setSureButtonCallback(_ => sure());
        setPopViewIsShow(true);
    }

    public void showPayView(int orderId)
    {
        ViewManager.Instance.getView(ViewConstant.ViewId.PAY_VIEW, (EventDataKey.ORDER_ID, orderId));
    }
}
