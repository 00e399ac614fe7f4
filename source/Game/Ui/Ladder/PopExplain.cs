/*
 * Shows the explanation of the items, taken from the common text table, in a scrolling box. The
 * box is fitted to the text once during init and again at each update while the view object is
 * alive.
 */
namespace Overdrift.Game;

/// <summary>What each item of the ranked races does.</summary>
[View(ViewConstant.ViewId.ITEM_EXPLAIN)]
public sealed class PopExplain() : LadderPopUp(ViewEventConstant.ITEM_EXPLAIN_COLSE)
{
    const string Content = "Content/AboutContent/ScrollView/Content";

    InlieText _content = null!;
    UiRect _contentParent = null!;

    public override void init()
    {
        base.init();
        bind("UI/Prefab/MainScene/Main/Explain", "Content/CloseBtnBg/CloseBtn");
        (_contentParent, _content) = (find<UiRect>(Content), _viewObj.Need(Content + "/Text")!.GetOrAdd<InlieText>());
        TextSelfAdaptionSizeByContent(DaoManager.Instance._commonDao._commonDic[CommonDao.ITEM_EXPLAIN]);
    }

    void TextSelfAdaptionSizeByContent(string cont)
    {
        _content.text = cont;
        _content.Refresh();
        // Fits the box at once instead of at the next update; the text must be set and refreshed
        // before that.
        onUpdate();
    }

    public override void onUpdate()
    {
        if (_viewObj.IsAlive()) UIHelper.fitContent(_contentParent, _content);
        base.onUpdate();
    }
}
