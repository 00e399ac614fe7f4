namespace Overdrift.Game;

/// <summary>A screen of its own for the wait until opponents are found. Whoever wants it makes it: its id opens <see cref="PropertyLoadingView"/>.</summary>
public sealed class MatchView : FirstBaseView
{
    public override void init()
    {
        setViewId(ViewConstant.ViewId.MATCH);
        bindTarget("UI/Prefab/MainScene/Views/MatchView");
    }
}
