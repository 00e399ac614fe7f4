/*
 * Fills a pop-up with the title and the app's version, and keeps the scroll area fitted to the
 * text. init sets the text once; onUpdate repeats the fit each frame. Closing also brings back the
 * models of the screens behind.
 */
namespace Overdrift.Game;

/// <summary>Which game this is, and which version.</summary>
[View(ViewConstant.ViewId.ABOUT)]
public sealed class AboutView : PopUpBaseView
{
    Text _title = null!, _content = null!;
    UiRect _contentParent = null!;

    public override void init()
    {
        bindTarget("UI/Prefab/MainScene/Main/AboutAndServiceView");
        listen("Content/CloseBtnBg/CloseBtn", onClickCloseBtn);
        (_title, _content) = (find<Text>("Content/TitleBg/Title"), find<Text>("Content/AboutContent/ScrollView/Content/Text"));
        _contentParent = find<UiRect>("Content/AboutContent/ScrollView/Content");
        _title.text = "关于";
        // The table's text is a format string whose {0} takes the version name.
        TextSelfAdaptionSizeByContent(string.Format(DaoManager.Instance._commonDao._commonDic[CommonDao.MAIN_SET_DROP_DOWN_ABOUT], PlatformManager.Instance._deviceInfo.getAppVersionName()));
    }

    void TextSelfAdaptionSizeByContent(string text)
    {
        _content.text = text;
        // Fits at once instead of waiting for the next frame's update.
        onUpdate();
    }

    public override void onUpdate()
    {
        base.onUpdate();
        if (_viewObj.IsAlive()) UIHelper.fitContent(_contentParent, _content);
    }

    void onClickCloseBtn()
    {
        _content.text = "";
        close();
        // Sends the show events that undo ModelsBehind.Hide.
        ModelsBehind.Show();
    }
}
