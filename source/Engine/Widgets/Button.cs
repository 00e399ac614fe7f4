using System.Numerics;

namespace Overdrift.Engine;

/// <summary>
/// Calls its listeners when clicked. Its node's picture changes to the drawing of the same name with "-down" while pressed,
/// and to "btn-off" while disabled, where there are such.
/// </summary>
public sealed class Button : Control
{
    const float SettleTime = 0.12f, SettleScale = 1.03f, ShakeTime = 0.2f, ShakeWidth = 4, PressDepth = 3;
    static readonly Vector4 offText = Colors.Hex(0xA3ADC6);

    /// <summary>All are called in order; set it to null to remove them all.</summary>
    public Action? Clicked;

    /// <summary>A disabled button was pressed: a tip may say why.</summary>
    public Action? Refused;

    /// <summary>Off: the picture stays as it is, whatever the state.</summary>
    public bool ChangesPicture { get; set; } = true;

    public bool IsPressed { get; private set; }

    Sprite? stateFor, down, off;
    double released = -10, refused = -10;

    public override bool Wants(TouchKind kind) => kind is TouchKind.Down or TouchKind.Up or TouchKind.Click or TouchKind.Enter or TouchKind.Exit;

    public override void OnTouch(TouchKind kind, PointerEvent touch)
    {
        bool usable = Usable;
        switch (kind)
        {
            case TouchKind.Down when usable: IsPressed = true; break;
            case TouchKind.Down:
                refused = Clock.UnscaledNow;
                Refused?.Invoke();
                break;
            case TouchKind.Up when IsPressed:
                IsPressed = false;
                released = Clock.UnscaledNow;
                break;
            case TouchKind.Click when usable: Click(); break;
        }
    }

    /// <summary>Calls the listeners; what one throws does not keep the others from being called.</summary>
    public void Click()
    {
        if (Clicked == null) return;
        foreach (var listener in Delegate.EnumerateInvocationList(Clicked)) Loop.Guard(this, listener);
    }

    public override void OnHidden() => IsPressed = false;

    internal override Vector2 ContentOffset => IsPressed ? new(0, -PressDepth) : default;

    internal override Motion? Motion
    {
        get
        {
            float since = (float)(Clock.UnscaledNow - released);
            if (since < SettleTime) return new(default, 1 + (SettleScale - 1) * (1 - Ease.Out.At(since / SettleTime)));
            since = (float)(Clock.UnscaledNow - refused);
            if (since < ShakeTime) return new(new(ShakeWidth * MathF.Sin(since / ShakeTime * MathF.Tau * 2), 0), 1);
            return null;
        }
    }

    internal override void ShowState(bool usable)
    {
        if (!ChangesPicture || Node.Get<Image>() is not { Sprite: { } sprite } image) return;
        if (stateFor != sprite)
        {
            stateFor = sprite;
            down = Sprites.TryFind(sprite.Drawing + "-down");
            off = sprite.Drawing.StartsWith("btn-", StringComparison.Ordinal) ? Sprites.TryFind("btn-off") : null;
        }
        image.State = !usable ? off : IsPressed ? down : null;
        TextColor = !usable && off != null ? offText : null;
    }
}
