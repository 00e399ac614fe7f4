using System.Numerics;

namespace Overdrift.Game;

/// <summary>A needle that the player pulls between the end where the car pulls best and the end where it is fastest.</summary>
sealed class TuningDial
{
    public const float Most = 0.05f;
    /// <summary>The scale leaves out this many degrees at the foot of the dial.</summary>
    const float _minAngle = 0, _maxAngle = 110;
    /// <summary>Shares of a full circle: the arc's ends, its middle, and half its length.</summary>
    const float Low = 0.15f, High = 0.85f, Middle = 0.5f, Half = 0.35f;

    readonly Node pivot, needle;
    readonly Image arc;
    readonly Vector2 zero;
    bool isHeld;

    /// <param name="pushed">By arrow keys or gamepad: −1 left, 1 right.</param>
    public TuningDial(Node watch, Action<int> pushed)
    {
        (pivot, needle, arc) = (watch.Need("needle")!, watch.Need("needle/needle")!, watch.Need("yellow")!.Get<Image>()!);
        var end = pivot.Need("Button")!.LocalPosition;
        zero = new(end.X, end.Y);
        var handle = needle.Need("Button")!.Get<Button>()!;
        UIHelper.BindButtonEvent(handle, (int)TouchKind.Down, _ => isHeld = true);
        UIHelper.BindButtonEvent(handle, (int)TouchKind.Up, _ => isHeld = false);
        UIHelper.BindButtonEvent(handle, (int)TouchKind.Move, push => pushed(MathF.Sign(push.Delta.X)));
    }

    public void Show(float tuning)
    {
        float share = Math.Clamp(tuning * Half / Most + Middle, Low, High);
        turn(360 - (share - Low) * 360, share);
    }

    void turn(float angle, float share) => (needle.LocalRotation, arc.Fill) = (Maths.FromAngles(0, 0, angle), share);

    /// <summary>The tuning that the hand has just chosen.</summary>
    public float? Drag()
    {
        if (!isHeld || !Input.PointerDown) return null;
        var to = Canvas.ToLocal(pivot, Input.Pointer);
        float angle = (MathF.Atan2(to.Y, to.X) - MathF.Atan2(zero.Y, zero.X)) * Maths.Degrees;
        if (angle <= _minAngle) angle += 360;
        if (angle is > _minAngle and < _maxAngle) return null;
        float share = Math.Clamp((360 - angle) / 360 + Low, Low, High);
        turn(angle, share);
        return (share - Middle) / Half * Most;
    }
}
