namespace Overdrift.Gallery;

/// <summary>Attaches the tuning tools to every race that starts, before it is loaded.</summary>
sealed class RaceBench : Component
{
    const byte Stage = 2;
    /// <summary>Frames from one look at the drivers to the next.</summary>
    const int Watch = 15;

    Just4Test? race;
    RaceConfig? config;
    int laps = 2;

    public static void Open() => Launcher.StartLoaded(static () => XTool.DelayCall(0.1f, static () =>
    {
        LifeCycleManager.Instance._isEnterMain = true;
        DrivingKeys.Lay().Node.Add<RaceBench>();
        var rules = BusinessManager.Instance._raceBiz;
        rules.enterRace(rules.initRace(Stage));
    }));

    public override void OnFrame()
    {
        if (config != null && config.Node.IsAlive()) laps = config._lap;
        if (race == null || !race.Node.IsAlive())
        {
            race = Scenes.FindAll<Just4Test>().FirstOrDefault();
            if (race != null) Attach();
        }
        if (Clock.FrameCount % Watch == 0 && race is { IsRacing: true, controller: RaceControllerPVE drivers }) drivers.npcSpeedTest();
    }

    void Attach()
    {
        // Only the laps that were chosen last count.
        while (NotificationCenter.getInstance().recvMessage(Event.TEST_LAP) != null) { }
        var tools = new Node("Tuning");
        config = tools.Add(new RaceConfig { _lap = laps });
        FieldPanel.Open(config, tools.Add<NpcSpeed>(), tools.Add<CarEquation>(), tools.Add<CameraTest>(), tools.Add(new InputLog(race!)));
    }
}
