namespace Overdrift.Game;

public abstract class BaseViewManager
{
    public virtual void init() { }

    protected static void setUp(BaseView view, ViewConstant.ViewId id, Bundle? bundle)
    {
        view._bundleData = bundle;
        view.setViewId(id);
        view.init();
        view.intEvent();
        view.finish();
    }
}

/// <summary>Holds the one full-screen view.</summary>
public sealed class FirstViewManager : BaseViewManager
{
    /// <summary>Stays after it was closed, until the next one opens.</summary>
    public BaseView? _curView { get; private set; }

    /// <summary>Null, and nothing changed, for an id without a class.</summary>
    public BaseView? creatView(ViewConstant.ViewId id, Bundle? bundle)
    {
        if (!ViewClasses.Ids.Contains(id))
        {
            Log.Warning($"No screen has the id {id}");
            return null;
        }
        closeView();
        if (id == ViewConstant.ViewId.GARAGE && bundle == null)
            bundle = Bundle.Of((EventDataKey.VIEW_NAME, EventDataKey.FROM_LOBBY));
        _curView = ViewClasses.Create(id)!;
        setUp(_curView, id, bundle);
        return _curView;
    }

    public void closeView() => _curView?.close();
}
