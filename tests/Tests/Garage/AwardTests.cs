/*
 * Opens the award pop-up through ViewManager with a dictionary of prizes, presses its button by
 * simulated touches and checks the wallet, the cards and the messages that follow. Open and
 * Confirm both run two frames after acting, so that the view has been built or closed before Shown
 * is read. Shown is looked up anew each time and is null once the view is gone, which is how the
 * tests see that it closed.
 */
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Tests;

/// <summary>The pop-up that shows what was won, and where it leads.</summary>
public sealed class AwardTests : LoadedGame
{
    static Node? Open(Dictionary<PropType, int> awards, string kind = "isMod", bool value = false)
    {
        ViewManager.Instance.getView(ViewConstant.ViewId.GAIN_PROP_AWARD, (Bundle.defaultKey, awards), (kind, value));
        Loop.Run(2);
        return Shown;
    }

    static PopUpBaseView? View => ViewManager.Instance._popUpViewManager.getViewById(ViewConstant.ViewId.GAIN_PROP_AWARD);
    static Node? Shown => View?._viewObj;

    /// <summary>
    /// Gives the offset of each card from Center, rounded to whole units. Cards are told by their
    /// ScaleIn, with Band left out, and stay in child order, so the expected places depend on the
    /// order in which cards were made.
    /// </summary>
    static float[] Places => [.. Shown!.Need("Bg/Awards")!.Children.Where(node => node.Get<ScaleIn>() != null && node.Name != "Band")
        .Select(card => MathF.Round(card.LocalPosition.X - Shown!.Need("Bg/Awards/Center")!.LocalPosition.X))];

    static void Confirm()
    {
        Touches.Click(Shown!.Need("Bg/SureBtn/Button")!);
        Loop.Run(2);
    }

    [Fact]
    public void Gold_is_shown_and_taken()
    {
        int told = 0;
        EventCenter.Instance.regEvent(ViewConstant.ViewId.LICENSE_SETTEL, e => told += e._eventType == ViewEventConstant.END_LICENSE_CLOSE_GAIN_CAR ? 1 : 0);
        var shown = Open(new() { [PropType.GOLD] = 500 })!;
        Assert.Equal("x 500", shown.FindDeep("TextBg")!.Need("Text")!.Get<Text>()!.text);
        Assert.Equal([0], Places);
        Confirm();
        Assert.Null(Shown);
        Assert.Equal(1, told);
    }

    /// <summary>
    /// Two cards stand 140 to either side of the middle and four add a pair at 280, while five put
    /// the first at 0 and the rest 185 apart. With a car first the neighbours move out to 280.
    /// </summary>
    [Theory]
    [InlineData(2, false, new float[] { -140, 140 })]
    [InlineData(4, false, new float[] { -280, -140, 140, 280 })]
    [InlineData(5, false, new float[] { 0, -185, -370, 185, 370 })]
    [InlineData(2, true, new float[] { -280, 280 })]
    [InlineData(3, true, new float[] { 0, -280, 280 })]
    public void Cards_stand_in_a_row(int count, bool withCar, float[] places)
    {
        PropType[] kinds = [withCar ? PropType.CAR_GTR : PropType.MOD, PropType.GOLD, PropType.DIAMOND, PropType.CLIP, PropType.ROOM_CARD];
        Open(kinds.Take(count).ToDictionary(kind => kind, _ => 1));
        Assert.Equal(places, Places);
    }

    [Fact]
    public void A_ticket_draws_a_car_and_stays_when_there_is_none_left()
    {
        // One ticket more than there are cars to draw, so that the last ticket meets an empty
        // lottery.
        int cars = Tables._propDao._carList.Count(car => car._inLottery);
        Wallet[PropType.CAR_SCROLL] = cars + 1;
        for (int won = 1; won <= cars; won++)
        {
            Assert.Equal("领取", Open(new() { [PropType.CAR_SCROLL] = 1 })!.Need("Bg/SureBtn/Button/Text")!.Get<Text>()!.text);
            Confirm();
            Assert.NotNull(Shown!.FindDeep("CarMount"));
            // The ticket is spent on confirming: after the first win as many tickets are left as
            // there were cars at the start.
            Assert.Equal(cars + 1 - won, Wallet[PropType.CAR_SCROLL]);
            View!.close();
        }
        Open(new() { [PropType.CAR_SCROLL] = 1 });
        Confirm();
        Assert.Null(Shown);
        // With no car left the pop-up just closes and the ticket is not spent.
        Assert.Equal(1, Wallet[PropType.CAR_SCROLL]);
    }

    [Fact]
    public void A_new_car_leads_to_the_garage_but_only_by_its_button()
    {
        // Reads the message that names the car for the garage. It must be null after a plain close
        // and hold car 7 after the button of the second pop-up.
        object? Named() => NotificationCenter.getInstance().recvMessage(Event.GAIN_CAR_RETURANGARAGE);
        Open(new() { [PropType.CAR_BJD] = 1, [PropType.GOLD] = 1000 });
        View!.close();
        Assert.Null(Named());
        Open(new() { [PropType.CAR_BJD] = 1, [PropType.GOLD] = 1000 });
        Confirm();
        Touches.Click(ViewManager.Instance._popUpViewManager.getViewById(ViewConstant.ViewId.RETURN_GARAGE_POPVIEW)!._viewObj.Need("Bg/ConfirmBtn")!);
        Assert.Equal((short)7, Named());
    }

    [Fact]
    public void Goals_show_theirs_for_two_seconds()
    {
        var shown = Open(new() { [PropType.GOLD] = 1 }, "isAchievemetn", true)!;
        Assert.False(shown.Need("Bg/SureBtn")!.ActiveInTree || shown.Need("Bg")!.Get<Image>()!.Enabled);
        // 1.8 seconds is just short of the two that the view lasts, and 0.3 more takes it past
        // them. No button is shown, so time alone closes it.
        Loop.RunSeconds(1.8f);
        Assert.NotNull(Shown);
        Loop.RunSeconds(0.3f);
        Assert.Null(Shown);
    }
}
