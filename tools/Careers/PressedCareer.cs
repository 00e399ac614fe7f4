/*
 * Plays a career by finding buttons in the node tree, clicking them and running the game loop
 * between clicks. Run hands a seed to Play, which starts a new game and repeats races until the
 * career is complete, the race limit is reached or a wait runs out. Both kinds of race end in
 * Spend, which collects rewards, takes tests, shops by the advice of Shopper and records the
 * entry. Press and Until do the waiting, and screen paths mostly begin at the main view, so each
 * errand has to end with GoHome before the next one starts. Wallet, cars and drivers are read
 * straight from the game's entities.
 */
using System.Globalization;
using static Overdrift.Tables.ModConstant;
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Tools;

/// <summary>
/// A new player's whole career in the real game, without a window: every race is driven by its keys, and all that is won, bought
/// and learnt is pressed on the game's own screens.
/// </summary>
sealed class PressedCareer
{
    /// <summary>
    /// MostRaces and RacesOfADay count ladder races too, as those are also entered in the career.
    /// </summary>
    const int MostRaces = 150, RacesOfADay = 10, TriesBeforeChange = 2;
    /// <summary>Seconds of the game's time.</summary>
    const float Patience = 20, LongestRace = 500;
    /// <summary>Frames between two looks at the screen.</summary>
    const int Glance = 6;

    readonly CareerCurve career = new();
    /// <summary>
    /// Shared by all the errands of one Spend, which empties it first; Drive, Refit, TakeRewards
    /// and TakeTests add to it themselves, while Shop adds for BuyCar and Train.
    /// </summary>
    readonly List<string> bought = [];
    /// <summary>
    /// The game's calendar. It starts at the real time, and only SignIn moves it on, a day at a
    /// time.
    /// </summary>
    DateTime date = DateTime.UtcNow;

    static BusinessManager rules => BusinessManager.Instance;
    static EntityManager state => EntityManager.Instance;
    static Wallet wallet => state._userEntity._propMap;

    public static int Run(string[] luck)
    {
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        var run = new PressedCareer();
        // Exactly one word is taken as the seed, otherwise it is 1. A wait that ran out arrives
        // here as an exception, so the summary below is still printed with the races driven so
        // far.
        try { run.Play(luck is [var seed] ? int.Parse(seed) : 1); }
        catch (InvalidOperationException e) { Console.WriteLine(e.Message); }
        Console.WriteLine($"{(run.career.IsComplete ? "the last stage is won" : "the career got stuck")} after {run.career.Races.Count} races; stages open after {string.Join(' ', run.career.OpenedAfter)}");
        return run.career.IsComplete ? 0 : 1;
    }

    void Play(int seed)
    {
        Loop.Reset();
        FreshStart.Run();
        Launcher.Saves = null;
        Launcher.StartInLobby();
        RandomUtil.Repeat(seed);
        // The lambda reads the field at each call, so a later change of date reaches the game
        // without setting the clock again.
        DateTimeUtil.Clock = () => date;
        DrivingKeys.Lay().Drives = true;
        Until(() => LookTree.FindShown("MainView") != null, "the lobby");
        Console.WriteLine("race  stage car/wanted      earned    gold   mod  dia  pressed");
        // Counts stage races lost in a row: with TriesBeforeChange at 2, the ladder follows the
        // second, fourth and sixth loss, and a win starts again from 0. How the ladder race ends
        // doesn't touch the count.
        for (int lost = 0; !career.IsComplete && career.Races.Count < MostRaces;)
        {
            if (career.Races.Count % RacesOfADay == 0) SignIn();
            lost = Race() ? 0 : lost + 1;
            if (lost > 0 && lost % TriesBeforeChange == 0) RaceForTheLadder();
        }
    }

    // ---- Hands and eyes -----------------------------------------------------------------------------------------------

    static Node? Ready(string path) => LookTree.FindShown(path) is { } node && node.Get<Button>() is { Reachable: true } ? node : null;

    /// <summary>
    /// Time is the game's, so it passes only through the frames run here. The condition is asked
    /// before the deadline, so one that already holds costs no frame. It is asked again at every
    /// glance, which lets GoHome do its work inside it.
    /// </summary>
    static void Until(Func<bool> done, string what, float within = Patience)
    {
        for (double end = Clock.UnscaledNow + within; !done(); Loop.Run(Glance))
            if (Clock.UnscaledNow > end) throw new InvalidOperationException($"{what} did not happen");
    }

    static void Press(string path, float within = Patience)
    {
        Node? button = null;
        // The lambda keeps the node it found, so what gets clicked is the very button that was
        // reachable at the last look.
        Until(() => (button = Ready(path)) != null, $"pressing {path}", within);
        Touches.Click(button!);
        Loop.Run(Glance);
    }

    /// <summary>From wherever the player is: closes what lies on top, taps results away, and waits for what comes by itself.</summary>
    static void GoHome() => Until(() =>
    {
        if (Ready("MainView/BottonBtn/CompeteBtn") != null && BackKey.button == null) return true;
        // Going back comes first; only when that does nothing is one button tapped, the first one
        // reachable in this order. The next look decides whether that was enough.
        if (!BackKey.goBack() && (Ready("SureBtn/Button") ?? Ready("SureBtn/Btn") ?? Ready("RaceSettle/ScreenBtn") ?? Ready("ItemSettle/Btn")) is { } next) Touches.Click(next);
        Loop.Run(5 * Glance);
        return false;
    }, "coming home", 3 * Patience);

    // ---- A day of a player --------------------------------------------------------------------------------------------

    void SignIn()
    {
        // The first sign-in, before any race, belongs to the starting day.
        if (career.Races.Count > 0) date = date.AddDays(1);
        // Read before the press, because the buttons count from 1: after two sign-ins it is Day3.
        int day = state._signInEntity._signInTimes + 1;
        Until(() => LookTree.FindShown("SignInView") != null || !rules._signInBiz.isCanSignInToady(), "the sign-in");
        if (LookTree.FindShown("SignInView") != null) Press($"Day{day}/Btn");
        Loop.RunSeconds(1);
        GoHome();
    }

    bool Race()
    {
        // Stage, rating and gold are noted before the start, since the race and the shopping after
        // it can change them.
        byte id = rules._stageBiz.getCurUnlockMaxStage();
        int rating = Shopper.Rating, gold = wallet[PropType.GOLD];
        Press("MainView/BottonBtn/CompeteBtn");
        Press("LevelView/Bg/GoBtn");
        Until(() => LookTree.FindShown("RaceSettle/ScreenBtn") != null, $"the end of stage {id}", LongestRace);
        Loop.RunSeconds(4);
        // Taken before Spend, so that purchases don't lower it.
        int earned = wallet[PropType.GOLD] - gold;
        // Stages are numbered from 1 and the list from 0; the first star stands for the win.
        bool isWon = state._stageEntity._stageInfoList[id - 1]._gainStarMap[0];
        GoHome();
        Spend(id, rating, DaoManager.Instance._stageDao._stageList[id - 1]._recommendPR, isWon, earned);
        return isWon;
    }

    /// <summary>For a change, and for parts.</summary>
    void RaceForTheLadder()
    {
        int rating = Shopper.Rating, gold = wallet[PropType.GOLD];
        Press("MainView/BottonBtn/RankingBtn");
        Until(() => Ready("ConfirmBtn") != null || Ready("MatchBtn/Btn") != null, "the ladder");
        // The name has to be confirmed before the match button can be pressed.
        if (LookTree.FindShown("RandomNameView") != null)
        {
            Press("RandomBtn");
            Press("ConfirmBtn");
        }
        Press("MatchBtn/Btn");
        Press("SupplyBg/Next");
        Until(() => Ready("ItemSettle/Btn") != null, "the end of a ladder race", LongestRace);
        GoHome();
        // Stage 0 and wanted 0 mark a ladder race. It is entered as not won, so Shop plans without
        // savings.
        Spend(0, rating, 0, false, wallet[PropType.GOLD] - gold);
    }

    /// <summary>
    /// Rewards and tests come before Shop, so that whatever they bring is in the wallet when it
    /// chooses. The entry shows the wallet after shopping and gets its own copy of the list, which
    /// the next call clears.
    /// </summary>
    void Spend(int stage, int rating, int wanted, bool isWon, int earned)
    {
        bought.Clear();
        TakeRewards();
        TakeTests();
        Shop(earned, isWon);
        var race = new RaceEntry(career.Races.Count + 1, stage, rating, wanted, isWon, earned, wallet[PropType.GOLD], wallet[PropType.MOD], wallet[PropType.DIAMOND], [.. bought]);
        career.Add(race);
        Console.WriteLine(race);
    }

    /// <summary>A red dot says that a reward waits.</summary>
    void TakeRewards()
    {
        if (!rules._achievementBiz.checkIsFinishAchievement()) return;
        Press("Reward/Reward");
        Press("RewardDropDown/Achieve");
        Until(() => Ready("AchievemenView/bg/TotalBg/CloseBtn") != null, "the list of goals");
        for (; Ready("List_0/bg/Button") is { } claim; Until(() => LookTree.FindShown("GainPropView") == null, "the end of the award"))
        {
            // The name is read before the click, while the row still shows this goal; the next
            // turn looks at List_0 again.
            bought.Add(LookTree.FindShown("List_0/bg/des")!.Get<Text>()!.text);
            Touches.Click(claim);
            Loop.Run(Glance);
        }
        GoHome();
    }

    void TakeTests()
    {
        // A failed test uses up a try as well, so a test that is too hard can't hold up the
        // career.
        for (int tries = 0; tries < 3 && LookTree.FindShown("LicenseBtn/New") != null; tries++)
        {
            Press("MainView/BottonBtn/LicenseBtn");
            Press("LicenseView/Bottom/GoBtn");
            Until(() => Ready("LicenseSettleView/VictoryBg/SureBtn/Btn") != null || Ready("LicenseView/Bottom/GoBtn") != null, "the end of the test", LongestRace);
            if (!rules._raceBiz._isLicenseFail) bought.Add(DaoManager.Instance._licenseDao._licenseMap[state._userEntity._licenseLevel]._name);
            GoHome();
        }
    }

    // ---- Spending -----------------------------------------------------------------------------------------------------

    void Shop(int earned, bool isContent)
    {
        // After a win that earned 500 with 2000 in the wallet, savings are 1500 and Choose looks
        // at prices up to 3500. If it picks a car for 3000, the loop ends and the gold is kept.
        // After a loss only what can be paid now counts.
        int savings = isContent ? Shopper.Patience * earned : 0;
        while (Shopper.Choose(savings) is { } offer && offer.Price <= wallet[PropType.GOLD])
        {
            if (offer.Car is { } car) BuyCar(car);
            else Train(offer.Driver!.Value);
            bought.Add(offer.Name);
        }
        // Boxes come before the choice of car, because Fastest rates each car with the best parts
        // owned.
        if (Unfitted.Any() || CanOpenBox) Refit();
        if (Shopper.Fastest is var fastest && fastest != state._mountEntity.getLastCar()._carID) Drive(fastest);
    }

    static void ShowCar(short car)
    {
        Press("MainView/CloseUp");
        GarageView garage() => (GarageView)ViewManager.Instance._firstViewManager._curView!;
        Until(() => Ready("GarageView/Right") != null, "the garage");
        // Turns in one direction until the wanted car is up; the half second lets the view change
        // before it is asked again.
        while (garage()._selectCar._carID != car)
        {
            Press("GarageView/Right");
            Loop.RunSeconds(0.5f);
        }
    }

    /// <summary>A car that was a present.</summary>
    void Drive(short car)
    {
        ShowCar(car);
        Press("GarageView/UseBtn");
        GoHome();
        bought.Add($"drives {rules._mountBiz.getCarName(car)}");
        // Unfitted looks at the car in use, which is now another one, so parts already owned may
        // have to be fitted again.
        if (Unfitted.Any()) Refit();
    }

    static void BuyCar(short car)
    {
        ShowCar(car);
        Press("GarageView/BuyNode/BuyBtn");
        Press("SureBtn/Button");
        GoHome();
    }

    static readonly (ModType Type, string Tab)[] shelves =
        [(ModType.EMPENNAGE, "EmpennageBtn"), (ModType.AIRPOART, "AirportBtn"), (ModType.SPOILER, "SpoilerBtn"), (ModType.AIRMODEL, "ShovelBtn")];

    /// <summary>
    /// A ticket is enough whatever the points; without one, the box must not be sold out and the
    /// mod points must cover its price.
    /// </summary>
    static bool CanOpenBox => !rules._modBiz.isOwnAllMod() && (wallet[PropType.EXTRACT_SCROLL] > 0 || !rules._modBiz.isBoxSoldOut() && rules._modBiz.getBoxPrice() <= wallet[PropType.MOD]);

    /// <summary>Better parts than those on the car, by the place on their shelf.</summary>
    static IEnumerable<(string Tab, int Place)> Unfitted => shelves.Select(static shelf =>
    {
        var car = state._mountEntity.getLastCar();
        var parts = rules._modBiz.getModDataByType(shelf.Type, car._carID);
        var best = parts.Where(part => rules._modBiz.isOwnOneMod(part._modType, part._modID)).MaxBy(part => part._nosPerformance);
        // Place counts from 0 in the shelf's list and becomes the List_ number in Refit: if the
        // third part is the best one owned and the first is fitted, it is 2. With nothing owned,
        // or the best already fitted, -1 drops the shelf.
        return (shelf.Tab, Place: best == null || best._modID == car._modIds.Get(shelf.Type) ? -1 : parts.IndexOf(best));
    }).Where(static part => part.Place >= 0);

    /// <summary>Into the workshop: opens boxes as long as they can be paid, and fits what is better.</summary>
    void Refit()
    {
        Press("MainView/CloseUp");
        Press("GarageView/NearBtn");
        Loop.RunSeconds(2);
        Press("GarageView/ModBtn");
        Loop.RunSeconds(1.5f);
        Press(shelves[0].Tab);
        Loop.RunSeconds(1);
        if (CanOpenBox) Press("ModNode/LotteryBtn");
        while (CanOpenBox)
        {
            // Without a ticket, one has to be bought with mod points before the draw.
            if (wallet[PropType.EXTRACT_SCROLL] == 0) Press("BG/BuyBtn");
            Press("RawImage/lotteryBtn");
            Press("BG/AgainBtn");
            bought.Add("part");
        }
        if (LookTree.FindShown("OpenBoxView") != null) Press("BackBtn");
        // Worked out after the boxes, so new parts count, and copied first, because fitting
        // changes the car that Unfitted compares with.
        foreach (var (tab, place) in Unfitted.ToArray())
        {
            Press(tab);
            Loop.RunSeconds(1);
            Press($"ModNode/ScrollRect/Content/Content/List_{place}");
            Press($"List_{place}/UseBtn");
        }
        GoHome();
    }

    static void Train(byte driver)
    {
        // Remembered because hiring changes the current driver, and Shopper offers lessons that
        // make the car faster only for the one at the wheel.
        byte wheel = (byte)state._roleEntity._curRoleId;
        Press("MainView/BottonBtn/PersonBtn");
        Press($"PerImg{driver}/PerImg{driver}");
        Press(state._roleEntity._roleMap[driver]._isUnLock ? "UpGradeBg/UpGrade" : "TwoBuy/GoldBg/GoldBtn");
        Loop.RunSeconds(0.5f);
        // Who has just been hired sits in the car, but has everything to learn.
        if (state._roleEntity._curRoleId != wheel)
        {
            GoHome();
            Press("MainView/BottonBtn/PersonBtn");
            Press($"PerImg{wheel}/PerImg{wheel}");
            Press("ChooseBg/Choose");
        }
        GoHome();
    }
}
