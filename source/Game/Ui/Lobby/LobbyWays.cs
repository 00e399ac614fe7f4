using static Overdrift.Game.ViewConstant;

namespace Overdrift.Game;

/// <summary>The ways from the lobby to its other screens.</summary>
static class LobbyWays
{
    /// <summary>Seconds in which bar and lobby slide out, before the next screen opens.</summary>
    const float SlideOut = 0.2f;

    /// <summary>To a screen that takes the lobby's place.</summary>
    public static void leaveFor(ViewId id, params ReadOnlySpan<(string Key, object? Value)> values)
    {
        if (!isThere(id)) return;
        EventCenter.Instance.send(ViewId.RESOURCE_BAR, ViewEventConstant.RES_BAR_OUT);
        EventCenter.Instance.send(ViewId.MAIN, ViewEventConstant.MAIN_VIEW_OUT);
        ViewManager.Instance.getView(id, [(ViewManager.DELAY_TIME, SlideOut), .. values]);
    }

    /// <summary>To a pop-up above it.</summary>
    public static void open(ViewId id, params ReadOnlySpan<(string Key, object? Value)> values)
    {
        if (isThere(id)) ViewManager.Instance.getView(id, values);
    }

    static bool isThere(ViewId id)
    {
        bool isThere = ViewClasses.Ids.Contains(id);
        if (!isThere) CommonViewManager.Instance.showTip("这里还在施工，很快开放");
        return isThere;
    }
}
