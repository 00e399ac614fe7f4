namespace Overdrift.Game;

/// <summary>A picture and a tip while most races are loaded.</summary>
[View(ViewConstant.ViewId.BLACK_LOADING, Stays = true)]
public sealed class BlackLoadingView : RaceLoadingScreen
{
    public override void init()
    {
        bindTarget("UI/Prefab/RaceScene/Loading/RaceLoadingView");
        loadingImg();
        showTip("BottomBg/Text");
    }

    void loadingImg()
    {
        if (LoadingPictures.Of(BusinessManager.Instance._raceBiz._mapId) is { } picture) find<RawImage>("Bg").Texture = picture;
    }
}
