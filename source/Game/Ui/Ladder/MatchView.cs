namespace Overdrift.Game;

/// <summary>A screen of its own for the wait until opponents are found.</summary>
public sealed class MatchView : FirstBaseView
{
    public override void init()
    {
        setViewId(ViewConstant.ViewId.MATCH);
        bindTarget("UI/Prefab/MainScene/Views/MatchView");
    }
}
