using System.Text.RegularExpressions;

namespace Overdrift.Game;

/// <summary>On the sign of a key: whoever holds a gamepad reads the button that does the same.</summary>
public sealed partial class PadSign : Component
{
    /// <summary>What is written on that button.</summary>
    public string Button { get; set; } = "";

    /// <summary>Tables say both: "{Esc|Start}" is Esc on the keyboard and Start on a gamepad.</summary>
    public static string Read(string text) => either.Replace(text, Input.UsesPad ? "$2" : "$1");

    [GeneratedRegex(@"\{([^{}|]*)\|([^{}|]*)\}")]
    private static partial Regex either { get; }

    bool isPad;
    string text = "", icon = "";

    public override void OnFrame()
    {
        if (Input.UsesPad == isPad || Node.Get<Text>() is not { } sign) return;
        isPad = Input.UsesPad;
        if (isPad) (text, icon) = (sign.text, sign.Icon);
        (sign.text, sign.Icon) = isPad ? (Button, "") : (text, icon);
    }
}
