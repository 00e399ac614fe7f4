namespace Overdrift.Game;

/// <summary>
/// A screen: made by the view managers, ticked while it is open, and the receiver of the events of its id.
/// Subclasses bind their template and find their widgets in <see cref="init"/>.
/// </summary>
public abstract class BaseView : LoopBaseObject
{
    public ViewConstant.ViewId _viewID { get; set; }
    /// <summary>Top of what the template made; there once it is bound.</summary>
    public Node _viewObj { get; set; } = null!;
    /// <summary>What the view was opened with, if anything.</summary>
    public Bundle? _bundleData { get; set; }

    public void setViewId(ViewConstant.ViewId id) => _viewID = id;

    public virtual void bindTarget(string path, Node parent)
    {
        if (PrefabPool.Instance.getObject(path) is not { } made) return;
        _viewObj = made;
        UIHelper.setParent(UiRect.Of(made), layerBelow(parent));
    }

    Node layerBelow(Node parent) => _viewID switch
    {
        ViewConstant.ViewId.MARQUEE => parent.Need("Middle"),
        < ViewConstant.FirstPopUp => parent.Need("First"),
        < ViewConstant.FirstBare => parent.Need("Pop"),
        _ => parent,
    } ?? parent;

    public virtual void bindTarget(string path) => bindTarget(path, ViewManager.Instance._UIRoot2D);

    /// <summary>A widget of the template, by its path.</summary>
    protected T find<T>(string path) where T : Component => _viewObj.Need(path)!.Get<T>()!;

    /// <summary>Does something when a button of the template is clicked.</summary>
    protected void listen(string path, Action action) => UIHelper.addListener(find<Button>(path), action);

    public virtual void init() { }
    public virtual void intEvent() => regEvent();
    public virtual void finish() { }
    public virtual void onReceive(ViewEvent e) { }
    public virtual void regEvent() => EventCenter.Instance.regEvent(_viewID, onReceive);
    public virtual void unregEvent() => EventCenter.Instance.unregEvent(_viewID, onReceive);

    /// <summary>May be called again. Events of this frame still arrive.</summary>
    public virtual void close()
    {
        if (_viewObj.IsAlive())
        {
            if (_viewObj.Get<PopUp>() is { } popUp) popUp.Leave();
            else _viewObj.Destroy();
        }
        recycle();
        CoroutineTool.startCoroutine(delay());
    }

    public virtual void refreshView() { }

    public virtual void show() => _viewObj.Active = true;
    /// <summary>Still ticks and hears its events.</summary>
    public virtual void hide() => _viewObj.Active = false;

    public virtual IEnumerator<object?> delay()
    {
        yield return Wait.EndOfFrame;
        unregEvent();
    }
}

/// <summary>Fills the screen; opening the next one closes it.</summary>
public abstract class FirstBaseView : BaseView;

/// <summary>Lies above the full-screen view, among others. Its template may bring a <see cref="PopUp"/>, and has a button that <see cref="BackKey"/> knows.</summary>
public abstract class PopUpBaseView : BaseView
{
    public override void close()
    {
        remList();
        base.close();
    }

    public virtual void remList() => ViewManager.Instance._popUpViewManager.removeView(this);
}
