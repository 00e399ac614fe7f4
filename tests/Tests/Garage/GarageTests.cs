/*
 * Plays the garage through its own buttons and checks wallet, owned cars, fitted parts and the
 * texts on screen. Open creates the view and keeps it in garage, which the path helpers read, so
 * it has to run before At, Press or Look. The helpers run frames after each action because the
 * views move and ignore some input meanwhile. Several tests switch s_isConsoleGame off around a
 * request, which then stays unanswered, and later play the server by calling update on a response.
 * Restart is used to see which changes outlast the session.
 */
using System.Numerics;
using static Overdrift.Tables.ModConstant;
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Tests;

/// <summary>The garage as a player uses it: by its buttons, with real money and real saves.</summary>
public sealed class GarageTests : LoadedGame
{
    GarageView garage = null!;

    /// <summary>
    /// Opens the garage as if coming from the given view and takes hold of the instance that
    /// ViewManager made. The half second lets the view settle before the first press.
    /// </summary>
    void Open(string from = EventDataKey.FROM_LOBBY)
    {
        ViewManager.Instance.getView(ViewConstant.ViewId.GARAGE, (EventDataKey.VIEW_NAME, from));
        garage = (GarageView)ViewManager.Instance._firstViewManager._curView!;
        Loop.RunSeconds(0.5f);
    }

    static Node Root => ViewManager.Instance._UIRoot2D.Need("First")!;
    Node At(string path) => garage._viewObj.Need(path)!;
    string TextOf(string path) => At(path).Get<Text>()!.text;
    /// <summary>The card of a car in the row, by its place from the left.</summary>
    string[] Shown => [.. At("CarList/Mask").Children.Where(card => card.Active && MathF.Abs(card.LocalPosition.X) < 400).OrderBy(card => card.LocalPosition.X).Select(card => card.Name)];

    /// <summary>
    /// Fails with the path when the button is hidden, since a click there would otherwise do
    /// nothing and show up only in a later check. The wait covers the movement that the press
    /// starts; a short one leaves it under way on purpose.
    /// </summary>
    void Press(string path, float seconds = 1.2f)
    {
        var button = At(path);
        Assert.True(button.ActiveInTree, $"{path} is not shown");
        Touches.Click(button);
        Loop.RunSeconds(seconds);
    }

    /// <summary>
    /// Steps right until the car is selected. The row is a ring, so as many steps as there are cars
    /// reach each of them, and the bound keeps an unknown id from looping without end.
    /// </summary>
    void Look(short car)
    {
        for (int i = 0; i < Tables._mountDao._playerls.Count && garage._selectCar._carID != car; i++) Press("Right", 0.6f);
        Assert.Equal(car, garage._selectCar._carID);
    }

    /// <summary>Across the row, in canvas units.</summary>
    static void Swipe(Node card, float way)
    {
        // The start is fixed before pressing, because the card itself moves along with the
        // pointer.
        var from = Canvas.ToScreen(card, default);
        Input.MovePointer(from);
        Input.PressPointer();
        // Eleven positions, one per frame, from the start to the full way: for -250 they run 0,
        // -25, -50 and so on, so the row sees a steady movement and no jump.
        for (int i = 0; i <= 10; i++)
        {
            Input.MovePointer(from + new Vector2(way * i / 10, 0));
            Loop.Run(1);
        }
        Input.ReleasePointer();
        Loop.RunSeconds(1);
    }

    /// <summary>
    /// Sends the closing event itself and needs no visible button, so it works in each mode of the
    /// garage.
    /// </summary>
    void Back(float seconds = 1.2f)
    {
        EventCenter.Instance.send(ViewConstant.ViewId.GARAGE, ViewEventConstant.GARAGE_CLOSE);
        Loop.RunSeconds(seconds);
    }

    /// <summary>
    /// The workshop is entered in two stages, and ModBtn can only be pressed once the camera has
    /// come near, hence the longer first wait.
    /// </summary>
    void Workshop()
    {
        Press("NearBtn", 2);
        Press("ModBtn");
    }

    /// <summary>
    /// The number put behind Cards is a place on the shelf and not the id of a part: paint card 2
    /// is shell 3, wheel card 1 is wheel 5 and wing card 1 is wing 2.
    /// </summary>
    const string Shelf = "ModNode/ModNode/ViewNode/", Cards = "/ScrollRect/Content/Content/List_";
    const string Paints = Shelf + "SkinNode" + Cards, Wheels = Shelf + "WheelNode" + Cards, Parts = Shelf + "ModNode/ModNode" + Cards;
    void Tab(string name) => Press("ModNode/ModNode/" + name);

    // ---- Cars

    [Fact]
    public void A_car_costs_what_its_button_says_once_and_is_driven_from_then_on()
    {
        (Wallet[PropType.GOLD], Wallet[PropType.DIAMOND]) = (3500, 29);
        Open();
        Assert.Equal("使用中(selected)", TextOf("UseBtn/Text"));
        Look(1);
        Assert.Equal(("3,500", false), (TextOf("BuyNode/BuyBtn/Text"), At("UseBtn").Active));
        var button = At("BuyNode/BuyBtn");
        // Two clicks with gold for exactly one car: the purchase must go through once, leaving
        // 3500 - 3500 = 0, and the second click must neither charge nor undo it.
        Touches.Click(button);
        Touches.Click(button);
        Loop.RunSeconds(1);
        Assert.Equal((0, true), (Wallet[PropType.GOLD], Rules._mountBiz.isOwnOneCar(1)));
        Assert.True(ViewManager.Instance.hasView(ViewConstant.ViewId.GAIN_PROP_AWARD));
        Assert.Equal(("使用中(selected)", false), (TextOf("UseBtn/Text"), At("BuyNode").Active));
        Restart();
        // Money and car in use have to survive together; the stored rating must also match the one
        // worked out from the new car.
        Assert.Equal((0, (short)1), (Wallet[PropType.GOLD], State._mountEntity.getLastCar()._carID));
        Assert.Equal(State._mountEntity.getLastCar().getPRValue(), State._userEntity._PRValue);
    }

    [Fact]
    public void Who_has_too_little_keeps_it()
    {
        // One gold short of the price of 3500, the closest case that must be refused with nothing
        // taken.
        Wallet[PropType.GOLD] = 3499;
        Open();
        Look(1);
        Press("BuyNode/BuyBtn");
        Assert.Equal((3499, false), (Wallet[PropType.GOLD], Rules._mountBiz.isOwnOneCar(1)));
        Assert.Contains(CommonViewManager.Instance._tipViewList, tip => tip.Text == "金币或钻石不足");
    }

    [Fact]
    public void A_car_for_chips_takes_exactly_its_chips()
    {
        // The row of the table is changed before the garage opens, so the view reads price type 7
        // and a price of 30. With 29 chips and plenty of diamonds, the button must not fall back
        // on the diamonds.
        var row = Tables._mountDao._cars[8];
        (row._priceType, row._priceRMB, Wallet[PropType.CLIP], Wallet[PropType.DIAMOND]) = (7, 30, 29, 1000);
        Open();
        Look(8);
        Assert.Equal(("29/30", "获得(get)", false), (TextOf("BuyNode/CarGetBtn/chip/chipCount"), TextOf("BuyNode/CarGetBtn/Text"), At("BuyNode/RMBBuyBtn").Active));
        Press("BuyNode/CarGetBtn");
        Assert.Equal((29, false), (Wallet[PropType.CLIP], Rules._mountBiz.isOwnOneCar(8)));

        // A goal is paid while its car is on show.
        Rules._userBiz.addClipMoney(3);
        // The chips were added behind the view's back, so the event is what makes the open garage
        // rewrite its count: 29 + 3 = 32.
        EventCenter.Instance.send(ViewConstant.ViewId.GARAGE, ViewEventConstant.GARAGE_REFRESH_CARCHIP);
        Assert.Equal(("32/30", "领取"), (TextOf("BuyNode/CarGetBtn/chip/chipCount"), TextOf("BuyNode/CarGetBtn/Text")));
        Press("BuyNode/CarGetBtn");
        // 32 - 30 leaves 2 chips, the diamonds are untouched, and the new car is at once the one
        // in use.
        Assert.Equal((2, 1000, 8), (Wallet[PropType.CLIP], Wallet[PropType.DIAMOND], State._mountEntity.getLastCar()._carID));
        Restart();
        Assert.Equal((2, true), (Wallet[PropType.CLIP], Rules._mountBiz.isOwnOneCar(8)));
    }

    [Fact]
    public void The_dearest_car_brings_what_its_price_tag_promises()
    {
        // Exactly the price in diamonds. What the tag announces is read first and then compared
        // with the wallet, so text and payment cannot drift apart.
        Wallet[PropType.DIAMOND] = 480;
        Open();
        Look(7);
        Assert.Equal(("480", "x20,000", "x300"), (TextOf("BuyNode/RMBBuyBtn/Text"), TextOf("BuyNode/RMBBuyBtn/Image/icon1/Text"), TextOf("BuyNode/RMBBuyBtn/Image/icon2/Text")));
        Press("BuyNode/RMBBuyBtn");
        Assert.Equal((0, 20000, 300), (Wallet[PropType.DIAMOND], Wallet[PropType.GOLD], Wallet[PropType.MOD]));
    }

    [Fact]
    public void The_row_has_no_end_and_starts_at_the_car_in_use()
    {
        Open();
        // Names belong to the cards and not to the cars: car 0 is selected here, and the middle
        // one of the five visible cards is called 2.
        Assert.Equal("2", Shown[2]);
        Assert.Equal(5, Shown.Length);
        // The first step left from car 0 wraps round to the highest id, and the loop then counts
        // down to 0. Five cards must be visible at each stop, also across the seam.
        for (short car = Tables._mountDao._playerls.Keys.Max(); car >= 0; car--)
        {
            Press("LeftBtn", 0.6f);
            Assert.Equal(car, garage._selectCar._carID);
            Assert.Equal(5, Shown.Length);
        }
        Look(3);
        Back();
        // Looking at car 3 without using it must not change the lobby, which shows car 0 again.
        Assert.Equal(0, MainSceneManager.Current!._currentCarInfo!._carID);

        // A car that was just won waits in the middle.
        Rules._mountBiz.gainCar(2);
        // The message has to be posted before Open, as the garage looks for it when it chooses its
        // first car.
        NotificationCenter.getInstance().postMessage(Event.GAIN_CAR_RETURANGARAGE, (short)2);
        Open();
        Assert.Equal((2, "使用(select)"), (garage._selectCar._carID, TextOf("UseBtn/Text")));
        // The distance decides how many cards go by: 250 units to the left lead two cars on, from
        // 2 to 4, and 150 to the right one car back, to 3.
        Swipe(At("CarList/Mask/2"), -250);
        Assert.Equal(4, garage._selectCar._carID);
        Swipe(At("CarList/Mask/2"), 150);
        Assert.Equal(3, garage._selectCar._carID);
        // The key steps one car further, from 3 to 4.
        Input.Press(Key.PageDown);
        Input.Release(Key.PageDown);
        Loop.RunSeconds(1);
        Assert.Equal(4, garage._selectCar._carID);
    }

    [Fact]
    public void The_row_fetches_any_car_and_finds_back_to_the_one_in_use()
    {
        Open();
        // A row of its own on the same garage, moved directly by several places at once, which the
        // buttons do not do.
        var row = new CarItemList(garage);
        // Rest comes first, so that the selected car is read after the movement and not in the
        // middle of it.
        int Middle()
        {
            row.Rest();
            return garage._selectCar._carID;
        }

        row.rightMove(4);
        Assert.Equal(4, Middle());
        // Five to the left from car 4 pass 3, 2, 1 and 0 and end on the highest id, so this
        // crosses the seam of the ring.
        row.leftMove(5);
        Assert.Equal(Tables._mountDao._playerls.Keys.Max(), Middle());
        row.move2Item(row.getCurBtn()!);
        Assert.Equal(0, Middle());
    }

    [Fact]
    public void The_workshop_is_the_one_of_the_car_that_the_row_glides_to()
    {
        Open();
        // Only a tenth of a second, so the row is still gliding when NearBtn is pressed. The
        // workshop must be that of car 1, the goal of the glide, and locked because the car is not
        // owned.
        Press("Right", 0.1f);
        Press("NearBtn", 2);
        Assert.Equal((1, false), (garage._selectCar._carID, At("ModBtn").Get<Button>()!.Interactable));
        // A gift brings that very car.
        Rules._mountBiz.gainCar(1);
        ViewManager.Instance.getView(ViewConstant.ViewId.GAIN_PROP_AWARD, (Bundle.defaultKey, new Dictionary<PropType, int> { [Rules._payBiz.getPropTypeByCarId(1)] = 1 }));
        Press("ModBtn");
        // The button has come alive for car 1, whose workshop opens, yet the car in use is still
        // 0: refitting a car does not select it.
        Assert.Equal((1, GarageView.ReturnType.mod, 0), (garage._currentCar._carID, garage.Mode, State._mountEntity.getLastCar()._carID));
    }

    // ---- The workshop

    [Fact]
    public void Paint_is_tried_on_for_nothing_and_paid_when_it_stays()
    {
        Wallet[PropType.MOD] = 200;
        Open();
        Workshop();
        Press(Paints + "2");
        // Trying on writes to _modIdTemp only. Shell 3 is there, while the fitted set still has
        // shell 1 and nothing was paid.
        Assert.Equal((200, (short)1, (short)3), (Wallet[PropType.MOD], garage._currentCar._modIds._carShell, garage._modIdTemp._carShell));
        Back();
        // Leaving the workshop drops what was tried on, so the owned car keeps its old shell.
        Assert.Equal(1, State._mountEntity._carOwnDic[0]._carShell);
        Press("ModBtn");
        Press(Paints + "1");
        Assert.Equal("x80", TextOf(Paints + "1/BuyBtn/Text"));
        Press(Paints + "1/BuyBtn");
        // 200 - 80 = 120, and the mark on the card shows that the paint is now fitted.
        Assert.Equal((120, true), (Wallet[PropType.MOD], At(Paints + "1/index").Active));
        Restart();
        Assert.Equal((120, (short)2, (short)2), (Wallet[PropType.MOD], State._mountEntity._carOwnDic[0]._carShell, State._mountEntity.getLastCar()._modIds._carShell));
        Assert.True(Rules._modBiz.isOwnOneMod(ModType.SHELL, 2));
    }

    [Fact]
    public void A_wheel_ticket_pays_for_one_set_of_wheels()
    {
        (Wallet[PropType.WHEEL_SCROLL], Wallet[PropType.MOD]) = (1, 10);
        Open();
        Workshop();
        Tab("WheelBtn");
        Press(Wheels + "1");
        // While a ticket is there the price reads one ticket, and the 10 in the other currency
        // must stay as they are.
        Assert.Equal("x1", TextOf(Wheels + "1/BuyBtn/Text"));
        Press(Wheels + "1/BuyBtn");
        Assert.Equal((0, 10, (short)5), (Wallet[PropType.WHEEL_SCROLL], Wallet[PropType.MOD], State._mountEntity.getLastCar()._modIds._carWheel));
        Press(Wheels + "2");
        // The ticket is used up, so the next set has its ordinary price of 60. With 10 that is too
        // much, and wheel 5 stays on.
        Assert.Equal("x60", TextOf(Wheels + "2/BuyBtn/Text"));
        Press(Wheels + "2/BuyBtn");
        Assert.Equal((10, (short)5), (Wallet[PropType.MOD], State._mountEntity.getLastCar()._modIds._carWheel));
    }

    [Fact]
    public void Parts_are_tried_on_fitted_and_taken_off()
    {
        // Wing 2 is owned and marked as new by its key, while the wing on card 2 is left locked.
        // The two cards thus cover both cases.
        Rules._modBiz.saveMod(ModType.EMPENNAGE, 2);
        State._modEntity._newModList.Add("EMPENNAGE-2");
        Open();
        Workshop();
        Node? Wing() => MainSceneManager.Current!._car!.Find(CarHelper.EMPENNAGE)!.Children.FirstOrDefault();
        // The speed is noted before any part is tried on, to be compared after fitting and after
        // taking off.
        string figure = "CarInfoNode/CarInfo/infoNode/MaxSpeed/Value", speed = TextOf(figure);
        Tab("EmpennageBtn");
        Assert.True(Wing() == null && At(Parts + "1/new").Active && At(Parts + "2/lock").Active);
        Press(Parts + "2");
        // A locked part may be tried on, and so appears on the car, but has no button to fit it.
        Assert.True(Wing() != null && !At(Parts + "2/UseBtn").Active);
        Press(Parts + "1");
        Assert.StartsWith("+", TextOf("CarInfoNode/CarInfo/infoNode/Star/prValue/add"));
        // Looking at the part is enough to clear its mark; it need not be fitted.
        Assert.Empty(State._modEntity._newModList);
        Press(Parts + "1/UseBtn");
        // The added value is shown only while a part is tried on. Once fitted it is counted in the
        // main figures and the addition disappears.
        Assert.True(At(Parts + "1/index").Active && !At("CarInfoNode/CarInfo/infoNode/Star/prValue/add").Active);
        Assert.NotEqual(speed, TextOf(figure));
        Assert.Equal(2, State._mountEntity.getLastCar()._modIds._carEmpennage);
        Back();
        Press("ModBtn");
        Tab("EmpennageBtn");
        Press(Shelf + "ModNode/resetBtn");
        // Taking the wing off must bring back the very same figure, which proves that nothing of
        // its bonus is left behind.
        Assert.Equal((0, speed), (State._mountEntity._carOwnDic[0]._carEmpennage, TextOf(figure)));
        Assert.Null(Wing());
    }

    /// <summary>A server takes its time, and the player goes on meanwhile: to another shelf, out of the workshop, or back to the lobby.</summary>
    [Theory]
    [InlineData(0), InlineData(1), InlineData(3)]
    public void A_part_is_on_the_car_that_it_was_asked_for_when_the_answer_comes(int stepsBack)
    {
        Rules._modBiz.saveMod(ModType.EMPENNAGE, 2);
        Open();
        Workshop();
        Tab("EmpennageBtn");
        Press(Parts + "1");
        // With the switch off the press sends a request that gets no answer yet. It is switched on
        // again straight after, so the steps that follow behave as usual.
        DebugConfig.s_isConsoleGame = false;
        Press(Parts + "1/UseBtn");
        DebugConfig.s_isConsoleGame = true;
        if (stepsBack == 0) Tab("SpoilerBtn");
        // One step leaves the workshop for the near view and three lead out to the lobby. With
        // none the player only changes the shelf.
        for (int i = 0; i < stepsBack; i++) Back(1.5f);
        Node slot() => MainSceneManager.Current!._car!.Find(CarHelper.EMPENNAGE)!;
        // Before the answer nothing is saved on the car. The wing is visible only if the workshop
        // is still open, as a part that is merely tried on.
        Assert.Equal((0, stepsBack == 0), (State._mountEntity._carOwnDic[0]._carEmpennage, slot().Children.Count > 0));

        // The answer is given a kind and an id of a part but no car, so the car must be the one
        // remembered from the request.
        new EquipModResponse { _msg = { isSuccess = true, modType = (int)ModType.EMPENNAGE, modId = 2 } }.update();
        Loop.Run(2);
        Assert.Equal((2, 2), (State._mountEntity._carOwnDic[0]._carEmpennage, State._mountEntity.getLastCar()._modIds._carEmpennage));
        // Exactly one child: the wing that was tried on must be replaced by the fitted one or
        // kept, but not doubled.
        Assert.Single(slot().Children);
        // Nothing is only tried on any more.
        Assert.False(stepsBack == 0 && At("CarInfoNode/CarInfo/infoNode/Star/prValue/add").Active);
        // After three steps the garage has been left, so its own record of the car is checked only
        // for the shorter ways.
        if (stepsBack < 3) Assert.Equal(2, garage._currentCar._modIds._carEmpennage);
    }

    [Fact]
    public void Wheels_are_on_the_car_that_they_were_bought_for_though_the_workshop_was_left()
    {
        Wallet[PropType.MOD] = 200;
        Open();
        Workshop();
        Tab("WheelBtn");
        Press(Wheels + "1");
        DebugConfig.s_isConsoleGame = false;
        Press(Wheels + "1/BuyBtn");
        DebugConfig.s_isConsoleGame = true;
        Back();
        // Without a line the price has gone back at once.
        Rules._modBiz.buyMod(ModType.WHEEL, 5, PayConstant.BuyType.MOD);
        // The workshop was left before this answer, which must still put the wheels on the car
        // they were bought for.
        new ModBuyResponse { _msg = { isSuccess = true, modType = (int)ModType.WHEEL, modId = 5 } }.update();
        Assert.Equal(5, State._mountEntity.getLastCar()._modIds._carWheel);
    }

    [Fact]
    public void Each_car_gets_the_wing_that_it_was_asked_for_unless_it_was_taken_off_again()
    {
        // The requests go out for cars 0, 1 and 3 in this order, and the button then takes the
        // wing off car 0, the one in the workshop. As the answers are given no car, they are
        // matched by order: the first belongs to car 0 and must not bring its wing back, while the
        // other two fit theirs.
        short[] owned = [0, 1, 3];
        foreach (short car in owned) Rules._mountBiz.gainCar(car);
        Open();
        Workshop();
        Tab("EmpennageBtn");
        DebugConfig.s_isConsoleGame = false;
        foreach (short car in owned) NetworkManager.Instance._tcp!._carHandler.sendEquipModReq(car, ModType.EMPENNAGE, 2);
        Press(Shelf + "ModNode/resetBtn");
        DebugConfig.s_isConsoleGame = true;
        foreach (short _ in owned) new EquipModResponse { _msg = { isSuccess = true, modType = (int)ModType.EMPENNAGE, modId = 2 } }.update();
        Assert.Equal([0, 2, 2], owned.Select(car => (int)State._mountEntity._carOwnDic[car]._carEmpennage));
    }

    [Fact]
    public void What_a_single_part_adds_is_shown_as_its_row_says_it()
    {
        Open();
        // Called directly with the row of a spoiler, without the differences to a fitted set, so
        // the figures have to be the row's own as percentages with two decimals.
        garage._carInfoModel.setAddValue(Tables._modDao._spoilerDic[1]);
        Assert.Equal(["+0.32%", "+0.96%", "+1.15%"], ((string[])["MaxSpeed", "Acc", "Nos"]).Select(figure => TextOf($"CarInfoNode/CarInfo/infoNode/{figure}/add")));
    }

    [Fact]
    public void What_is_new_is_marked_until_it_was_looked_at()
    {
        (bool Tab, int Parts) News() => (State._modEntity._isNewModList[0], State._modEntity._newModList.Count);
        var wing = Tables._modDao._empennageDic[2];
        Open();
        Workshop();
        // The part is won while the workshop is open, and the event tells the view about it. Both
        // the mark of the tab and that of the part must then outlast a restart.
        Rules._modBiz.winMod(wing);
        EventCenter.Instance.send(ViewConstant.ViewId.GARAGE, ViewEventConstant.GARAGE_UPDATE_MODMODEL, (Bundle.defaultKey, wing));
        Restart();
        Assert.Equal((true, 1), News());
        Open();
        Workshop();
        Tab("EmpennageBtn");
        // Trying on the only new part clears its own mark and that of the tab, and the cleared
        // state is saved too.
        Press(Parts + "1");
        Restart();
        Assert.Equal((false, 0), News());
    }

    // ---- Tuning

    [Theory]
    [InlineData(175, true)]
    [InlineData(174, false)]
    public void Tuning_is_paid_when_it_is_applied(int gold, bool isDone)
    {
        // Tuning costs 175, so the two cases are the exact price and one less.
        Wallet[PropType.GOLD] = gold;
        Open();
        Press("NearBtn", 2);
        Press("DebugBtn");
        Node In(string path) => Root.Need("DebugView/bg/" + path)!;
        string Speed() => In("maxSpeed/value").Get<Text>()!.text;
        // Pressed before the needle was moved: there is nothing to apply, so nothing is paid.
        Touches.Click(In("debugBtn"));
        Assert.Equal((gold, "45"), (Wallet[PropType.GOLD], Speed()));

        // Pulls the needle to a point 90 right of the watch's middle and 20 below it, which raises
        // the shown speed from 45 to 47 before anything is paid.
        Drag(In("watch/needle/needle/Button"), In("watch/needle"), new(90, -20));
        Assert.Equal("47", Speed());
        // The second press must not charge again. With 175 gold the wallet ends at 0, with 174 it
        // keeps everything.
        Touches.Click(In("debugBtn"));
        Touches.Click(In("debugBtn"));
        Loop.RunSeconds(1);
        Assert.Equal(isDone ? 0 : gold, Wallet[PropType.GOLD]);
        Restart();
        // Without enough gold the tuning must be absent after the restart too, so the value may
        // not pass 0.03.
        Assert.Equal((isDone ? 0 : gold, isDone), (Wallet[PropType.GOLD], State._mountEntity._mountInfoDic[0]._speedDebug > 0.03f));
    }

    [Fact]
    public void A_car_is_as_fast_where_it_is_tuned_as_in_the_garage()
    {
        // Level and tuning are set before the garage opens, so both views start from the same
        // state. A view that left one of them out would show a different figure.
        State._roleEntity._roleMap[0]._roleLevel = 20;
        State._mountEntity._mountInfoDic[0] = new() { _carId = 0, _speedDebug = 0.04f };
        Open();
        string speed = TextOf("CarInfoNode/CarInfo/infoNode/MaxSpeed/Value"), acc = TextOf("CarInfoNode/CarInfo/infoNode/Acc/Value");
        Press("NearBtn", 2);
        Press("DebugBtn");
        string Figure(string path) => Root.Need("DebugView/bg/" + path)!.Get<Text>()!.text;
        Assert.Equal(($"{speed} km/h", acc), (Figure("maxSpeed/PerHour"), Figure("acc/value")));
    }

    [Fact]
    public void A_car_is_tuned_and_paid_though_its_tuning_was_left_before_the_answer()
    {
        Wallet[PropType.GOLD] = 200;
        Open();
        Press("NearBtn", 2);
        Press("DebugBtn");
        Drag(Root.Need("DebugView/bg/watch/needle/needle/Button")!, Root.Need("DebugView/bg/watch")!, new(90, -20));
        DebugConfig.s_isConsoleGame = false;
        Touches.Click(Root.Need("DebugView/bg/debugBtn")!);
        DebugConfig.s_isConsoleGame = true;
        Back();
        // Two answers for a single request: the first is paid, 200 - 175 = 25, and the second
        // finds nothing waiting and must not charge again.
        for (int i = 0; i < 2; i++) new CarDebugResponse { _msg = { isSuccess = true } }.update();
        Assert.Equal((25, true), (Wallet[PropType.GOLD], State._mountEntity._mountInfoDic[0]._speedDebug > 0.03f));
    }

    /// <summary>The first of them was pressed twice.</summary>
    [Fact]
    public void Pull_and_nitro_are_both_tuned_though_the_answers_take_their_time()
    {
        Wallet[PropType.GOLD] = 400;
        DebugConfig.s_isConsoleGame = false;
        // Kind 0 is asked for twice and kind 1 once. Three answers may charge only two tunings,
        // 400 - 2 * 175 = 50, and of the two values for kind 0 the later, 0.04, must stand.
        foreach (var (kind, value) in new[] { (0, 0.05f), (0, 0.04f), (1, 0.03f) }) NetworkManager.Instance._tcp!._carHandler.debugCarReq(0, kind, value);
        DebugConfig.s_isConsoleGame = true;
        for (int i = 0; i < 3; i++) new CarDebugResponse { _msg = { isSuccess = true } }.update();
        Assert.Equal((50, 0.04f, 0.03f), (Wallet[PropType.GOLD], State._mountEntity._mountInfoDic[0]._speedDebug, State._mountEntity._mountInfoDic[0]._nosDebug));
    }

    /// <summary>
    /// Pulls a handle to a point given relative to the middle of frame. The frames between press,
    /// move and release are needed for the view to notice each of them, and the last second lets
    /// the needle come to rest.
    /// </summary>
    static void Drag(Node handle, Node frame, Vector2 to)
    {
        Input.MovePointer(Canvas.ToScreen(handle, default));
        Input.PressPointer();
        Loop.Run(2);
        Input.MovePointer(Canvas.ToScreen(frame, to));
        Loop.Run(3);
        Input.ReleasePointer();
        Loop.RunSeconds(1);
    }

    // ---- Ways back

    [Fact]
    public void Each_step_back_leads_one_view_further_out()
    {
        Open();
        Workshop();
        foreach (var mode in (ReadOnlySpan<GarageView.ReturnType>)[GarageView.ReturnType.near, GarageView.ReturnType.main])
        {
            Back(0.05f);
            Back(0.05f);   // too soon: the first is still on its way
            // Now the first step has ended. Had the second event counted as well, the mode would
            // be one view further out than expected.
            Loop.RunSeconds(1.5f);
            Assert.Equal(mode, garage.Mode);
        }
        Assert.True(At("CarList").ActiveInTree && At("CarInfoNode").Active && At("UseBtn").Active && !At("ModBtn").Active);
    }

    [Fact]
    public void Who_came_from_the_ladder_goes_back_to_it()
    {
        List<int> bar = [];
        // Notes the events for the resource bar as they come. The order is checked as well as the
        // content, because each event changes what the bar shows and the last one has to leave it
        // fit for the ladder.
        EventCenter.Instance.regEvent(ViewConstant.ViewId.RESOURCE_BAR, e => bar.Add(e._eventType));
        Open(EventDataKey.FROM_LADDER);
        EventCenter.Instance.send(ViewConstant.ViewId.GARAGE, ViewEventConstant.GARAGE_CLOSE_RANK);
        Loop.RunSeconds(1);
        Assert.True(ViewManager.Instance.hasView(ViewConstant.ViewId.MANY_PEOPLE_RANK));
        Assert.Equal([ViewEventConstant.RES_BAR_GARAGE, ViewEventConstant.RES_BAR_IN, ViewEventConstant.RES_BAR_GARAGE, ViewEventConstant.RES_BAR_OUT, ViewEventConstant.RES_BAR_LADDER], bar);
    }

    [Fact]
    public void What_a_player_does_not_have_cannot_be_refitted()
    {
        Open();
        Look(4);
        Press("NearBtn", 2);
        // Near a car that is not owned both refitting buttons are dead and the offer to buy is
        // hidden; stepping back must bring the offer again.
        Assert.False(At("ModBtn").Get<Button>()!.Interactable || At("DebugBtn").Get<Button>()!.Interactable || At("BuyNode").Active);
        Back(1.5f);
        Assert.True(At("BuyNode").Active && !At("UseBtn").Active);
    }

    /// <summary>
    /// A half goes to the even digit: 2.25 becomes 2.2 and 12.5 becomes 12, but 2.35 becomes 2.4,
    /// though the float lies a hair below it. Decimals that are zero are left out, so 3 stays 3.
    /// </summary>
    [Theory]
    [InlineData(2.25f, 1, "2.2")]
    [InlineData(2.35f, 1, "2.4")]
    [InlineData(3f, 1, "3")]
    [InlineData(12.5f, 0, "12")]
    public void Figures_are_rounded_as_by_hand(float value, int decimals, string text) => Assert.Equal(text, RollingFigure.Write(value, decimals));
}
