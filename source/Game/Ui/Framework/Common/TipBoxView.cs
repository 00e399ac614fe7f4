using System.Numerics;

namespace Overdrift.Game;

/// <summary>A short text that comes, stays a while and fades.</summary>
public sealed class TipBoxView
{
    const string Path = "UI/Prefab/Common/TipBoxView";
    const float UsualTime = 3, FadeFrom = 1.5f;
    /// <summary>From one tip to the next when several are shown.</summary>
    const float Step = 64;
    /// <summary>The box is as wide as its text needs.</summary>
    const float Margins = 96, Narrowest = 380, Widest = 900;

    public Node? _viewObj { get; private set; }
    readonly Text? _contentText;
    readonly Dictionary<Tinted, float> covers = [];
    Routine? end;

    /// <summary>What it says.</summary>
    public string Text => _contentText?.text ?? "";

    public TipBoxView()
    {
        _viewObj = PrefabPool.Instance.getObject(Path);
        if (_viewObj == null) return;
        UIHelper.setParent(_viewObj, CommonViewManager.Instance.TipNode);
        arrange(CommonViewManager.Instance.TipNode.Children);
        _contentText = _viewObj.Need("Bg/Content")?.Get<Text>();
    }

    public void refreshTipContent(string text) => refreshTipContent(text, UsualTime);

    public void refreshTipContent(string text, float seconds)
    {
        if (_viewObj == null) return;
        _viewObj.Active = true;
        if (_contentText != null)
        {
            _contentText.text = text;
            var box = UiRect.Of(_contentText.Node.Parent!);
            box.Width = Math.Clamp(_contentText.MeasuredWidth + Margins, Narrowest, Widest);
        }
        setDelayTime(seconds);
    }

    /// <summary>From now on; a tip that was fading already is bright again.</summary>
    void setDelayTime(float seconds)
    {
        if (end != null && _contentText?.Node.Parent is { } box)
        {
            end.Stop();
            (box.Active, box.Active) = (false, true);   // comes again for the eye
        }
        foreach (var widget in _viewObj!.GetAll<Tinted>())
        {
            widget.StopRoutines();
            if (!covers.TryAdd(widget, widget.Alpha)) widget.Alpha = covers[widget];
        }
        TweenUtil.fade(_viewObj, 0, seconds - FadeFrom, FadeFrom);
        end = CoroutineTool.startCoroutine(hide(seconds));
    }

    IEnumerator<object?> hide(float seconds)
    {
        yield return Wait.Seconds(seconds);
        hideView();
    }

    public void hideView()
    {
        if (!_viewObj.IsAlive()) return;
        _viewObj.Destroy();
        _viewObj = null;
        CommonViewManager.Instance.tipGone(this);
    }

    /// <summary>Gone at once: another takes its place.</summary>
    public void hideViewAuto() => hideView();

    /// <summary>The newest stays in its place; older ones make room below.</summary>
    static void arrange(IReadOnlyList<Node> tips)
    {
        for (int i = 0; i < tips.Count; i++) tips[i].LocalPosition = new Vector3(0, -Step * (tips.Count - 1 - i), 0);
    }
}
