using System.Numerics;

namespace Overdrift.Game;

/// <summary>A list that drops down from a button of the bar, and goes again when that is pressed, or anything else beside it.</summary>
public abstract class BarList
{
    protected const float FadeTime = 0.2f;

    public ResourceBarView _resourceBarView { get; set; } = null!;
    protected Node _dropDownList { get; private set; } = null!;
    protected bool _isDropDownShow { get; private set; }

    protected Node find(string path) => _resourceBarView._viewObj.Need(path)!;

    /// <summary>Without a name yet: the bar has just been built.</summary>
    protected void start(string list)
    {
        _isDropDownShow = false;
        _dropDownList = find(list);
        // Escape finds it, as it finds every way back.
        UIHelper.addListener(_dropDownList.Need("Close")!.Get<Button>()!, isDropDownShow);
    }

    /// <summary>The button that it hangs on was pressed.</summary>
    public virtual void isDropDownShow()
    {
        if (_isDropDownShow) leave();
        else
        {
            _isDropDownShow = _dropDownList.Active = true;
            fadeIn();
        }
    }

    /// <summary>Every frame: a press beside it closes it.</summary>
    public void isShow()
    {
        if (_isDropDownShow && Input.PointerPressed && !isInside(Input.Pointer)) leave();
    }

    void leave()
    {
        _isDropDownShow = false;
        fadeOut();
        XTool.DelayCall(LeaveTime, hideView);
    }

    /// <summary>Until nothing of it is seen any more.</summary>
    protected virtual float LeaveTime => FadeTime;

    public abstract void fadeIn();
    public abstract void fadeOut();

    /// <summary>Who was opened again meanwhile stays.</summary>
    public void hideView()
    {
        if (_dropDownList.IsAlive()) _dropDownList.Active = _isDropDownShow;
    }

    protected virtual bool isInside(Vector2 pixel) => isOn(_dropDownList, pixel);

    protected static bool isOn(Node node, Vector2 pixel)
    {
        var (rect, place) = (UiRect.Of(node), Canvas.ToLocal(node, pixel));
        return place.X >= rect.Low.X && place.Y >= rect.Low.Y && place.X <= rect.High.X && place.Y <= rect.High.Y;
    }

    protected static void fade(Node node, float to, float seconds, float delay = 0)
    {
        var group = node.GetOrAdd<Group>();
        float from = group.Alpha;
        group.StopRoutines();
        Tween.Run(group, seconds, Ease.Linear, t => group.Alpha = Maths.Lerp(from, to, t), delay: delay);
    }
}
