using System.Numerics;

namespace Overdrift.Game;

/// <summary>
/// What a lesson draws over all screens: a shade that can be tapped, a finger, somebody who talks, and tips. The running
/// lesson shows and ticks it.
/// </summary>
public sealed partial class GuideView
{
    const string Tap = "Ani_Effect_dianji", Pull = "Ani_Effect_tuodong";
    /// <summary>The finger and tips stay this far inside the screen.</summary>
    const float Edge = 12;

    public Node _guide { get; }
    readonly Text _tipText, _dialogueText, _hardDialogueText;
    readonly Button _guideBtn, _guideTopBtn, _finishBtn;
    readonly Node _guideMask, _dialogue, _hardDialogueObj, _textObj, hardMore;
    readonly UiRect _preson, _dialogueBG, _finger, _hardPreson, _hardDialogueBG;
    readonly Animator _ani, _ani2;
    /// <summary>The sign of more keeps its corner of the bubble.</summary>
    readonly Vector2 moreFromBubble;

    public GuideView()
    {
        _guide = PrefabPool.Instance.getObject("UI/Prefab/Common/GuideView")!;
        UIHelper.setParent(UiRect.Of(_guide), ViewManager.Instance._UIRoot2D.Need("Guide")!);
        (_tipText, _guideBtn, _guideTopBtn) = (find<Text>("Info"), find<Button>("Btn"), find<Button>("BtnTop"));
        (_guideMask, _dialogue, _hardDialogueObj, _textObj) = (_guideBtn.Node, _guide.Need("Dialogue")!, _guide.Need("HardDialogue")!, _guide.Need("Dialogue/Down")!);
        hardMore = _guide.Need("HardDialogue/BG/Down")!;
        (_preson, _dialogueBG, _dialogueText) = (place("Dialogue/Preson"), place("Dialogue/BG"), find<Text>("Dialogue/Text"));
        (_hardPreson, _hardDialogueBG, _hardDialogueText) = (place("HardDialogue/Preson"), place("HardDialogue/BG"), find<Text>("HardDialogue/Text"));
        (_finger, _ani, _ani2) = (place("Finger"), find<Animator>("TipAni"), find<Animator>("Finger"));
        (_finishImage, _finishBtn) = (find<Image>("TypeWrite"), find<Button>("TypeWrite"));
        _finishBtn.Clicked += click;
        moreFromBubble = UiRect.Of(_textObj).Offset - _dialogueBG.Offset;
        // A race stands still behind a lesson, and its clock too.
        foreach (var animator in _guide.GetAll<Animator>()) animator.Unscaled = true;
        takeTouches(false);
        showMask(false);
    }

    T find<T>(string path) where T : Component => _guide.Need(path)!.Get<T>()!;
    UiRect place(string path) => UiRect.Of(_guide.Need(path)!);

    // ---- Buttons

    public void bindEvent(Action call)
    {
        _guideBtn.Node.Active = true;
        _guideBtn.Clicked += call;
    }

    public void bindTopEvent(Action call)
    {
        _guideTopBtn.Node.Active = true;
        UIHelper.addListener(_guideTopBtn, call);
    }

    public void unBindEvent(Action call) => _guideBtn.Clicked -= call;
    /// <summary>Whoever listens to it.</summary>
    public void unBindTopEvent(Action call) => _guideTopBtn.Clicked = null;

    /// <summary>What a key presses when nothing is lit up: the rest of the text, or on to the next step. Null when neither waits.</summary>
    internal Button? Next => _finishBtn.Enabled ? _finishBtn
        : _guideTopBtn is { Node.ActiveInTree: true, Clicked: not null } ? _guideTopBtn
        : _guideBtn is { Node.ActiveInTree: true, Clicked: not null } ? _guideBtn
        : null;

    // ---- Parts

    public void showMask(bool isShow, bool isMaskGray = true)
    {
        _guide.Active = isShow;
        _guideMask.Active = isMaskGray;
    }

    /// <summary>The sign that there is more to come; it waits until all is typed.</summary>
    public void showText(bool isShow)
    {
        hasMore = isShow;
        showMore();
    }

    bool hasMore;

    void showMore() => _textObj.Active = hardMore.Active = hasMore && _curText == null;

    public void setTipInfo(Vector2 pos, string cont)
    {
        _tipText.Node.Active = true;
        _tipText.Rect.Offset = pos;
        setTypewriter(_tipText, cont);
    }

    public void setDialogueInfo(Vector2 presonPos, float presonScale, Vector3 presonRoa, Vector2 bgPos, float bgScale, Vector2 textPos, string textInfo)
    {
        talk(_dialogue, _preson, _dialogueBG, _dialogueText, presonPos, presonScale, presonRoa, bgPos, bgScale, textPos, textInfo);
        UiRect.Of(_textObj).Offset = bgPos + moreFromBubble * bgScale;
    }

    public void showHard(Vector2 presonPos, float presonScale, Vector3 presonRoa, Vector2 bgPos, float bgScale, Vector2 textPos, string textInfo)
        => talk(_hardDialogueObj, _hardPreson, _hardDialogueBG, _hardDialogueText, presonPos, presonScale, presonRoa, bgPos, bgScale, textPos, textInfo);

    void talk(Node box, UiRect person, UiRect bubble, Text text, Vector2 personAt, float personScale, Vector3 personAngles, Vector2 bubbleAt, float bubbleScale, Vector2 textAt, string words)
    {
        box.Active = true;
        (person.Offset, person.Node.LocalScale, person.Node.LocalAngles) = (personAt, new(personScale, personScale, 0), personAngles);
        (bubble.Offset, bubble.Node.LocalScale) = (bubbleAt, new(bubbleScale, bubbleScale, 0));
        text.Rect.Offset = textAt;
        setTypewriter(text, words);
    }

    public void showPoint(Vector2 pos, float scale)
    {
        _finger.Node.Active = true;
        _finger.Offset = pos;
        _finger.Node.LocalScale = new(scale, scale, 0);
    }

    /// <summary>What it points at has moved.</summary>
    internal void movePoint(Vector2 pos) => _finger.Offset = pos;

    public void playAni(string ani, Vector2 pos)
    {
        if ((ani switch { Pull => _ani, Tap => _ani2, _ => null }) is not { } player) return;
        player.Node.Active = true;
        UiRect.Of(player.Node).Offset = pos;
        player.Play(ani);
    }

    public void hideAni() => _ani.Node.Active = _ani2.Node.Active = false;

    public void closeAll()
    {
        _dialogue.Active = _finger.Node.Active = _hardDialogueObj.Active = _guideTopBtn.Node.Active = false;
        _dialogueText.text = _tipText.text = _hardDialogueText.text = "";
    }

    /// <summary>Where a node's middle is seen, from the middle of the screen.</summary>
    internal Vector2 PlaceOf(Node node)
    {
        var rect = UiRect.Of(node);
        return Canvas.ToLocal(_guide, Canvas.ToScreen(node, (rect.Low + rect.High) / 2)) - (UiRect.Of(_guide).Low + UiRect.Of(_guide).High) / 2;
    }

    /// <summary>Moves a tip's place so that all of the tip is seen.</summary>
    internal Vector2 KeepInside(Vector2 tip)
    {
        var room = Vector2.Max(Vector2.Zero, (Canvas.Full - _tipText.Rect.Size) / 2 - new Vector2(Edge));
        return Vector2.Clamp(tip, -room, room);
    }
}
