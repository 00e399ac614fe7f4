/*
 * Shows the ladder's rules, one text from the common table, in a scrolling box. init sets the text
 * once, and each update fits the box to it as long as the view object is alive.
 */
namespace Overdrift.Game;

/// <summary>How the ladder works.</summary>
[View(ViewConstant.ViewId.LADDER_RULE)]
public sealed class PopRule() : LadderPopUp(ViewEventConstant.RULE_COLSE)
{
    const string Content = "Rule/ScrollView/ScrollRect/Content/Content";

    UiRect content = null!;
    Text _ruleText = null!;

    public override void init()
    {
        base.init();
        bind("UI/Prefab/MainScene/Ladder/Rule", "Rule/Close/CloseBtn");
        (content, _ruleText) = (find<UiRect>(Content), find<Text>(Content + "/Text"));
        _ruleText.text = DaoManager.Instance._commonDao._commonDic[CommonDao.LADDER_TEXT];
    }

    public override void onUpdate()
    {
        base.onUpdate();
        if (_viewObj.IsAlive()) UIHelper.fitContent(content, _ruleText);
    }
}
