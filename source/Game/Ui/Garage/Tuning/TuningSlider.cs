namespace Overdrift.Game;

/// <summary>A knob on a line of steps: to the left nitro pushes harder, to the right it lasts longer.</summary>
sealed class TuningSlider
{
    const int Steps = 68;
    /// <summary>Canvas units of a step, and steps for the whole of a value.</summary>
    const float _con = 7.5f, StepsToOne = 1380;
    public const float Most = Steps / StepsToOne;

    readonly Node line, knob;
    bool isHeld;

    /// <param name="pushed">By arrow keys or gamepad: −1 left, 1 right.</param>
    public TuningSlider(Node line, Action<int> pushed)
    {
        (this.line, knob) = (line, line.Need("Index")!);
        var handle = knob.Need("Button")!.Get<Button>()!;
        UIHelper.BindButtonEvent(handle, (int)TouchKind.Down, _ => isHeld = true);
        UIHelper.BindButtonEvent(handle, (int)TouchKind.Up, _ => isHeld = false);
        UIHelper.BindButtonEvent(handle, (int)TouchKind.Move, push => pushed(MathF.Sign(push.Delta.X)));
    }

    public void Show(float tuning) => UiRect.Of(knob).Offset = new(-_con * tuning * StepsToOne, 0);

    /// <summary>The tuning that the hand has just chosen; beyond the line the knob stays.</summary>
    public float? Drag()
    {
        if (!isHeld || !Input.PointerDown) return null;
        int step = (int)(Canvas.ToLocal(line, Input.Pointer).X / _con);
        if (Math.Abs(step) > Steps) return null;
        knob.LocalPosition = new(step * _con + (step >= 0 ? _con : -_con) / 2, 0, 0);
        return -step / StepsToOne;
    }
}
