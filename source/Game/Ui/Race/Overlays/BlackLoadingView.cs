namespace Overdrift.Game;

/// <summary>A picture and a tip while most races are loaded.</summary>
[View(ViewConstant.ViewId.BLACK_LOADING, Stays = true)]
public sealed class BlackLoadingView : RaceLoadingScreen
{
    const int Pictures = 2;

    public override void init()
    {
        bindTarget("UI/Prefab/RaceScene/Loading/RaceLoadingView");
        loadingImg();
        showTip("BottomBg/Text");
    }

    void loadingImg()
    {
        string name = $"UI/Texture/RaceScene/Loading/dezaZa_loading_{RandomUtil.getRandomInteger(1, Pictures + 1)}";
        if (PrefabPool.Instance.getPrefab<Texture>(name) is { } picture) find<RawImage>("Bg").Texture = picture;
    }
}
