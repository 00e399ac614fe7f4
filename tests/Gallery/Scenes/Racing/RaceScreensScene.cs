/*
 * Lays out a grid of buttons over a piece of coast with a car, each opening one screen of a race
 * with made-up data. Most actions follow the same path: fill the shared entities the screen
 * belongs with, open the view by its id, then send that id an event carrying the results. Opening
 * comes before sending because the events are addressed to the view. The values written to the
 * shared managers are not put back, so an earlier button can colour what a later one shows.
 */
namespace Overdrift.Gallery;

/// <summary>Everything that frames a race, from the loading screen to the results, with invented races.</summary>
sealed class RaceScreensScene : GalleryScene
{
    const byte Stage = 1, LastLicence = 4;

    /// <summary>
    /// One instance serves every press of its button, as does poor, so a change made to it by a
    /// screen would show up the next time.
    /// </summary>
    static readonly RaceStatistics good = new()
    {
        _finalRank = 1, _eclipse_time = 112.3f, _maxSpeed = 248, _runtimeDriftDis = 612, _totalNosTime = 14.2f, _runtimeNosTime = 14.2f, _collisionTimes = 5,
    };
    static readonly RaceStatistics poor = new() { _finalRank = 5, _eclipse_time = 131.08f, _maxSpeed = 201, _runtimeDriftDis = 90, _collisionTimes = 17 };

    int buttons;

    public override void Build() => Launcher.StartLoaded(Furnish);

    void Furnish()
    {
        // Add places buttons by this count, so starting from 0 puts the first one back in the top
        // left cell if the scene is built again.
        buttons = 0;
        var track = Assets.Create("Environment/Coast")!;
        // The scene looks through its own Eye, so the camera that comes with the track is removed
        // if there is one.
        track.Find("MainCamera")?.Destroy();
        var car = Assets.Create("UI/Gallery/Parts/Car")!;
        car.LocalPosition = new(0, 3.15f, -300);
        var eye = new Node("Eye") { LocalPosition = new(-4.9f, 4.7f, -294.1f), LocalAngles = new(6, 149, 0) };
        eye.Add(new Camera { Depth = -1, FieldOfView = 44 });
        NotificationCenter.getInstance().notify(Event.ADD_GROUND_GLASS, null);
        BusinessManager.Instance._raceBiz._competitionType = StageConstant.CompetitionType.CLASICAL;

        Add("Won", () => Settle(good));
        Add("Passed", () => Settle(new() { _finalRank = 3, _eclipse_time = 120, _maxSpeed = 221, _runtimeDriftDis = 130, _collisionTimes = 3 }));
        Add("Lost", () => Settle(poor));
        Add("Loading", () => Open(ViewConstant.ViewId.BLACK_LOADING));
        Add("Items", () => Open(ViewConstant.ViewId.MATCH));
        Add("Ladder", () =>
        {
            // Registered before the request goes out, so that the answer finds its listener.
            EventCenter.Instance.regEvent(ViewConstant.ViewId.MANY_PEOPLE_RANK, ShowLadder);
            NetworkManager.Instance._tcp!._ladderHandler.matchOpponent();
        });
        Add("Crowned", () => Rank(1850, 100));
        Add("Fallen", () => Rank(430, -100));
        Add("Room", Room);
        Add("Licence", () => Test(ViewEventConstant.END_LICENSE_VICTORY, 2));
        Add("Owned", () =>
        {
            // The car that belongs to the last licence is given first, so the victory is shown to
            // a player who already has it.
            BusinessManager.Instance._mountBiz.gainCar(DaoManager.Instance._licenseDao._licenseMap[LastLicence]._carId);
            Test(ViewEventConstant.END_LICENSE_VICTORY, LastLicence);
        });
        Add("Rich", () =>
        {
            // Sets the diamonds outright, so pressing again does not add up.
            EntityManager.Instance._userEntity._propMap[UserConstant.PropType.DIAMOND] = 999;
            Test(ViewEventConstant.END_LICENSE_VICTORY, LastLicence);
        });
        Add("Failed", () => Test(ViewEventConstant.END_LICENSE_FAIL, 1));
        Add("CutIn", CutIn);
        Add("CountDown", () => XTool.Instance.StartRoutine(CountDown()));
        Add("Finish", Finish);
    }

    static void Open(ViewConstant.ViewId id, Bundle? bundle = null) => ViewManager.Instance.getView(id, bundle);

    /// <summary>
    /// The stage travels with the opening of the view, the statistics in a separate event after it.
    /// </summary>
    static void Settle(RaceStatistics statistics)
    {
        var stage = new Bundle();
        stage.PutByte("stageId", Stage);
        Open(ViewConstant.ViewId.RACESETTLE, stage);
        var end = new Bundle();
        end.PutObject("raceStatistics", statistics);
        EventCenter.Instance.send(new(ViewConstant.ViewId.RACESETTLE, ViewEventConstant.END_GAME, end));
    }

    /// <summary>As a race counts: the clock falls from 4 to its start at 0.</summary>
    static IEnumerator<object?> CountDown()
    {
        const float speed = 0.66f;
        Open(ViewConstant.ViewId.RACE_BLACK);
        Open(ViewConstant.ViewId.START);
        // The clock loses 0.66 per second, so a number lasts about 1.5 seconds and the whole run
        // from 4 to -2 about nine.
        for (float time = 4; time > -2; time -= speed * Clock.Delta)
        {
            // Adding this frame's step back gives the clock of the frame before. A fall from 3.005
            // to 2.995 turns the ceiling from 4 into 3, and that is when 3 is sent.
            int number = (int)MathF.Ceiling(time), before = (int)MathF.Ceiling(time + speed * Clock.Delta);
            // The range drops the 4 that the first pass would report and the -1 after the start;
            // the clock itself is still sent on every frame.
            if (number != before && number is >= 0 and <= 3) NotificationCenter.getInstance().notify(Event.COUNT_DOWN, number);
            NotificationCenter.getInstance().notify(Event.COUNT_DOWN_TIME, time);
            yield return null;
        }
    }

    static void Room()
    {
        const uint first = 901;
        string[] names = ["林小满", "Nova", "阿岚"];
        // The uids 901 to 903 tie three things together: the seats, the cars in the next list and
        // the progress events below. They have to stay equal.
        EntityManager.Instance._roomEntity.players = [.. names.Select((name, i) => new RoomSeatData { uid = first + (uint)i, name = name, head_icon_url = "" })];
        EntityManager.Instance._roomEntity._playersMathInfo = [.. names.Select((_, i) => new PVPPlayerData { _uid = first + (uint)i, _pvpCarId = (short)i })];
        Open(ViewConstant.ViewId.PVP_LOADING_VIEW);
        for (int i = 0; i < names.Length; i++)
        {
            var progress = new Bundle();
            progress.PutObject("uid", first + (uint)i);
            // Gives 31, 62 and 93, so the three bars differ and none reaches 100.
            progress.PutInt("process", 31 * (i + 1));
            EventCenter.Instance.send(new(ViewConstant.ViewId.PVP_LOADING_VIEW, ViewEventConstant.PROCESS, progress));
        }
    }

    /// <summary>
    /// The level goes into both the user and the race rules before the view opens; the verdict is
    /// the event type that tells victory from failure.
    /// </summary>
    static void Test(int verdict, byte level)
    {
        EntityManager.Instance._userEntity._licenseLevel = BusinessManager.Instance._raceBiz._licenseLevel = level;
        Open(ViewConstant.ViewId.LICENSE_SETTEL);
        EventCenter.Instance.send(new(ViewConstant.ViewId.LICENSE_SETTEL, verdict));
    }

    static void ShowLadder(ViewEvent e)
    {
        // Unregisters itself first, so one press of the button leads to one loading screen and
        // later events of this view are not caught.
        EventCenter.Instance.unregEvent(ViewConstant.ViewId.MANY_PEOPLE_RANK, ShowLadder);
        // Posted before the view opens, so the opponents are waiting when it does.
        NotificationCenter.getInstance().postMessage(Event.EVENT_LOADINGINFO, e._bundleData.GetObject());
        Open(ViewConstant.ViewId.LADDER_LOADING);
    }

    /// <summary>As a server settles a ranked race.</summary>
    static void Rank(int score, int change)
    {
        // The score from before the race; the change arrives only with the last event. Crowned
        // goes from 1850 to 1950, Fallen from 430 to 330.
        EntityManager.Instance._ladderEntity._integral = score;
        Open(ViewConstant.ViewId.ITEM_SETTLE);
        var user = EntityManager.Instance._userEntity;
        // The third entry carries the user's own uid as text, which marks it as the player's; the
        // fourth has no time set.
        var end = new ItemEndData { _rank = { new() { _name = "Nova", _time = 92.4f }, new() { _name = "阿岚", _time = 93.11f }, new() { _name = user._name, _id = $"{user.uid}", _time = 95 }, new() { _name = "糯米" } } };
        // Switched off for this one send only, and then set to true whatever it was before.
        DebugConfig.s_isConsoleGame = false;
        EventCenter.Instance.send(ViewConstant.ViewId.ITEM_SETTLE, ViewEventConstant.ITEM_SETTLE, (Bundle.defaultKey, end));
        DebugConfig.s_isConsoleGame = true;
        var paid = new LadderSettleRespMsg { gold = 700, refit = 70, addIntegral = change, integral = score + change };
        EventCenter.Instance.send(ViewConstant.ViewId.ITEM_SETTLE, ViewEventConstant.ITEM_SETTLE_RESPOND, (Bundle.defaultKey, paid));
    }

    static void CutIn()
    {
        Open(ViewConstant.ViewId.RACE_CUT_IN);
        Tell(ViewEventConstant.CUTIN_INFO, new AttackInfo { _laugh = 0, _laughName = "林小满", _cry = 1, _cryName = "糯米", _itemId = 3 });
        Tell(ViewEventConstant.CUTIN_INFO, new AttackInfo { _laugh = 2, _laughName = "Nova", _cry = 3, _cryName = "林小满", _itemId = 8 });
        // The cast decides the boxed type: a bare 3 would travel as an int, and unboxing that as a
        // short throws.
        Tell(ViewEventConstant.CUTIN_CARINFO, (short)3);

        static void Tell(int type, object what)
        {
            var bundle = new Bundle();
            bundle.PutObject(what);
            EventCenter.Instance.send(new(ViewConstant.ViewId.RACE_CUT_IN, type, bundle));
        }
    }

    static void Finish()
    {
        Open(ViewConstant.ViewId.FINISH_BLACK);
        EventCenter.Instance.send(ViewConstant.ViewId.FINISH_BLACK, ViewEventConstant.FINSH_BLACK_SHOW, (EventDataKey.RACE_SCENELOADER, null), (EventDataKey.RACE_IS_WIN, true));
    }

    void Add(string name, Action pressed)
    {
        const int inRow = 8;
        // Quotient and remainder give the cell: Room is the ninth button, so 8 becomes row 1,
        // column 0, at 12, 68.
        var (row, column) = Math.DivRem(buttons++, inRow);
        GalleryButton.AddToGame(name, 12 + 139 * column, 12 + 56 * row, 136, 48, pressed);
    }
}
