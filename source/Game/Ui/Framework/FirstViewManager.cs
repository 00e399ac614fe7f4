namespace Overdrift.Game;

public abstract class BaseViewManager
{
    public virtual void init() { }
}

/// <summary>Holds the one full-screen view.</summary>
public sealed class FirstViewManager : BaseViewManager
{
    /// <summary>Stays after it was closed, until the next one opens.</summary>
    public BaseView? _curView { get; private set; }

    /// <summary>Null, with the old view closed, for an id without a class.</summary>
    public BaseView? creatView(ViewConstant.ViewId id, Bundle? bundle)
    {
        closeView();
        _curView = ViewClasses.Create(id);
        if (_curView == null) return null;
        if (id == ViewConstant.ViewId.GARAGE && bundle == null)
        {
            bundle = new();
            bundle.Putstring("VIEWNAME", "MAINVIEW");
        }
        var view = _curView;
        view._bundleData = bundle;
        view.setViewId(id);
        view.init();
        view.intEvent();
        view.finish();
        return view;
    }

    public void closeView() => _curView?.close();
}
