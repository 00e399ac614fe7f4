namespace Overdrift.Game;

/// <summary>Holds the open pop-ups in the order of their opening.</summary>
public sealed class PopUpViewManager : BaseViewManager
{
    public List<PopUpBaseView> _popUp2DViewList { get; private set; } = [];

    public override void init() => _popUp2DViewList = [];

    /// <summary>Null, and nothing changed, for an id without a class.</summary>
    public BaseView? creatView(ViewConstant.ViewId id, Bundle? bundle)
    {
        if (ViewClasses.Create(id) is not PopUpBaseView view)
        {
            Log.Warning($"No pop-up has the id {id}");
            return null;
        }
        addPopView(view);
        setUp(view, id, bundle);
        return view;
    }

    public void addPopView(PopUpBaseView? view)
    {
        if (view != null) _popUp2DViewList.Add(view);
    }

    public void removeView(PopUpBaseView view) => _popUp2DViewList.Remove(view);

    /// <summary>The earliest opened, when there are several.</summary>
    public PopUpBaseView? getViewById(ViewConstant.ViewId id) => _popUp2DViewList.Find(view => view._viewID == id);

    /// <summary>Draws it above the others of its layer.</summary>
    public void topRenderOrder(PopUpBaseView view)
    {
        if (_popUp2DViewList.Contains(view)) view._viewObj.MoveToFront();
    }

    /// <summary>The newest first.</summary>
    public void closeAll()
    {
        for (int i = _popUp2DViewList.Count - 1; i >= 0; i--)
            if (i < _popUp2DViewList.Count) _popUp2DViewList[i].close();
        _popUp2DViewList.Clear();
    }
}
