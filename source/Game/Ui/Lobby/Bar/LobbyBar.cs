using static Overdrift.Game.ViewConstant;

namespace Overdrift.Game;

/// <summary>How screens speak to the bar above them: it changes with them, slides with them, and shows what they spend.</summary>
static class LobbyBar
{
    public static void Tell(int eventType) => EventCenter.Instance.send(ViewId.RESOURCE_BAR, eventType);

    /// <summary>Money, rating or grade are others now.</summary>
    public static void Refresh() => Tell(ViewEventConstant.MAIN_REFRESH_RESBAR);

    /// <summary>Slides in once the new screen stands: a routine for that screen to start.</summary>
    public static IEnumerator<object?> MoveIn()
    {
        yield return null;
        Tell(ViewEventConstant.RES_BAR_IN);
    }

    /// <summary>The same with the lobby's own buttons. Whoever has gone on meanwhile isn't held up.</summary>
    public static IEnumerator<object?> MoveInWithLobby()
    {
        yield return null;
        if (ViewManager.Instance._isAni || ViewManager.Instance._firstViewManager._curView?._viewID != ViewId.MAIN) yield break;
        Tell(ViewEventConstant.RES_BAR_IN);
        EventCenter.Instance.send(ViewId.MAIN, ViewEventConstant.MAIN_VIEW_IN);
    }

    /// <summary>Bar and lobby slide out before the next screen opens.</summary>
    public static void MoveOutWithLobby()
    {
        Tell(ViewEventConstant.RES_BAR_OUT);
        EventCenter.Instance.send(ViewId.MAIN, ViewEventConstant.MAIN_VIEW_OUT);
    }
}
