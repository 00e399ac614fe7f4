namespace Overdrift.Desktop;

/// <summary>H hands the race's keys to somebody who can drive, and takes them back. Real keys are pressed, as a decent driver would.</summary>
public sealed class DrivingKeys : Component
{
    /// <summary>Of thumbs and fingers on a gamepad; no stick rests quite in its middle.</summary>
    const float Pushed = 0.9f, Pulled = 0.9f, Rests = 0.08f;

    readonly Dictionary<Key, bool> held = new() { [Key.Left] = false, [Key.Right] = false, [Key.Space] = false, [Key.Up] = false };
    Human? hand;
    /// <summary>Nobody drives two races alike.</summary>
    int races;

    /// <summary>Somebody who can drive is at the wheel.</summary>
    public bool Drives { get; set; }

    /// <summary>Where he has one, he leaves the keys alone.</summary>
    internal SofaPad? Pad { get; set; }

    /// <summary>It stays through all scenes to come.</summary>
    public static DrivingKeys Lay()
    {
        var node = new Node("Hand");
        node.Keep();
        return node.Add<DrivingKeys>();
    }

    public override void OnFrame()
    {
        if (Input.WasPressed(Key.H)) Drives = !Drives;
        var race = Scenes.FindAll<Just4Test>().FirstOrDefault()?.controller;
        if (!Drives || race is not { _isGameEnd: 0 } || race.getPlayerCar() is not CarPlayer car) hand = null;
        else if (hand?.Car != car) hand = new(car, ++races);
        hand?.Look();
        Hold(Key.Left, hand is { Turn: < 0 });
        Hold(Key.Right, hand is { Turn: > 0 });
        Hold(Key.Space, hand is { Brakes: true });
        // Nitro comes when its key is let go.
        Hold(Key.Up, hand is { Burns: true } && !held[Key.Up]);
    }

    void Hold(Key key, bool down)
    {
        if (held[key] == down) return;
        held[key] = down;
        if (Pad is { IsIn: true } pad)
        {
            if (key == Key.Up) pad.Set(PadButton.South, down);
            else if (key == Key.Space) pad.Pull(PadAxis.LeftTrigger, down ? Pulled : 0);
            else pad.Move(PadAxis.LeftX, held[Key.Right] ? Pushed : held[Key.Left] ? -Pushed : Rests);
            return;
        }
        if (down) Input.Press(key);
        else Input.Release(key);
    }
}
