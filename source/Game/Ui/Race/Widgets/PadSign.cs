namespace Overdrift.Game;

/// <summary>On the sign of a key: whoever holds a gamepad reads the button that does the same.</summary>
public sealed class PadSign : Component
{
    /// <summary>What is written on that button.</summary>
    public string Button { get; set; } = "";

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
