namespace Overdrift.Game;

/// <summary>What each item does, to read while a race with items is loaded.</summary>
[View(ViewConstant.ViewId.MATCH, Stays = true)]
public sealed class PropertyLoadingView : FirstBaseView
{
    public override void init()
    {
        bindTarget("UIPrefab/RaceScene/PropertyLoading");
        find<InlieText>("Items/Text").text = DaoManager.Instance._commonDao._commonDic[CommonDao.ITEM_EXPLAIN];
    }
}
