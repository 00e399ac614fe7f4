/*
 * Shows a sign under the LoadingNode of CommonViewManager; playAm both switches its node and lets
 * onUpdate turn the wheel. WaitingMessageView takes another template and writes into the text that
 * the base constructor found. Where the template or a widget is missing, the step that needs it is
 * skipped.
 */
namespace Overdrift.Game;

/// <summary>A wheel that turns while something is awaited.</summary>
public class WaitingView : LoopBaseObject
{
    const float StepOfTurn = 5, FullTurn = 360;

    protected readonly Node? _viewObj;
    protected readonly Text? _tip;
    readonly Node? _waitImg;
    bool _isPlayAm;
    float _addValue = FullTurn;

    public WaitingView() : this("UI/Prefab/Common/WaitingView") { }

    protected WaitingView(string path)
    {
        _viewObj = PrefabPool.Instance.getObject(path);
        if (_viewObj == null) return;
        UIHelper.setParent(UiRect.Of(_viewObj), CommonViewManager.Instance.LoadingNode);
        UICommonTool.ResetZero(_viewObj);
        _tip = _viewObj.Need("Text")?.Get<Text>();
        _waitImg = _viewObj.Need("load");
    }

    public virtual void playAm(bool play)
    {
        _isPlayAm = play;
        if (_viewObj != null) _viewObj.Active = play;
    }

    public override void onUpdate()
    {
        base.onUpdate();
        if (!_isPlayAm || _waitImg == null) return;
        // Turns 5 degrees a call, whatever time has passed, so 72 calls make a round. The value
        // runs from 360 to 715: 365 gives -5, and 720 falls back to 360, the same angle.
        _addValue += StepOfTurn;
        if (_addValue >= 2 * FullTurn) _addValue = FullTurn;
        _waitImg.LocalAngles = _waitImg.LocalAngles with { Z = -_addValue % FullTurn };
    }
}

/// <summary>The same with a message.</summary>
public sealed class WaitingMessageView() : WaitingView("UI/Prefab/Common/WaitingMessageView")
{
    public void showTip(string text)
    {
        if (_tip != null) _tip.text = text;
    }
}
