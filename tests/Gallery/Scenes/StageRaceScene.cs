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
        DrivingKeys.Lay().Add<Chooser>();
    }));

    static void Enter(int stage)
    {
        RandomUtil.Repeat(1);
        var rules = BusinessManager.Instance._raceBiz;
        rules.enterRace(stage == 0 ? rules.initLicense(1) : rules.initRace((byte)stage));
    }

    sealed class Chooser : Component
    {
        public override void OnFrame()
        {
            for (int i = 0; i < 9; i++)
                if (Input.WasPressed(Key.Digit1 + i)) Enter(i + 1);
            if (Input.WasPressed(Key.Digit0)) Enter(0);
        }
    }
}
