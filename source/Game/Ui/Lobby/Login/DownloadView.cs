/*
 * Shows a pop-up whose button opens the download address handed over when the view was opened.
 */
namespace Overdrift.Game;

/// <summary>A newer version is there: leads to where it can be had.</summary>
[View(ViewConstant.ViewId.DOWNLOAD_VIEW, Stays = true)]
public sealed class DownloadView : PopUpBaseView
{
    string url = "";

    public override void init()
    {
        base.init();
        initData();
        initView();
    }

    /// <summary>
    /// Without a bundle or its key the address stays empty, and onclick then does nothing.
    /// </summary>
    public void initData() => url = _bundleData?.ContainsKey(EventDataKey.DOWNLOAD_URL) == true ? _bundleData.GetString(EventDataKey.DOWNLOAD_URL, "") : "";

    public void initView()
    {
        bindTarget("UI/Prefab/LoginScene/DownloadView");
        listen("Button", onclick);
    }

    public void onclick()
    {
        if (url != "") Browser.Open(url);
    }
}
