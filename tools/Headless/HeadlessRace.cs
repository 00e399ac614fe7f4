namespace Overdrift.Tools;

/// <summary>
/// A whole race of the real game from data alone, without a window or screens and as fast as the machine can: same scene,
/// same load steps, same rules. The same seed gives the same race.
/// </summary>
/// <example><code>
/// HeadlessGame.Start();
/// var race = HeadlessRace.Stage(1);
/// race.Finish();
/// </code></example>
public sealed class HeadlessRace
{
    const float LoadsWithin = 30, ResultsWithin = 4;

    /// <summary>Null until the race has been taken from the mailbox.</summary>
    public RaceControllerPVE? Controller => driver?.controller as RaceControllerPVE;
    public HandView Hud { get; } = new();
    readonly Just4Test? driver;

    /// <summary>Starts a stage of the career in the player's car, or in any other as it leaves the works.</summary>
    public static HeadlessRace Stage(byte id, short? car = null, int seed = 1)
    {
        RandomUtil.Repeat(seed);
        if (car is { } chosen) EntityManager.Instance._mountEntity._lastUseCar = BusinessManager.Instance._mountBiz.getCarInfoByID(chosen);
        return new(BusinessManager.Instance._raceBiz.initRace(id) ?? throw new ArgumentException($"stage {id} cannot be raced"), seed);
    }

    /// <summary>Starts a ladder race, with items on the road.</summary>
    public static HeadlessRace Ladder(int track, int seed = 1)
    {
        RandomUtil.Repeat(seed);
        return new(LadderRace.SetUp(track), seed);
    }

    /// <summary>Starts any race that was set up.</summary>
    public HeadlessRace(RaceData race, int mood = 1)
    {
        Hud.Mood = mood;
        BusinessManager.Instance._raceBiz.post(race);
        NotificationCenter.getInstance().postMessage(Event.UI_RACE_POST, Hud);
        Scenes.Load((int)SceneType.RACESCENE);
        Loop.Run(1);
        driver = Scenes.FindAll<Just4Test>().Single();
        if (!RunUntil(() => driver.IsRacing, LoadsWithin)) throw new InvalidOperationException("the race did not load");
    }

    public bool IsOver => Controller is not { _isGameEnd: 0 };

    /// <summary>False when the time was up first.</summary>
    public static bool RunUntil(Func<bool> done, float within)
    {
        for (double end = Clock.UnscaledNow + within; !done(); Loop.Run(1))
            if (Clock.UnscaledNow > end) return false;
        return true;
    }

    /// <summary>Races to the end and on until all results were told. False when it never ended.</summary>
    public bool Finish(float within = 600)
    {
        bool ended = RunUntil(() => IsOver, within);
        Loop.RunSeconds(ResultsWithin);
        return ended;
    }

    /// <summary>Back to an empty scene, as the lobby would find it.</summary>
    public static void Leave()
    {
        ViewManager.Instance._popUpViewManager.closeAll();
        Scenes.Load((int)SceneType.EMPTYSCENE);
        Loop.Run(1);
    }
}
