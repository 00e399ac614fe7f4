using System.Numerics;

namespace Overdrift.Tests;

/// <summary>Races that are no stages: driving tests, lessons, the ladder, and those that cannot be run.</summary>
public class OtherRaceTests : LoadedGame
{
    [Fact]
    public void Getting_past_the_examiner_earns_the_licence()
    {
        var told = new List<int>();
        EventCenter.Instance.regEvent(ViewConstant.ViewId.LICENSE_SETTEL, e => told.Add(e._eventType));
        Assert.True(new HeadlessRace(Rules._raceBiz.initLicense(1)!).Finish());
        Assert.Equal((true, false, 1), (Rules._raceBiz._isWin, Rules._raceBiz._isLicenseFail, State._userEntity._licenseLevel));
        Assert.Equal([ViewEventConstant.END_LICENSE_SHOW_VICTORY_INFOR, ViewEventConstant.END_LICENSE_VICTORY], told);
    }

    [Fact]
    public void An_examiner_who_drives_away_fails_the_player()
    {
        var race = new HeadlessRace(Rules._raceBiz.initLicense(1)!);
        Loop.RunSeconds(11);
        Assert.False(race.IsOver);
        race.Hud.Driver = null;
        (race.Hud._carDir, race.Hud._isDirt) = (1, true);
        Assert.True(race.Finish());
        Assert.Equal((false, true, 0), (Rules._raceBiz._isWin, Rules._raceBiz._isLicenseFail, State._userEntity._licenseLevel));
    }

    [Fact]
    public void A_lesson_ends_where_its_way_ends()
    {
        State._guideEntity._unfinish = [100, 101];
        Assert.True(new HeadlessRace(Rules._raceBiz.initTextbook(100)!).Finish());
        Assert.Equal([101], State._guideEntity._unfinish);
    }

    [Fact]
    public void Without_a_race_the_player_stays_and_is_told()
    {
        Log.Strict = false;
        foreach (var race in new[] { Rules._raceBiz.initRace(99), Rules._raceBiz.initRace(0), Rules._raceBiz.initLicense(99), Rules._raceBiz.initTextbook(1) })
            Assert.False(Rules._raceBiz.enterRace(race));
        Loop.Run(5);
        Assert.Equal((int)SceneType.MAINSCENE, Scenes.Current);
        Assert.Single(CommonViewManager.Instance._tipViewList);
    }

    public static TheoryData<string, Action<RaceData>> Faults => new()
    {
        { "there is no track \"Nowhere\"", race => race._prefab = "Nowhere" },
        { "has no waypoints \"Nowhere\"", race => race._wayInfo = "Nowhere" },
        { "0 places for 5 cars", race => race._competitionData!._carPosition = "Nowhere" },
        { "Ghost/nobody.qv", race =>
            {
                race._raceType = StageConstant.CompetitionType.LICENSE;
                race._competitionData = new LicenseCompetitionData { _ghostFile = "Ghost/nobody.qv", _lap = 1, _carPosition = race._competitionData!._carPosition };
            } },
    };

    [Theory]
    [MemberData(nameof(Faults))]
    public void A_race_that_cannot_be_run_leads_back_to_the_lobby_and_says_why(string reason, Action<RaceData> spoil)
    {
        Log.Strict = false;
        var lines = Logged(() =>
        {
            var race = Rules._raceBiz.initRace(1)!;
            spoil(race);
            Rules._raceBiz.enterRace(race);
            Assert.True(HeadlessRace.RunUntil(() => Scenes.Current == (int)SceneType.RACESCENE, 1));
            Assert.True(HeadlessRace.RunUntil(() => Scenes.Current == (int)SceneType.MAINSCENE, 10));
        });
        Assert.Contains(lines, line => line.StartsWith("the race cannot be run", StringComparison.Ordinal) && line.Contains(reason));
        Assert.Single(CommonViewManager.Instance._tipViewList);
    }

    [Fact]
    public void A_recorded_drive_can_be_raced_against()
    {
        GhostData4Des._isGhost = true;
        try
        {
            var race = new HeadlessRace(Rules._raceBiz.initRace(0)!);
            Assert.True(race.Finish());
        }
        finally { GhostData4Des._isGhost = false; }
        using var file = PathHelper.OpenFile(PathHelper.GetFilePath(GhostData4Des._path));
        Assert.True(file!.Length > 10_000);
        Assert.True(HeadlessRace.RunUntil(() => Scenes.Current == (int)SceneType.MAINSCENE, 5));
    }

    [Fact]
    public void Developers_try_a_room_s_race_alone()
    {
        GhostData4Des._isPVPTest = true;
        try
        {
            var race = new HeadlessRace(Rules._raceBiz.initRace(1)!);
            var cars = Assert.IsType<RaceControllerPVPTest>(race.Controller).getCars();
            Assert.Equal([0, 5, 10, 15], cars.Select(car => MathF.Round(Vector3.Distance(car.getTarget()!.Position, cars[0].getTarget()!.Position))));
            Assert.True(cars[0].isPlayer());

            // Nobody touches the wheel.
            race.Hud.Driver = null;
            Assert.False(race.Hud.IsQteOpen);
            Assert.True(HeadlessRace.RunUntil(() => race.Hud.IsQteOpen, 30));
            Assert.InRange(cars[0].getTotalRemainDistance() / cars[0].getWpTrack()!._totalLength, 0.97f, 0.98f);
            Assert.True(race.Finish());
            Assert.Equal(1, cars.Single(car => car.isPlayer()).getLap());
        }
        finally { GhostData4Des._isPVPTest = false; }
    }

    [Theory]
    [InlineData(StageConstant.CompetitionType.ITEM_NORMAL, "PVE道具赛")]
    [InlineData(StageConstant.CompetitionType.PVP_TEST, "PVPTest")]
    public void Trials_on_a_stage_s_track_end_like_it_but_are_no_try_of_it(StageConstant.CompetitionType type, string name)
    {
        const byte stage = 1;
        int results = 0;
        EventCenter.Instance.regEvent(ViewConstant.ViewId.RACESETTLE, e => results += e._bundleData.GetObject(EventDataKey.RACE_STATISTICS) is RaceStatistics ? 1 : 0);
        var set = Rules._raceBiz.initRace(stage)!;
        set._competitionData = Tables._stageDao._itemList.First(row => row._mapId == set._mapId);
        set._raceType = Rules._raceBiz._competitionType = type;
        Assert.Contains(name, Logged(() => Assert.True(new HeadlessRace(set).Finish())));
        Assert.Equal((1, false), (results, State._logEntity._try.ContainsKey(stage)));
    }

    [Theory]
    [InlineData(1, 1, false, false)]
    [InlineData(2, 2, false, true)]
    [InlineData(4, 4, false, true)]
    [InlineData(4, 4, true, true)]
    public void The_result_of_a_test(byte held, byte driven, bool owned, bool hasBefore)
    {
        (State._userEntity._licenseLevel, Rules._raceBiz._licenseLevel) = (held, driven);
        if (owned) Rules._mountBiz.gainCar(Tables._licenseDao._licenseMap[driven]._carId);
        ViewManager.Instance.getView(ViewConstant.ViewId.LICENSE_SETTEL);
        var screen = ViewManager.Instance._UIRoot2D.Find("Pop/LicenseSettleView")!;
        Assert.False(screen.Active);
        EventCenter.Instance.send(new(ViewConstant.ViewId.LICENSE_SETTEL, ViewEventConstant.END_LICENSE_SHOW_VICTORY_INFOR));
        Loop.Run(2);
        Assert.Equal((true, false), (Shown("UnFailBg"), Shown("VictoryBg")));
        EventCenter.Instance.send(new(ViewConstant.ViewId.LICENSE_SETTEL, ViewEventConstant.END_LICENSE_VICTORY));
        Loop.Run(2);
        Assert.Equal((false, true), (Shown("UnFailBg"), Shown("VictoryBg")));
        Assert.Equal((hasBefore, hasBefore, !hasBefore), (Shown("VictoryBg/Victory/CurIcon"), Shown("VictoryBg/Victory/Arrow"), Shown("VictoryBg/Victory/Tip")));
        Assert.Equal((!owned, owned, driven == 4 && !owned), (Shown("VictoryBg/CarPos/Bg/PriceBg"), Shown("VictoryBg/CarPos/Bg/Owned"), Shown("VictoryBg/CarPos/Bg/ExtraProp")));

        bool Shown(string path) => screen.Need(path)!.ActiveInTree;
    }

    [Fact]
    public void Who_fails_a_test_is_home_after_three_seconds()
    {
        Rules._raceBiz._licenseLevel = 1;
        ViewManager.Instance.getView(ViewConstant.ViewId.LICENSE_SETTEL);
        EventCenter.Instance.send(new(ViewConstant.ViewId.LICENSE_SETTEL, ViewEventConstant.END_LICENSE_FAIL));
        Loop.RunSeconds(2.9f);
        Assert.False(SceneManager.Instance.IsLoadingScene);
        Assert.True(HeadlessRace.RunUntil(() => SceneManager.Instance.IsLoadingScene, 0.2f));
    }
}
