/*
 * Builds a dialog from a template under the PopNode of CommonViewManager and wires its buttons.
 * Creation runs init, which finds the widgets, fits the text and then sets up the buttons for the
 * dialog type; callbacks and button texts come afterwards. Without a template _viewObj stays null,
 * and the later calls do nothing. Showing PopNode itself is left to whoever creates the dialog.
 */
using System.Numerics;

namespace Overdrift.Game;

/// <summary>A question with one or two answers, above everything else. Every button closes it.</summary>
public sealed class PopBoxView
{
    public enum DialogType { UNKNOWN, SURE, SUER_OR_CANCEL }

    public delegate void DialogDelegate(PopBoxView sender);

    const string Path = "UI/Prefab/Common/CommonPopView";
    static readonly Vector3 placeOfOnlyButton = new(0, -70, 0);

    DialogType _dialogType;
    Button _sureBtn = null!, _cancelBtn = null!, _closeBtn = null!;
    Text _contentText = null!;
    Node? _viewObj;

    public static PopBoxView create(string text, DialogType type)
    {
        var dialog = new PopBoxView();
        dialog.init(text, type);
        return dialog;
    }

    public void init(string text, DialogType type)
    {
        _dialogType = type;
        initView();
        if (_viewObj == null) return;
        initContent(text);
        initButton(type);
    }

    void initView()
    {
        _viewObj = PrefabPool.Instance.getObject(Path);
        if (_viewObj == null) return;
        UIHelper.setParent(_viewObj, CommonViewManager.Instance.PopNode);
        _sureBtn = _viewObj.Need("Bg/ConfirmBtn")!.Get<Button>()!;
        _cancelBtn = _viewObj.Need("Bg/CancelBtn")!.Get<Button>()!;
        _closeBtn = _viewObj.Need("Bg/CloseBtn")!.Get<Button>()!;
        _contentText = _viewObj.Need("Bg/Content")!.Get<Text>()!;
    }

    /// <summary>
    /// Shrinks the font in steps of 2 until the text fits its box or the size is 16 or less: 20
    /// becomes 18 with a line height of 25.2, then 16. Text that is still too tall then stays so.
    /// </summary>
    void initContent(string text)
    {
        const float step = 2, smallest = 16, line = 1.4f;
        _contentText.text = text;
        while (_contentText.MeasuredHeight > _contentText.Rect.Height && _contentText.Size > smallest)
        {
            _contentText.Size -= step;
            _contentText.LineHeight = _contentText.Size * line;
        }
    }

    void initButton(DialogType type)
    {
        // UNKNOWN leaves before a listener is added, so its buttons keep the template's state.
        if (type == DialogType.UNKNOWN) return;
        _sureBtn.Node.Active = true;
        _cancelBtn.Node.Active = type == DialogType.SUER_OR_CANCEL;
        if (type == DialogType.SURE) _sureBtn.Node.LocalPosition = placeOfOnlyButton;
        else UIHelper.addListener(_cancelBtn, close);
        UIHelper.addListener(_sureBtn, close);
        UIHelper.addListener(_closeBtn, close);
    }

    /// <summary>What the buttons say, where the usual words do not fit.</summary>
    public void setButtonTexts(string sure, string cancel)
    {
        if (_viewObj == null) return;
        _sureBtn.Node.Find("Text")!.Get<Text>()!.text = sure;
        if (cancel.Length > 0) _cancelBtn.Node.Find("Text")!.Get<Text>()!.text = cancel;
    }

    /// <summary>Where there is only one answer, closing the dialog gives it too.</summary>
    public void setSureButtonCallback(DialogDelegate callback)
    {
        if (_viewObj == null) return;
        UIHelper.BindButtonEvent(_sureBtn, (int)TouchKind.Click, _ => callback(this));
        if (_dialogType == DialogType.SURE) UIHelper.BindButtonEvent(_closeBtn, (int)TouchKind.Click, _ => callback(this));
    }

    public void close()
    {
        if (!_viewObj.IsAlive()) return;
        // It still hears the click that closes it, and is seen going.
        _viewObj.SetParent(CommonViewManager.Instance.Root);
        _viewObj.Get<PopUp>()!.Leave();
        // With the field cleared, a second close returns at the check above and the setters do
        // nothing.
        _viewObj = null;
        // The move to Root took this dialog out of PopNode, so the count covers only the others;
        // the holder stays active while one remains.
        if (CommonViewManager.Instance.PopNode.Children.Count == 0) CommonViewManager.Instance.setPopViewIsShow(false);
    }
}
