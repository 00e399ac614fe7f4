/*
 * Lets the player pick one of two tutorial lengths and hands the choice to GuideBiz. init has to
 * bind the prefab before initTransform can find its nodes, and bindEvent needs the buttons found
 * there. A press on either side runs changeState, which keeps the choice in _type and frees the
 * confirm button; confirm then passes it on and closes the view.
 */
namespace Overdrift.Game;

/// <summary>How much a new player wants to be shown: everything, or what is special here.</summary>
[View(ViewConstant.ViewId.GUIDECHOOSE, Stays = true)]
public sealed class GuideChooseView : PopUpBaseView
{
    const string _lowText = "从来没有玩过赛车类型的游戏，从最简单的教学开始进行";
    const string _hightText = "玩过赛车类型的游戏，了解大概规则，进行简化的教学";

    Button _low = null!, _low1 = null!, _hight = null!, _hight1 = null!, _affirm = null!;
    Image _affirmImage = null!;
    Text _text = null!;
    Node _lowChooseMark = null!, _highChooseMark = null!;
    /// <summary>0 until something is chosen.</summary>
    int _type;

    public override void init()
    {
        base.init();
        bindTarget("UI/Prefab/MainScene/GuideChoose");
        initTransform();
        bindEvent();
    }

    void initTransform()
    {
        (_low, _low1) = (find<Button>("Info/1/CellBtn"), find<Button>("Info/1/CellBtn1"));
        (_hight, _hight1) = (find<Button>("Info/2/CellBtn"), find<Button>("Info/2/CellBtn1"));
        (_affirm, _affirmImage, _text) = (find<Button>("Btn/Btn"), find<Image>("Btn/Btn"), find<Text>("Info/Tip"));
        (_lowChooseMark, _highChooseMark) = (_viewObj.Need("Info/1/ChooseMark")!, _viewObj.Need("Info/2/ChooseMark")!);
    }

    void bindEvent()
    {
        // Each side has two buttons, and the second shows only while its side is chosen, so both
        // must lead to the same choice.
        UIHelper.addListener(_low, () => changeState(GuideEntity.LOWGUIDE));
        UIHelper.addListener(_low1, () => changeState(GuideEntity.LOWGUIDE));
        UIHelper.addListener(_hight, () => changeState(GuideEntity.HIGHGUIDE));
        UIHelper.addListener(_hight1, () => changeState(GuideEntity.HIGHGUIDE));
        UIHelper.addListener(_affirm, confirm);
        // Keys and gamepad begin at what can be chosen.
        _affirm.Interactable = false;
    }

    public void changeState(int i)
    {
        _type = i;
        (_affirmImage.Grey, _affirm.Interactable) = (false, true);
        if (i is not (GuideEntity.LOWGUIDE or GuideEntity.HIGHGUIDE)) return;
        bool isBeginner = i == GuideEntity.LOWGUIDE;
        (_lowChooseMark.Active, _highChooseMark.Active) = (isBeginner, !isBeginner);
        (_low1.Node.Active, _hight1.Node.Active) = (isBeginner, !isBeginner);
        _text.text = isBeginner ? _lowText : _hightText;
        _text.Node.Active = true;
    }

    public void confirm()
    {
        // Type 0 would match neither kind of lesson, and initGuideType would drop all but those
        // meant for everybody.
        if (_type == 0) return;
        // This drops the lessons of the other type, saves, and enters the next teaching stage if
        // there is one, all before the view closes.
        BusinessManager.Instance._guideBiz.initGuideType(_type);
        close();
    }
}
