/*
 * Turns keys, gamepad or an automatic hand into the inputs of the car in a FreeDrive, and draws
 * speed, lap times and nitro. OnCreated builds the display once; OnFrame waits until the race is
 * ready, handles the single-press commands, lets either the hand or Steer set the inputs, and then
 * calls Show. The properties report the car's state to scripts and give false or 0 while the race
 * still loads.
 */
namespace Overdrift.Gallery;

/// <summary>Keyboard or gamepad at the wheel, and a few numbers on the picture.</summary>
sealed class Driver(FreeDrive race) : Component
{
    const float StickMoves = 0.35f, TriggerPulled = 0.5f;
    const int Margin = 40, GaugeWidth = 216, GaugeTop = 612, Right = 1136 - Margin;

    Text speed = null!, times = null!;
    UiRect nitro = null!;
    bool drivesItself;
    /// <summary>
    /// Null while a person steers; Tab creates it for the current car or drops it.
    /// </summary>
    Human? hand;
    int laps;
    /// <summary>
    /// The highest float as a start makes the first finished lap the best one.
    /// </summary>
    float lapStart, last, best = float.MaxValue;

    /// <summary>What scripts wait for.</summary>
    public bool Drifts => race.Ready && race.Car._driftFlag;
    public bool Flies => race.Ready && race.Car._flyFlag;
    public bool Burns => race.Ready && race.Car.getMoveComp()!.isNos();
    public float Speed => race.Ready ? race.Car.getMoveComp()!.getFactionSpeed() : 0;
    public int Laps => race.Ready ? race.Car.getLap() : 0;

    public override void OnCreated()
    {
        Node.Add(new Canvas());
        times = Put("Times", Margin, 24, 500, 80).Add(new Text { Size = 26, Align = TextAlign.Left, Lean = true, Shadow = 2 });
        speed = Put("Speed", Right - 300, 540, 300, 64).Add(new Text { Size = 56, Align = TextAlign.Right, Lean = true, Shadow = 2 });
        Put("Gauge", Right - GaugeWidth, GaugeTop, GaugeWidth, 12).Add(new Image { Color = Colors.Hex(0x101830) with { W = 0.6f } });
        nitro = UiRect.Of(Put("Nitro", Right - GaugeWidth, GaugeTop, GaugeWidth, 12).Add(new Image { Color = Colors.Hex(0x32C8FF) }).Node);
    }

    Node Put(string name, float left, float top, float width, float height)
    {
        var node = new Node(name, Node);
        UiRect.Of(node).Place(left, top, width, height);
        return node;
    }

    public override void OnFrame()
    {
        if (!race.Ready) return;
        var car = race.Car;
        if (Input.WasPressed(Key.Tab)) hand = hand == null ? new(car) : null;
        // The flag is flipped within the call, so the notification carries the new state.
        if (Input.WasPressed(Key.P)) NotificationCenter.getInstance().notify(Event.AUTO_DRIVE, drivesItself = !drivesItself);
        if (Input.WasPressed(Key.T)) TyreStack.BlockRoad(car);
        if (Input.WasPressed(Key.R) || Input.WasPressed(PadButton.Back)) car.reset();
        if (Input.WasPressed(Key.C) || Input.WasPressed(PadButton.West)) NotificationCenter.getInstance().notify(Event.CHANGE_CAMERA, null);
        // Only one of the two runs in a frame, as the other would overwrite its inputs.
        if (hand != null) hand.Drive();
        else Steer(car);
        Show(car);
    }

    static void Steer(CarPlayer car)
    {
        float stick = Input.Axis(PadAxis.LeftX);
        bool left = Input.IsDown(Key.Left) || Input.IsDown(Key.A) || Input.IsDown(PadButton.Left) || stick < -StickMoves;
        bool right = Input.IsDown(Key.Right) || Input.IsDown(Key.D) || Input.IsDown(PadButton.Right) || stick > StickMoves;
        // Left and right together cancel out to 0.
        car.inputTurn((right ? 1 : 0) - (left ? 1 : 0));
        car.inputBrake(Input.IsDown(Key.Space) || Input.IsDown(PadButton.South) || Input.Axis(PadAxis.LeftTrigger) > TriggerPulled);
        // Nitro answers to the press alone, while the brake above works for as long as it is held.
        car.inputAcc(Input.WasPressed(Key.Up) || Input.WasPressed(Key.W) || Input.WasPressed(PadButton.East) || Input.WasPressed(PadButton.RightShoulder));
    }

    void Show(CarPlayer car)
    {
        if (car.getLap() > laps)
        {
            // Needs the old lapStart, so it comes before the assignment that replaces it: a lap
            // begun at 30 and ended at 62.5 gives 32.5.
            last = car.getTime() - lapStart;
            (laps, lapStart, best) = (car.getLap(), car.getTime(), MathF.Min(best, last));
        }
        speed.text = $"{Speed:0} km/h";
        times.text = $"{car.getTime() - lapStart:0.0}" + (laps > 0 ? $"\n{last:0.00}   best {best:0.00}" : "");
        // The left edge stays and the width follows the nitro, clamped to 0 to 1: at 0.5 the bar
        // is 108 wide.
        nitro.Place(Right - GaugeWidth, GaugeTop, GaugeWidth * Maths.Clamp01(car.getNOS()), 12);
    }
}
