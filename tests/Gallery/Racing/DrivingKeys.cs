namespace Overdrift.Gallery;

/// <summary>H hands the race's keys to somebody who can drive, and takes them back. Real keys are pressed, as a decent driver would.</summary>
sealed class DrivingKeys : Component
{
    readonly Dictionary<Key, bool> held = new() { [Key.Left] = false, [Key.Right] = false, [Key.Space] = false, [Key.Up] = false };
    Hand? hand;
    bool drives;

    /// <summary>It stays through all scenes to come.</summary>
    public static Node Lay()
    {
        var node = new Node("Hand");
        node.Keep();
        node.Add<DrivingKeys>();
        return node;
    }

    public override void OnFrame()
    {
        if (Input.WasPressed(Key.H)) drives = !drives;
        var race = Scenes.FindAll<Just4Test>().FirstOrDefault()?.controller;
        if (!drives || race is not { _isGameEnd: 0 } || race.getPlayerCar() is not CarPlayer car) hand = null;
        else if (hand?.Car != car) hand = new(car, Skill.Decent);
        hand?.Look();
        Hold(Key.Left, hand is { Turn: < 0 });
        Hold(Key.Right, hand is { Turn: > 0 });
        Hold(Key.Space, hand is { Brakes: true });
        Hold(Key.Up, hand is { Burns: true });
    }

    void Hold(Key key, bool down)
    {
        if (held[key] == down) return;
        held[key] = down;
        if (down) Input.Press(key);
        else Input.Release(key);
    }
}
