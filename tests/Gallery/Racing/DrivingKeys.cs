namespace Overdrift.Gallery;

/// <summary>H hands the race's keys to somebody who can drive, and takes them back. Real keys are pressed, as <see cref="HandView"/> would drive.</summary>
sealed class DrivingKeys : Component
{
    readonly Dictionary<Key, bool> held = new() { [Key.Left] = false, [Key.Right] = false, [Key.Space] = false, [Key.Up] = false };
    HandView? hand;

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
        if (Input.WasPressed(Key.H)) hand = hand == null ? new() : null;
        var race = Scenes.FindAll<Just4Test>().FirstOrDefault()?.controller;
        bool drives = hand != null && race is { _isGameEnd: 0 } && race.getPlayerCar() != null;
        if (drives)
        {
            hand!.setCarBaseList(race!.getCars());
            hand.OnUpdate();
        }
        Hold(Key.Left, drives && hand is { _carDir: < 0 });
        Hold(Key.Right, drives && hand is { _carDir: > 0 });
        Hold(Key.Space, drives && hand is { _isDirt: true });
        Hold(Key.Up, drives && hand is { isAcc: true });
    }

    void Hold(Key key, bool down)
    {
        if (held[key] == down) return;
        held[key] = down;
        if (down) Input.Press(key);
        else Input.Release(key);
    }
}
