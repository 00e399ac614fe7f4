namespace Overdrift.Game;

/// <summary>Covers the race while it is loaded, and goes when the count-down shows its first number.</summary>
[View(ViewConstant.ViewId.BLACK_LOADING)]
public sealed class BlackLoadingView : PopUpBaseView
{
    const int Pictures = 2, Revealed = 3;

    RawImage _lodingBg = null!;

    public override void init()
    {
        bindTarget("UI/Prefab/RaceScene/Loading/RaceLoadingView");
        _lodingBg = _viewObj.Need("Bg")!.Get<RawImage>()!;
        loadingImg();
        bottomTip();
        NotificationCenter.getInstance().regNotify(Event.COUNT_DOWN, func_notify);
    }

    void loadingImg()
    {
        string name = $"UI/Texture/RaceScene/Loading/dezaZa_loading_{RandomUtil.getRandomInteger(1, Pictures + 1)}";
        _lodingBg.Texture = PrefabPool.Instance.getPrefab<Texture>(name) ?? _lodingBg.Texture;
    }

    void bottomTip()
    {
        var tips = DaoManager.Instance._commonDao._tipList;
        if (tips.Count > 0) _viewObj.Need("BottomBg/Text")!.Get<Text>()!.text = tips[RandomUtil.getRandomInteger(0, tips.Count)]._tip;
    }

    bool func_notify(int id, object? payload)
    {
        if (payload is Revealed) close();
        return false;
    }

    public override void unregEvent()
    {
        base.unregEvent();
        NotificationCenter.getInstance().unregNotify(Event.COUNT_DOWN, func_notify);
    }
}
