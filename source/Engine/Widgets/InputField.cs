/*
 * Edits one line of text held in written, with caret as an index into its 16-bit units, from 0 to
 * its length. While the field is selected, UpdateSelected runs Type, which takes composition,
 * finished text and keys from Input and ends in ShowCaret. Typed, pasted and dialled changes go
 * through Insert or Remove into the text setter, which filters, redraws and tells Changed. An
 * unfinished composition is only drawn at the caret and is no part of written; a digit being
 * dialled is shown the same way.
 */
using System.Numerics;

namespace Overdrift.Engine;

public enum TypingKind { Any, Number, Ascii, Password }

/// <summary>
/// A line that a player types, with an input method where one is needed. Its text is shown by the node "Text",
/// the node "Hint" stands there while it is empty. A gamepad can't type, but dials numbers digit by digit: then "Dial" stands round the digit.
/// </summary>
public sealed class InputField : Control
{
    const float Blink = 0.5f, CaretWidth = 2;

    string written = "", composition = "";
    /// <summary>The digit that a gamepad is about to enter; empty when none does.</summary>
    string dialled = "";
    int caret;
    double blinkFrom;
    Node? caretNode;

    public TypingKind Kind { get; set; }
    /// <summary>Most 16-bit units that it takes; 0 for any number.</summary>
    public int Limit { get; set; }
    public bool Typing => Touches.Selected == Node;

    public Action<string>? Changed;
    /// <summary>Enter was pressed.</summary>
    public Action<string>? Submitted;

    /// <summary>Lower-case like that of a text.</summary>
    public string text
    {
        get => written;
        // Calls Changed for values set by code too, but not when filtering and cutting leave the
        // text as it was, so a handler that sets the same text again ends there.
        set
        {
            string next = Allowed(value ?? "");
            if (Limit > 0 && next.Length > Limit) next = next[..Whole(next, Limit)];
            if (next == written) return;
            written = next;
            caret = Math.Min(caret, written.Length);
            Show();
            Changed?.Invoke(written);
        }
    }

    /// <summary>Never half of a pair.</summary>
    static int Whole(string text, int at) => at > 0 && at < text.Length && char.IsLowSurrogate(text[at]) ? at - 1 : at;

    /// <summary>
    /// Drops unfit characters one by one instead of refusing the whole: for Number, "1a2" becomes
    /// "12". Any drops line breaks, so pasted lines join into one.
    /// </summary>
    string Allowed(string typed) => string.Concat(typed.Where(letter => Kind switch
    {
        TypingKind.Number => char.IsAsciiDigit(letter),
        TypingKind.Ascii or TypingKind.Password => letter is >= ' ' and < (char)127,
        _ => !char.IsControl(letter),
    }));

    Text? Shown => Node.Find("Text")?.Get<Text>();

    public override void OnStart()
    {
        if (Shown is not { } shown) return;
        (shown.Markup, shown.Shrink) = (false, true);
        // Text set before the start wins over what the text node holds. The latter goes straight
        // into written, so Changed is not called for it.
        if (written.Length == 0) written = Allowed(shown.text);
        caret = written.Length;
        Show();
    }

    void Show()
    {
        // The text may be set before the field has a node; OnStart then shows it.
        if (Node == null || Shown is not { } shown) return;
        string whole = written.Insert(caret, composition);
        // One dot for each 16-bit unit keeps PenAt's indices equal to those of written.
        shown.text = Kind == TypingKind.Password ? new('•', whole.Length) : whole;
        if (Node.Find("Hint") is { } hint) hint.Active = whole.Length == 0;
    }

    public override bool Wants(TouchKind kind) => kind is TouchKind.Down or TouchKind.Click or TouchKind.Select or TouchKind.Deselect or TouchKind.UpdateSelected;

    public override void OnTouch(TouchKind kind, PointerEvent touch)
    {
        switch (kind)
        {
            case TouchKind.Select when !Usable: Touches.Select(null); break;
            case TouchKind.Select:
                (caret, blinkFrom) = (written.Length, Clock.UnscaledNow);
                break;
            case TouchKind.Down: PutCaret(touch.Position); break;
            case TouchKind.Deselect:
                // What was not yet entered is dropped, and Show below redraws the line without it.
                composition = dialled = "";
                if (Node.Find("Dial") is { } dial) dial.Active = false;
                Input.TextArea = null;
                if (caretNode.IsAlive()) caretNode.Active = false;
                Show();
                break;
            case TouchKind.UpdateSelected: Type(); break;
        }
    }

    void PutCaret(Vector2 pixel)
    {
        if (Shown is not { } shown || composition.Length > 0) return;
        float x = Canvas.ToLocal(shown.Node, pixel).X;
        caret = 0;
        while (caret < written.Length && (shown.PenAt(caret).X + shown.PenAt(caret + 1).X) / 2 < x) caret++;
        caret = Whole(written, caret);
    }

    void Type()
    {
        var (before, at) = (composition, caret);
        if (!Input.UsesPad) dialled = "";
        composition = dialled.Length > 0 ? dialled : Input.Composition;
        if (Input.Text.Length > 0) Insert(Input.Text);
        foreach (var key in Input.Typed)
        {
            // Looks at the composition before this update as well, so the Enter that ends one does
            // not also submit the field.
            if (composition.Length > 0 || before.Length > 0) break;   // the input method's own keys
            Edit(key);
            // A key may have let go of the field; going on would turn the caret and the text area
            // on again.
            if (!Typing) return;
        }
        if (composition != before) Show();
        if (caret != at || composition != before) blinkFrom = Clock.UnscaledNow;
        ShowCaret();
    }

    /// <summary>Up and down turn the digit, right or the button enters it, left takes back the last one and at the first lets go.</summary>
    internal void Dial(Vector2 way, bool enters)
    {
        const int digits = 10;
        // The first call only brings up a 0. After that up counts down, from 0 to 9, and down
        // counts up, from 9 to 0.
        if (dialled.Length == 0) dialled = "0";
        else if (way.Y != 0) dialled = $"{(dialled[0] - '0' - (int)way.Y + digits) % digits}";
        else if (way.X < 0 && written.Length == 0) Touches.Select(null);
        else if (way.X < 0) Remove(Before, caret);
        else if (way.X > 0 || enters)
        {
            // Otherwise Insert would draw the digit twice, once as text and once as composition.
            composition = "";
            Insert(dialled);
            dialled = "0";
            if (written.Length == Limit) Touches.Select(null);
        }
    }

    void Insert(string typed)
    {
        typed = Allowed(typed);
        // Cuts what is typed, not what stands behind the caret: with Limit 5 and four written,
        // "123" adds only "1".
        if (Limit > 0) typed = typed[..Whole(typed, Math.Clamp(Limit - written.Length, 0, typed.Length))];
        if (typed.Length == 0) return;
        int end = caret + typed.Length;
        string next = written.Insert(caret, typed);
        caret = 0;
        text = next;
        caret = end;
        // The setter drew any composition at caret 0, so the line is drawn again with the caret
        // behind the new text.
        Show();
    }

    void Remove(int from, int to)
    {
        if (from < 0 || to > written.Length || from == to) return;
        // Set before the text, because the setter's Show inserts the composition at the caret.
        caret = from;
        text = written.Remove(from, to - from);
    }

    int Before => caret == 0 ? 0 : Whole(written, caret - 1);
    int After => caret >= written.Length ? written.Length : caret + (char.IsHighSurrogate(written[caret]) && caret + 1 < written.Length ? 2 : 1);

    void Edit(Key key)
    {
        bool command = Input.IsDown(Key.LeftControl) || Input.IsDown(Key.RightControl) || Input.IsDown(Key.LeftCommand);
        switch (key)
        {
            case Key.Backspace: Remove(Before, caret); break;
            case Key.Delete: Remove(caret, After); break;
            case Key.Left: caret = Before; break;
            case Key.Right: caret = After; break;
            case Key.Home or Key.Up: caret = 0; break;
            case Key.End or Key.Down: caret = written.Length; break;
            case Key.V when command: Insert(Input.ReadClipboard()); break;
            case Key.C when command && Kind != TypingKind.Password: Input.WriteClipboard(written); break;
            case Key.Enter or Key.PadEnter:
                // Lets go first, so that a handler of Submitted can select a field without losing
                // it again.
                Touches.Select(null);
                Submitted?.Invoke(written);
                break;
            case Key.Escape: Touches.Select(null); break;
        }
    }

    void ShowCaret()
    {
        if (Shown is not { } shown) return;
        if (!caretNode.IsAlive())
        {
            caretNode = new Node("Caret", shown.Node);
            caretNode.Add(new UiRect());
            caretNode.Add(new Image { Color = Colors.Hex(0xFFC21A) });
        }
        var pen = shown.PenAt(caret + composition.Length);
        UiRect.Of(caretNode).Size = new(CaretWidth, shown.Size * 1.1f);
        caretNode.LocalPosition = new(pen.X + 1, pen.Y + shown.Size * 0.37f, 0);
        if (Node.Find("Dial") is { } dial)
        {
            dial.Active = dialled.Length > 0;
            // Halfway between the pens before and after the digit, moved from the text node's
            // space into that of its parent.
            dial.LocalPosition = dial.LocalPosition with { X = (shown.PenAt(caret).X + pen.X) / 2 + shown.Node.LocalPosition.X };
        }
        // Seen in the first half of each second since blinkFrom, which Type resets on a move, so
        // the caret shows at once while typing. The dial takes its place.
        caretNode.Active = dialled.Length == 0 && (Clock.UnscaledNow - blinkFrom) % (2 * Blink) < Blink;
        Vector2 low = Canvas.ToScreen(Node, new(Rect.Low.X, Rect.High.Y)), high = Canvas.ToScreen(Node, new(Rect.High.X, Rect.Low.Y));
        Input.TextArea = new(low, high.X - low.X, high.Y - low.Y);
    }
}
