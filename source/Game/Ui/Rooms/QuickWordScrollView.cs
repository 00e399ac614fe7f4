/*
 * Supplies the chat's ready phrases to a vertical list and makes its rows. The list takes phrases
 * and rows from the methods here; a row writes its phrase in SetInfor, and a click on it passes
 * that phrase to the chat, which sends it.
 */
namespace Overdrift.Game;

/// <summary>Phrases for those whose hands are on the wheel.</summary>
public sealed class QuickWordScrollView : IScrollView<QuickWordScrollView, QuickWordInfo, QuickLan>
{
    readonly ChatAbout _chatAbout;
    readonly ScrollViewBase<QuickWordScrollView, QuickWordInfo, QuickLan> _scrollViewBase;

    static List<QuickWordInfo> phrases => DaoManager.Instance._quickWordDao._quickWordList;

    public QuickWordScrollView(Node father, ChatAbout chat)
    {
        _chatAbout = chat;
        _scrollViewBase = new(new() { currentView = this, father = father, itemSize = new(400, 45), scrollViewSize = new(400, UiRect.Of(father).Height), direction = ScrollDirectionType.Vertical });
        // Last, because GetItem hands both fields on to the rows.
        refresh();
    }

    public void refresh() => _scrollViewBase.InitRefresh();
    /// <summary>
    /// The id is a position in the list, counted from 0; one outside it throws.
    /// </summary>
    public QuickWordInfo GetListByID(int id) => phrases[id];
    /// <summary>
    /// There is one page: whatever number is asked for, the whole list comes back.
    /// </summary>
    public List<QuickWordInfo> GetListByPage(int page) => phrases;
    public QuickLan GetItem() => new(this, _scrollViewBase, _chatAbout);
}

public sealed class QuickLan : ScrollViewItem<QuickWordScrollView, QuickWordInfo, QuickLan>
{
    readonly Text _text;

    public QuickLan(QuickWordScrollView owner, ScrollViewBase<QuickWordScrollView, QuickWordInfo, QuickLan> list, ChatAbout chat) : base(owner, list, "UI/Prefab/MainScene/Room/QuickLan")
    {
        var button = obj!.Node.Need("InfoDes/QuickLanBtn")!;
        _text = button.Need("Text")!.Get<Text>()!;
        // The text is read at the click, so a row that was given another phrase sends the one it
        // shows now.
        UIHelper.addListener(button.Get<Button>()!, () => chat.sendQuickLan(_text.text));
    }

    public override void SetInfor()
    {
        base.SetInfor();
        _text.text = currentInfor.quickWord;
    }
}
