/*
 * Connects the lobby's developer buttons to sharing, payment, logout, the head picture and the
 * test view, and ends by setting up the local network panel. MainView.init calls initTools once
 * the prefab is bound, since all nodes are looked up below _viewObj. DebugConfig.ShowsTools
 * decides only whether the entry buttons show; the listeners are attached either way.
 */
namespace Overdrift.Game;

/// <summary>What developers try from the lobby; players never see it.</summary>
public sealed partial class MainView
{
    /// <summary>
    /// MostBytes is 2 × 1,048,576 = 2,097,152 bytes and caps the picture's download; MostSide is
    /// handed to the decoder.
    /// </summary>
    const int FirstProduct = 1, ToFriend = 0, ToAll = 1, MostBytes = 2 << 20, MostSide = 1024;

    void initTools()
    {
        _viewObj.Need("SDKTestBtn")!.Active = DebugConfig.ShowsTools;
        // The button also needs a view registered under TEST, because its click opens that id.
        _viewObj.Need("NetTestBtn")!.Active = DebugConfig.ShowsTools && ViewClasses.Ids.Contains(ViewConstant.ViewId.TEST);
        var platform = rules._payOffBiz;
        listen("SDKTestBtn", sdkTest);
        listen("SDK/Shared1", () => platform.showShare(ToFriend, "1|蛇饼"));
        listen("SDK/Shared2", () => platform.showShare(ToAll, "1|筷胸子低"));
        listen("SDK/Logout", rules._accountBiz.logout);
        listen("SDK/SharedPicpengyouquan", () => platform.sharePic(ToAll));
        listen("SDK/Sharedpichaoyou", () => platform.sharePic(ToFriend));
        listen("SDK/alipay", () => platform.aliPay(FirstProduct));
        listen("SDK/wechatpay", () => platform.wechatPay(FirstProduct));
        listen("SDK/heedIcon", GetHeadIcon);
        listen("NetTestBtn", () => ViewManager.Instance.getView(ViewConstant.ViewId.TEST));
        initLan();
    }

    void sdkTest() => toggle("SDK");

    void toggle(string panel) => _viewObj.Need(panel)!.Active = !_viewObj.Need(panel)!.Active;

    void GetHeadIcon()
    {
        string url = EntityManager.Instance._userEntity.headURL;
        // Without an address there is nothing to load, and the icon stays as it is.
        if (url.Length == 0) return;
        Log.Info("玩家头像是：" + url);
        startCoroutine(SetSprite(find<Image>("SDK/Icon"), url));
    }

    static IEnumerator<object?> SetSprite(Image image, string url)
    {
        var request = WebRequest.Get(url, MostBytes);
        yield return Wait.Until(() => request.Done);
        // The download spans frames, so the image may have been destroyed meanwhile; the sprite is
        // set only if it still lives.
        if (request.Error.Length > 0) Log.Error(request.Error);
        else if (image.IsAlive()) image.Override = Sprite.Whole(url, Texture.Decode(request.Bytes, MostSide));
    }
}
