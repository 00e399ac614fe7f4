namespace Overdrift.Game;

/// <summary>All tiers of the ladder with the scores that their stars ask for.</summary>
[View(ViewConstant.ViewId.LADDER_LEVEL)]
public sealed class PopLevel() : LadderPopUp(ViewEventConstant.LEVEL_COLSE)
{
    PopLevelScroll _popLevelScroll = null!;

    public override void init()
    {
        base.init();
        bind("UI/Prefab/MainScene/Ladder/Level", "Level/Close/CloseBtn");
        _popLevelScroll = new(_viewObj.Need("Level/ScrollView")!);
        hint("Level/Down", _popLevelScroll._scrollViewBase._vertical);
    }
}
