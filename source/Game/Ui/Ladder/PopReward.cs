namespace Overdrift.Game;

/// <summary>What the season pays. The text of the last answer is there at once; the lobby asks for a new one.</summary>
[View(ViewConstant.ViewId.LADDER_AWARD)]
public sealed class PopReward() : LadderPopUp(ViewEventConstant.AWARD_COLSE)
{
    const string Content = "Reward/text/ScrollView/Content";

    InlieText _content = null!;
    UiRect _contentParent = null!;

    public override void init()
    {
        base.init();
        bind("UI/Prefab/MainScene/Ladder/Reward", "Reward/Close/CloseBtn");
        (_contentParent, _content) = (find<UiRect>(Content), find<InlieText>(Content + "/Text"));
        hint("Reward/Down", find<Scrollbar>("Reward/text/Text"));
        showInfo();
    }

    void showInfo() => _content.text = EntityManager.Instance._ladderEntity._seasonAwardInfo ?? "";

    public override void onUpdate()
    {
        if (_viewObj.IsAlive()) UIHelper.fitContent(_contentParent, _content);
        base.onUpdate();
    }

    public override void onReceive(ViewEvent e)
    {
        if (e._eventType == ViewEventConstant.AWARD_REFRESH) showInfo();
        base.onReceive(e);
    }
}
