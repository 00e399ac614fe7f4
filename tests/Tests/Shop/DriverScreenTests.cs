/*
 * Checks the drivers' screen through pointer presses, with prices read from the screen itself. The
 * tests usually give a chosen amount of money, press, and then look at the wallet and the driver's
 * state, often after a restart so that the save is what is judged. Waiting for the gift is
 * imitated by moving the saved times back instead of the clock.
 */
using static Overdrift.Game.ViewConstant;
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Tests;

/// <summary>The drivers' screen: hiring, choosing and training, and the gift that brings the fourth.</summary>
public sealed class DriverScreenTests : Counter
{
    const string Panel = "Content/PersonViewBg/PersonInfo/PersonInfo";

    static BaseView OpenDrivers() => Open(ViewId.PERSON, (EventDataKey.VIEW_NAME, EventDataKey.FROM_LOBBY));
    static void Choose(BaseView drivers, int id) => Press(drivers, $"Content/PersonViewBg/PerImg{id}/PerImg{id}");
    static bool IsLocked(BaseView drivers, int id) => Shows(drivers, $"Content/PersonViewBg/PerImg{id}/PerImg{id}/Lock");
    static RoleInfoEntity Role(byte id) => State._roleEntity._roleMap[id];

    [Fact]
    public void Gold_hires_a_driver_for_the_price_shown_and_he_takes_the_wheel()
    {
        var drivers = OpenDrivers();
        Assert.Equal((false, true), (IsLocked(drivers, 0), IsLocked(drivers, 1)));
        Choose(drivers, 1);
        int price = Number(Text(drivers, $"{Panel}/TwoBuy/GoldBg/GoldBtn/Text"));
        // One coin short must open the store and leave the driver locked.
        Give(gold: price - 1);
        Press(drivers, $"{Panel}/TwoBuy/GoldBg/GoldBtn");
        Assert.NotNull(View(ViewId.STORE));
        Assert.False(Role(1)._isUnLock);
        Loop.RunSeconds(1);
        View(ViewId.STORE)!.close();
        Loop.RunSeconds(1);
        // The money would do for two purchases and the button is pressed three times, so exactly
        // one price left over proves a single sale.
        Give(gold: 2 * price);
        Press(drivers, $"{Panel}/TwoBuy/GoldBg/GoldBtn", times: 3);
        Assert.True(HasAward);
        Assert.Equal((false, "已选择"), (IsLocked(drivers, 1), Text(drivers, $"{Panel}/ChooseBg/Choose/Text")));
        Restart();
        Assert.Equal((price, 1), (Money.gold, State._roleEntity._curRoleId));
        Assert.True(Role(1)._isUnLock);
    }

    [Fact]
    public void Keys_begin_at_the_chosen_face_and_not_where_a_lesson_is_paid()
    {
        OpenDrivers();
        Loop.RunSeconds(1);
        Input.Press(Key.Enter);
        Loop.Run(2);
        // Driver 0 is the one chosen in a new game, so the first key must put the focus on his
        // face and not on a button that spends gold.
        Assert.Equal("PerImg0", Focus.Current!.Node.Name);
    }

    /// <summary>
    /// Driver 1 can be had for gold or diamonds, so his diamond button lies under TwoBuy; driver 2
    /// has a button of another path.
    /// </summary>
    [Theory]
    [InlineData(1, "TwoBuy/BuyBg/BuyBtn")]
    [InlineData(2, "BuyBg/BuyBtn")]
    public void Diamonds_hire_too_but_never_the_last_one(byte id, string button)
    {
        var drivers = OpenDrivers();
        Choose(drivers, id);
        int price = Number(Text(drivers, $"{Panel}/{button}/Text"));
        // The exact price is refused, because at least one diamond must remain after hiring.
        Give(diamonds: price);
        Press(drivers, $"{Panel}/{button}");
        Assert.Equal((price, false, 0), (Money.diamonds, Role(id)._isUnLock, State._roleEntity._curRoleId));
        Loop.RunSeconds(1);
        View(ViewId.STORE)!.close();
        Loop.RunSeconds(1);
        // A second sale would leave 1 diamond and so be allowed by that rule. The price + 1 found
        // after the restart shows that the second press bought nothing.
        Give(diamonds: 2 * price + 1);
        Press(drivers, $"{Panel}/{button}", times: 2);
        Loop.Run(2);
        Assert.True(HasAward);
        Restart();
        Assert.Equal((price + 1, true, id), (Money.diamonds, Role(id)._isUnLock, State._roleEntity._curRoleId));
    }

    [Fact]
    public void Lessons_cost_what_is_written_until_there_is_nothing_left_to_learn()
    {
        Rules._roleBiz.roleStates(0);
        // One level below the top leaves a single lesson, so the two extra presses have nothing to
        // buy and the 5 gold must remain.
        Role(0)._roleLevel = RoleInfoEntity.MaxLevel - 1;
        var drivers = OpenDrivers();
        // The price stands after the first '>'. Number joins all the digits it finds, so without
        // the split those in front would run into the price.
        int price = Number(Text(drivers, $"{Panel}/UpGradeGoldBg/Num").Split('>')[1]);
        string speed = Text(drivers, $"{Panel}/About/MaxSpeed/SpeedNum");
        Give(gold: price + 5);
        Press(drivers, $"{Panel}/UpGradeBg/UpGrade", times: 3);
        Assert.Equal(5, Money.gold);
        Assert.Equal(("已满级Max", false), (Text(drivers, $"{Panel}/UpGradeBg/UpGrade/Text"), Shows(drivers, $"{Panel}/UpGradeGoldBg")));
        Assert.NotEqual(speed, Text(drivers, $"{Panel}/About/MaxSpeed/SpeedNum"));
        Restart();
        Assert.Equal((5, RoleInfoEntity.MaxLevel), (Money.gold, Role(0)._roleLevel));
    }

    [Fact]
    public void A_lesson_that_gold_from_elsewhere_can_pay_is_no_longer_grey()
    {
        var drivers = OpenDrivers();
        bool isGrey() => drivers._viewObj.Need($"{Panel}/UpGradeBg/UpGrade")!.Get<Image>()!.Grey;
        Assert.True(isGrey());
        // The gold goes straight into the wallet without any press on this screen, so the button
        // has to notice the change by itself within two frames.
        Give(gold: 10_000);
        Loop.Run(2);
        Assert.False(isGrey());
    }

    [Fact]
    public void Who_drives_long_enough_gets_a_gift_a_day_and_at_last_the_driver()
    {
        // Ten minutes of the fifteen are now done. The time shown may have slipped a little below
        // 05:00 while the screens opened, which is why the pattern below accepts 04 too.
        State._roleEntity._lastSaveTime -= 600;
        var drivers = OpenDrivers();
        Choose(drivers, 3);
        Press(drivers, $"{Panel}/GetPerson/GetPersonBtn");
        Loop.RunSeconds(1);
        BaseView gift = View(ViewId.LIVE_GIRL_VIEW)!;
        Assert.Matches("0[45]:[0-5][0-9]", Text(gift, "Bg/Tip2/Time"));
        Press(gift, "Bg/ReceiveBtn/Button");
        // Pressing before the time is up must bring nothing.
        Assert.Equal((0, 0, 0), Money);
        for (int day = 1; day <= 3; day++)
        {
            // This covers the full wait of 900 seconds, whatever was left before.
            State._roleEntity._lastSaveTime -= 900;
            Loop.Run(2);
            Assert.Equal("00:00", Text(gift, "Bg/Tip2/Time"));
            // The second press must not take another gift; the count checked below goes up by one
            // a day.
            Press(gift, "Bg/ReceiveBtn/Button", times: 2);
            TakeAward();
            Assert.Equal(day, State._roleEntity._receivedTimes);
            if (day == 3) break;
            Assert.Equal(("--:--", "已领取", $"{day}/3"), (Text(gift, "Bg/Tip2/Time"), Text(gift, "Bg/ReceiveBtn/Button/Text"), Text(gift, "Bg/Bottom2/DayProg")));
            gift.close();
            Loop.RunSeconds(1);
            // Moving the date of the last gift back by one makes today a new day, and the view is
            // opened afresh to show it.
            State._roleEntity._lastRecevedDate--;
            gift = Open(ViewId.LIVE_GIRL_VIEW);
        }
        Assert.Null(View(ViewId.LIVE_GIRL_VIEW));
        Assert.True(Role(3)._isUnLock);
        Assert.Equal(3, State._roleEntity._curRoleId);
    }

    [Fact]
    public void A_lost_race_leads_to_the_drivers_once()
    {
        Press(Open(ViewId.GOTO_ROLE), "Bg/PayInfo/GoBtn/Button");
        // Reading the message also removes it, so the second read finds null and the player is not
        // led to the drivers again.
        Assert.Equal(MainScene.ToRoles, NotificationCenter.getInstance().recvMessage(ViewEventConstant.MAIN_VIEW_TO_PERSONVIEW));
        Assert.Null(NotificationCenter.getInstance().recvMessage(ViewEventConstant.MAIN_VIEW_TO_PERSONVIEW));
    }
}
