namespace Overdrift.Gallery;

/// <summary>
/// Stages of the career, from the loading screen on, with the game's own keys: 1 to 9 choose another stage, 0 a driving test, L a race of the ladder, T a lesson,
/// G the recording of an examiner's drive, P a trial of what races of a room are made of; P again ends the trials.
/// F flies the camera round the car.
/// H hands the keys to somebody who can drive, and takes them back.
/// </summary>
sealed class StageRaceScene : GalleryScene
{
    /// <summary>The first one with five rivals.</summary>
    const byte Stage = 2;

    public override void Build() => Launcher.StartLoaded(() => XTool.DelayCall(0.1f, () =>
    {
        LifeCycleManager.Instance._isEnterMain = true;
        Enter(Stage);
        DrivingKeys.Lay().Node.Add<Chooser>();
    }));

    static void Enter(int stage)
    {
        RandomUtil.Repeat(1);
        var rules = BusinessManager.Instance._raceBiz;
        rules.enterRace(stage == 0 ? rules.initLicense(1) : rules.initRace((byte)stage));
    }

    static void EnterLadder()
    {
        var race = LadderRace.SetUp(1);
        NotificationCenter.getInstance().postMessage(Event.EVENT_LOADINGINFO, race);
        BusinessManager.Instance._raceBiz.enterRace(race);
    }

    sealed class Chooser : Component
    {
        const byte Lesson = 100;

        static RaceBiz rules => BusinessManager.Instance._raceBiz;

        public override void OnFrame()
        {
            for (int i = 0; i < 9; i++)
                if (Input.WasPressed(Key.Digit1 + i)) Enter(i + 1);
            if (Input.WasPressed(Key.Digit0)) Enter(0);
            if (Input.WasPressed(Key.T)) rules.enterRace(rules.initTextbook(Lesson));
            if (Input.WasPressed(Key.G)) Record();
            if (Input.WasPressed(Key.P)) Try();
            if (Input.WasPressed(Key.F)) Scenes.FindAll<Just4Test>().FirstOrDefault()?.controller?._camera?.changeState(CameraState.StartRoam);
            if (Input.WasPressed(Key.L)) EnterLadder();
        }

        static void Try()
        {
            GhostData4Des._isPVPTest = !GhostData4Des._isPVPTest;
            Enter(Stage);
        }

        /// <summary>The switch is for this one race: the next one is raced again.</summary>
        static void Record()
        {
            GhostData4Des._isGhost = true;
            rules.enterRace(rules.initGhost());
            XTool.Instance.StartRoutine(SwitchBack());
        }

        static IEnumerator<object?> SwitchBack()
        {
            yield return Wait.Until(() => Scenes.FindAll<Just4Test>().Any(race => race.controller is RaceControllerGhost));
            GhostData4Des._isGhost = false;
        }
    }
}
