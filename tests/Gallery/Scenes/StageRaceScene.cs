namespace Overdrift.Gallery;

/// <summary>
/// Stages of the career, from the loading screen on, with the game's own keys: 1 to 9 choose another stage, 0 a driving test.
/// H hands the keys to somebody who can drive, and takes them back.
/// </summary>
sealed class StageRaceScene : GalleryScene
{
    /// <summary>The first one with five rivals.</summary>
    const byte Stage = 2;

    public override void Build() => Career.Start(() => XTool.DelayCall(0.1f, () =>
    {
        Enter(Stage);
        var hand = new Node("Hand");
        hand.Keep();
        hand.Add(new Keyboard());
    }));

    static void Enter(int stage)
    {
        RandomUtil.Repeat(1);
        var rules = BusinessManager.Instance._raceBiz;
        rules.enterRace(stage == 0 ? rules.initLicense(1) : rules.initRace((byte)stage));
    }

    /// <summary>Presses real keys, as <see cref="HandView"/> would drive.</summary>
    sealed class Keyboard : Component
    {
        readonly Dictionary<Key, bool> held = new() { [Key.Left] = false, [Key.Right] = false, [Key.Space] = false, [Key.Up] = false };
        HandView? hand;

        public override void OnFrame()
        {
            for (int i = 0; i < 9; i++)
                if (Input.WasPressed(Key.Digit1 + i)) Enter(i + 1);
            if (Input.WasPressed(Key.Digit0)) Enter(0);
            if (Input.WasPressed(Key.H)) hand = hand == null ? new() : null;
            var race = Scenes.FindAll<Just4Test>().FirstOrDefault()?.controller;
            if (hand != null && race?.getPlayerCar() != null)
            {
                hand.setCarBaseList(race.getCars());
                hand.OnUpdate();
            }
            Hold(Key.Left, hand is { _carDir: < 0 });
            Hold(Key.Right, hand is { _carDir: > 0 });
            Hold(Key.Space, hand is { _isDirt: true });
            Hold(Key.Up, hand is { isAcc: true });
        }

        void Hold(Key key, bool down)
        {
            if (held[key] == down) return;
            held[key] = down;
            if (down) Input.Press(key);
            else Input.Release(key);
        }
    }
}
