/*
 * Shows one field of a component and, for the types in IsTyped, lets it be changed. OnCreated
 * builds the name, the value and, for numbers, two step buttons. OnLateFrame then copies the field
 * into the row each frame, so changes made by the component show too. Input goes the other way:
 * Take parses typed text and Step moves a number, both writing straight to the field and leaving
 * the display to the next OnLateFrame.
 */
using System.Collections;
using System.Globalization;
using System.Reflection;

namespace Overdrift.Gallery;

/// <summary>A field's name and value. Numbers, texts and switches are typed anew and taken with Enter; − and + change a number a little.</summary>
sealed class FieldRow(FieldInfo edited, Component owner) : Component
{
    const float NameWidth = 168, StepWidth = 30, TextSize = 15;
    const int ListLines = 6;

    InputField? input;
    Text? shown;

    static bool IsTyped(Type type) => type == typeof(float) || type == typeof(int) || type == typeof(string) || type == typeof(bool) || type == typeof(Vector3);
    bool IsNumber => edited.FieldType == typeof(float) || edited.FieldType == typeof(int);

    /// <summary>Lists of texts take more room.</summary>
    public static int Lines(FieldInfo field, Component owner) => field.GetValue(owner) is List<string> ? ListLines : 1;

    public override void OnCreated()
    {
        var size = UiRect.Of(Node).Size;
        FieldPanel.Put(Node, "Name", 0, 0, NameWidth, MathF.Min(size.Y, 30)).Add(new Text { text = edited.Name, Size = TextSize, Align = TextAlign.Left, Shrink = true, Markup = false, Color = Colors.Parse("mist") });
        // Numbers give up 2 * 30 + 6 = 66 for the buttons: in a row 352 wide their value gets 118,
        // others 184.
        float width = size.X - NameWidth - (IsNumber ? 2 * StepWidth + 6 : 0);
        var value = FieldPanel.Put(Node, "Value", NameWidth, 0, width, size.Y);
        value.Add(new Image { Color = Colors.Hex(0x26335A), Catches = true });
        shown = FieldPanel.Put(value, "Text", 8, 0, width - 12, size.Y).Add(new Text { Size = TextSize, Align = edited.GetValue(owner) is List<string> ? TextAlign.TopLeft : TextAlign.Left, Shrink = true, Markup = false });
        // Other types get no input field and so are only shown.
        if (!IsTyped(edited.FieldType)) return;
        input = value.Add(new InputField());
        input.Submitted = Take;
        if (!IsNumber) return;
        FieldPanel.AddButton(Node, "-", size.X - 2 * StepWidth - 2, 0, StepWidth, size.Y, () => Step(-1));
        FieldPanel.AddButton(Node, "+", size.X - StepWidth, 0, StepWidth, size.Y, () => Step(1));
    }

    public override void OnLateFrame()
    {
        // While someone types, the row is left alone; otherwise the field's value would overwrite
        // the text in every frame.
        if (input is { Typing: true }) return;
        string text = Write(edited.GetValue(owner));
        if (input != null) input.text = text;
        else shown!.text = text;
    }

    /// <summary>
    /// The order of the cases matters: a list of texts is also an ICollection and would show only
    /// its count if that case came first. Numbers use the invariant culture, the one Take parses
    /// with, so a shown value can be entered again.
    /// </summary>
    static string Write(object? value) => value switch
    {
        null => "—",
        string text => text,
        Vector3 v => string.Create(CultureInfo.InvariantCulture, $"{v.X} {v.Y} {v.Z}"),
        List<string> lines => string.Join('\n', lines),
        ICollection many => $"{many.Count} ×",
        Texture picture => $"{picture.Width} × {picture.Height}",
        Node node => node.Alive ? node.Name : "—",
        Template => "Template",
        Component part => part.GetType().Name,
        IFormattable number => number.ToString(null, CultureInfo.InvariantCulture),
        _ => value.ToString() ?? "",
    };

    /// <summary>What makes no sense is forgotten: the row shows the old value again.</summary>
    void Take(string typed)
    {
        // Each branch writes only after its parse has succeeded. A float must also be finite, so
        // NaN and infinity are refused.
        var culture = CultureInfo.InvariantCulture;
        if (edited.FieldType == typeof(string)) edited.SetValue(owner, typed);
        else if (edited.FieldType == typeof(bool) && bool.TryParse(typed, out bool on)) edited.SetValue(owner, on);
        else if (edited.FieldType == typeof(int) && int.TryParse(typed, culture, out int whole)) edited.SetValue(owner, whole);
        else if (edited.FieldType == typeof(float) && float.TryParse(typed, culture, out float number) && float.IsFinite(number)) edited.SetValue(owner, number);
        else if (edited.FieldType == typeof(Vector3))
        {
            var parts = typed.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            var place = new float[3];
            // The count is tested first, which keeps parts[i] in range. One bad part leaves the
            // whole vector as it was: "1 2" and "1 x 3" change nothing.
            for (int i = 0; i < place.Length; i++)
                if (parts.Length != place.Length || !float.TryParse(parts[i], culture, out place[i])) return;
            edited.SetValue(owner, new Vector3(place));
        }
    }

    /// <summary>By one of its second digit: 43 becomes 44, 0.9 becomes 0.91.</summary>
    void Step(int way)
    {
        // Whole numbers move by exactly 1, whatever their size: 500 becomes 501.
        if (edited.GetValue(owner) is int whole) edited.SetValue(owner, whole + way);
        else if (edited.GetValue(owner) is float number)
        {
            // One power of ten below the leading digit: 250 gives 10 and goes to 260 or 240. Zero
            // has no logarithm to use, so it starts with 0.1.
            double step = number == 0 ? 0.1 : Math.Pow(10, Math.Floor(Math.Log10(Math.Abs(number))) - 1);
            // Rounding to whole steps keeps small errors from adding up and also straightens
            // uneven values: 253 goes up to 260.
            edited.SetValue(owner, (float)(Math.Round(number / step + way) * step));
        }
    }
}
