using System.Numerics;

namespace Overdrift.Game;

/// <summary>What each kind of step shows, how it ends, and what becomes of one that cannot be shown.</summary>
public sealed partial class GuideProcess
{
    /// <summary>Seconds between two looks for a step's objects; after so many in vain the lesson ends.</summary>
    const float Often = 0.1f, Patience = 5;
    /// <summary>Seconds that the buttons of a step may be out of sight.</summary>
    const float Lost = 1.5f;
    /// <summary>Whoever was driving does not mean the text that has just come up.</summary>
    const float Startled = 0.25f;

    /// <summary>What is under way for the present step.</summary>
    Routine? routine;
    GuideData? shown;
    BaseScene? scene;
    double shownAt, seenAt;

    /// <summary>The step on the screen, by its id.</summary>
    public static int Shown => GuideManager.Instance._process?.shown?._id ?? 0;

    static BaseScene? now => LogicSceneManager.Instance._curScene;

    void run(IEnumerator<object?> steps)
    {
        scene = now;
        routine = CoroutineTool.startCoroutine(steps);
    }

    // ---- Searching

    IEnumerator<object?> search(GuideData step, float every, bool oneFrameLater, Action show)
    {
        double start = Clock.UnscaledNow;
        while (!isFindAll(step._highLight, step._btn, step._unenble))
        {
            D.c("寻找中...");
            // A shade with nothing lit up in it looks like a game that hangs.
            if (Clock.UnscaledNow > start + Lost) _guideView.showMask(false);
            if (Clock.UnscaledNow > start + Patience)
            {
                Log.Info($"Lesson {state._curGuide?._guideId} ends: its step {step._type} {step._id} finds nothing to point at");
                giveUp();
                yield break;
            }
            double again = Clock.UnscaledNow + every;
            if (every > 0) yield return Wait.Until(() => Clock.UnscaledNow >= again);
            else yield return null;
        }
        if (oneFrameLater) yield return null;
        (shown, shownAt, seenAt) = (step, Clock.UnscaledNow, Clock.UnscaledNow);
        show();
    }

    public IEnumerator<object?> showConver(GuideData step) => search(step, 0, true, () =>
    {
        hightAndAddEvent(conver, true);
        repeat(step);
        _guideView.setDialogueInfo(step._presonPos, step._presonSca, step._presonRotation, step._dialoguePos, step._dialogueSca, step._textPos, step._info);
        _guideView.showMask(true, true);
        _guideView.showText(step._isHasText);
    });

    public IEnumerator<object?> hardFindUI(GuideData step) => search(step, Often, true, () =>
    {
        lightUp(step);
        hightAndAddEvent(hardClose, false);
        _guideView.showMask(true, true);
    });

    public IEnumerator<object?> softFindUI(GuideData step) => search(step, Often, true, () =>
    {
        lightUp(step);
        hightAndAddEventForSoft(softClose, true);
        _guideView.showMask(true, true);
    });

    void lightUp(GuideData step)
    {
        if (step._isHasDialogue) _guideView.showHard(step._presonPos, step._presonSca, step._presonRotation, step._dialoguePos, step._dialogueSca, step._textPos, step._info);
        _guideView.showText(step._type == GuideType.SOFT);
        repeat(step);
        if (step._isPoint) _guideView.showPoint(placeOf(step._offset), step._scale);
    }

    public IEnumerator<object?> showTip(GuideData step) => search(step, 0, false, () =>
    {
        if (step._isPoint) _guideView.showPoint(placeOf(step._offset), step._scale);
        repeat(step);
        hightAndAddEventForSoft(tip, true);
        _guideView.setTipInfo(_guideView.KeepInside(placeOf(step._infoOffset)), step._info);
        _guideView.showMask(true, step._isHasGray);
    });

    public IEnumerator<object?> hasCondition(GuideData step) => search(step, Often, false, () =>
    {
        _guideView.playAni(step._ani, placeOf(step._aniPos));
        hightAndAddEvent(number, false);
        (_hasNumber, _num) = (true, step._number);
        _guideView.showMask(true, true);
    });

    // ---- Closing

    public void conver()
    {
        destroyRepeat();
        callOffHightAndAddEvent(conver);
        _guideView.closeAll();
        next();
    }

    public void hardClose()
    {
        callOffHightAndAddEvent(hardClose);
        _guideView.closeAll();
        destroyRepeat();
        next();
    }

    public void softClose() => closeSoft(softClose);
    public void tip() => closeSoft(tip);

    void closeSoft(Action call)
    {
        callOffHightAndAddEvent(call);
        _guideView.unBindTopEvent(call);
        _guideView.closeAll();
        destroyRepeat();
        next();
    }

    // ---- When the screens go their own way

    /// <summary>A lesson ends with the scene that it was shown in, and with what alone can end its step.</summary>
    void watch()
    {
        if (state._curGuide == null) return;
        if (scene != null && scene != now) putOff();
        else if (isUsable) seenAt = Clock.UnscaledNow;
        else if (Clock.UnscaledNow > seenAt + Lost) giveUp();
    }

    bool isUsable => shown?._type switch
    {
        GuideType.STRONG => _btnObj.Exists(static button => button.IsAlive() && button.Node.ActiveInTree),
        GuideType.CONDITION => _curHigh.Exists(static node => node.Alive && node.ActiveInTree),
        _ => true,
    };

    /// <summary>What it would show is done already, or gone: shown again, it would only bar the way.</summary>
    void giveUp()
    {
        rules.finishCur();
        letGo();
    }

    /// <summary>The lesson comes again when its place and time do.</summary>
    void putOff()
    {
        if (state._curGuide is { } guide) rules.putOff(guide);
        letGo();
    }

    /// <summary>Ends the running lesson wherever it is and gives everything back.</summary>
    public void letGo()
    {
        routine?.Stop();
        if (_isInit)
        {
            foreach (var closer in (ReadOnlySpan<Action>)[conver, hardClose, softClose, tip, number]) giveBack(closer);
            destroyRepeat();
            _guideView.unBindTopEvent(tip);
            _guideView.hideAni();
            _guideView.closeAll();
        }
        (_hasNumber, _num) = (false, 0);
        end();
    }

    void giveBack(Action closer)
    {
        foreach (var button in _btnObj) button.Clicked -= closer;
        _guideView.unBindEvent(closer);
        if (closer == number) callOffHightAndAddEvent(closer);
    }

    // ---- Where things stand

    /// <summary>A step's places count from what it points at, wherever the window's shape has put that.</summary>
    Vector2 placeOf(Vector2 offset) => target is { } node ? _guideView.PlaceOf(node) + offset : offset;

    Node? target => _btnObj is [{ Node: { Alive: true } pressed }, ..] ? pressed : _curHigh is [{ Alive: true } lit, ..] ? lit : null;

    /// <summary>What slides in takes the finger along.</summary>
    void follow()
    {
        if (shown is { _isPoint: true } step && target != null) _guideView.movePoint(placeOf(step._offset));
    }

    // ---- Keys and gamepad

    /// <summary>The race is stopped for a lesson: all keys are the lesson's.</summary>
    internal bool HoldsRace => isPause;

    /// <summary>What the lessons on the road speak of: whoever tries it at once has read the text.</summary>
    static readonly Key[] driving = [Key.Left, Key.Right, Key.Up, Key.Down, Key.A, Key.D, Key.W, Key.S];
    const float Pulled = 0.5f;
    /// <summary>In the last frame.</summary>
    bool wasPulled, wasAsked;

    /// <summary>Any key that says "yes" does what a tap on the step's next thing does.</summary>
    void pressByKey()
    {
        // The key that answers a question does not answer the lesson behind it.
        bool answers = wasAsked;
        wasAsked = CommonViewManager.Instance.PopNode.Children.Count > 0;
        if (answers) return;
        // Where arrow keys have chosen the right button, the same key has just pressed it and ended the step.
        if (shown == null || !_guideView._guide.ActiveInTree || Touches.Selected != null || Clock.UnscaledNow < shownAt + Startled) return;
        bool enters = Input.WasPressed(Key.Enter) || Input.WasPressed(Key.PadEnter) || Input.WasPressed(PadButton.South);
        bool inRace = LogicSceneManager.Instance._type == ScenceType.Race && (Input.WasPressed(Key.Escape) || Input.WasPressed(PadButton.East));
        // It is also the brake: who is still drifting wants to read first.
        bool spaces = Input.WasPressed(Key.Space) && !(HoldsRace && _guideView.IsTyping);
        bool isPulled = MathF.Abs(Input.Axis(PadAxis.LeftX)) > Pulled || Input.Axis(PadAxis.LeftTrigger) > Pulled;
        bool drives = Array.Exists(driving, Input.WasPressed) || isPulled && !wasPulled;
        wasPulled = isPulled;
        if (enters || inRace || spaces) press();
        else if (drives && HoldsRace && !_guideView.IsTyping && _guideView.Next is { } next) Touches.Click(next.Node);
    }

    void press()
    {
        var next = _guideView.Next;
        if (next?.Node.Name != "TypeWrite") next = _btnObj.Find(static button => button.Reachable) ?? next;
        if (next is { Reachable: true }) Touches.Click(next.Node);
    }
}
