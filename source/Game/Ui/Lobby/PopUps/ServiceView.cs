/*
 * Shows the help pop-up and adapts it to the shop's channel id and to the button that led here.
 * Opened by ServiceButton it gets its own title and two texts from the common table, and onUpdate
 * keeps the scrolled content fitted to them; opened otherwise it keeps the prefab's texts.
 */
namespace Overdrift.Game;

/// <summary>Help, in two columns; some shops add a button that leads to them.</summary>
[View(ViewConstant.ViewId.SERVICE), OpensWith(ButtonKey, ServiceButton)]
public sealed class ServiceView : PopUpBaseView
{
    /// <summary>Which button led here: only this one fills the screen.</summary>
    public const string ButtonKey = "btnId";
    public const byte ServiceButton = 1;

    const string WithMore = "1001", OtherHelp = "1026", WithAccounts = "1032";

    byte _btnId;
    Node _moreBtnBg = null!;
    Button _moreBtn = null!;
    Text _title = null!, _content = null!, _content2 = null!;
    UiRect _contentParent = null!;

    static string text(short id) => PadSign.Read(DaoManager.Instance._commonDao._commonDic[id]);

    public override void init()
    {
        _btnId = _bundleData!.GetByte(ButtonKey);
        bindTarget("UI/Prefab/MainScene/Main/ServiceView");
        listen("Content/CloseBtnBg/CloseBtn", onClickCloseBtn);
        listen("Content/MoreBtnGg/Btn", onClickMoreBtn);
        (_moreBtnBg, _moreBtn) = (_viewObj.Need("Content/MoreBtnGg")!, find<Button>("Content/MoreBtnGg/Btn"));
        (_title, _contentParent) = (find<Text>("Content/TitleBg/Title"), find<UiRect>("Content/AboutContent/ScrollView/Content"));
        (_content, _content2) = (find<Text>("Content/AboutContent/ScrollView/Content/Text1"), find<Text>("Content/AboutContent/ScrollView/Content/Text2"));

        string channel = PlatformManager.Instance._deviceInfo.getChannelId();
        // Channels 1001 and 1032 get the button. Only 1032 changes its label; a press calls
        // moreGame() for both.
        _moreBtnBg.Active = channel is WithMore or WithAccounts;
        if (channel == WithAccounts) _moreBtn.Node.Need("Text")!.Get<Text>()!.text = "切换账号";
        if (_btnId != ServiceButton) return;
        _title.text = "客服";
        // The columns are chosen apart from each other: 1001 changes only the first text, 1026
        // only the second, and other channels get both standard ones.
        TextSelfAdaptionSizeByContent(
            text(channel == WithMore ? CommonDao.MAIN_SET_DROP_DOWN_SERVICE_EGAME : CommonDao.MAIN_SET_DROP_DOWN_SERVICE),
            text(channel == OtherHelp ? CommonDao.MAIN_SET_DROP_DOWN_SERVICE_JINLI : CommonDao.MAIN_SET_DROP_DOWN_SERVICE2));
    }

    void TextSelfAdaptionSizeByContent(string first, string second)
    {
        (_content.text, _content2.text) = (first, second);
        // Fits the content at once, so that the new texts don't wait for the next update.
        onUpdate();
    }

    public override void onUpdate()
    {
        base.onUpdate();
        if (_viewObj.IsAlive() && _btnId == ServiceButton) UIHelper.fitContent(_contentParent, _content, _content2);
    }

    void onClickMoreBtn() => PlatformManager.Instance._sdkBridge.moreGame();

    void onClickCloseBtn()
    {
        _content.text = "";
        close();
        ModelsBehind.Show();
    }
}
