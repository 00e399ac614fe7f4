/*
 * Opens the licence pop-up in a loaded game, presses its nodes as a finger would, and reads back
 * the marks, tips and mailbox messages that follow. Open writes the player's state, shows the view
 * and lets the loop run; Chosen, CanGo and Choose look their nodes up afresh, so they need the
 * view to be open. The last test leaves that screen and follows the question whether a won car
 * goes to the garage.
 */
using static Overdrift.Game.ViewConstant;

namespace Overdrift.Tests;

/// <summary>The driving tests, and where a car that was won leads to.</summary>
public sealed class LicenceScreenTests : LoadedGame
{
    static PopUpViewManager PopUps => ViewManager.Instance._popUpViewManager;
    static Node Screen => PopUps.getViewById(ViewId.LICENSE)!._viewObj;
    static bool CanGo => Screen.Need("Bottom/GoBtn")!.Get<Button>()!.Interactable;

    static void Open(byte held, byte driver)
    {
        // Written before the view is asked for, as the grade it opens with follows from it: with 1
        // held it opens with 2, with all 4 held it stays at 4.
        State._userEntity._licenseLevel = held;
        (State._roleEntity._roleMap[0]._isUnLock, State._roleEntity._roleMap[0]._roleLevel) = (true, driver);
        ViewManager.Instance.getView(ViewId.LICENSE);
        Loop.RunSeconds(1);
    }

    /// <summary>
    /// Single throws unless exactly one grade carries the mark, so a double or a missing choice
    /// fails here too.
    /// </summary>
    static int Chosen => Enumerable.Range(1, 4).Single(level => Screen.Need($"Top/LicenseGradeBtn/LicenseGrade_{level}/ChooseMark")!.Active);

    static void Choose(int level) => Touches.Click(Screen.Need($"Top/LicenseGradeBtn/LicenseGrade_{level}/{level}")!);

    [Theory]
    [InlineData(0, 20, 1, 3, "先拿到上一张驾照")]
    [InlineData(1, 3, 2, 2, "车手等级还不够，先去练练吧")]
    [InlineData(4, 20, 4, 4, "这张驾照你已经拿到了")]
    public void Tests_are_taken_in_order_and_others_say_why_not(byte held, byte driver, int begins, int pressed, string why)
    {
        Open(held, driver);
        Assert.Equal(begins, Chosen);
        Choose(pressed);
        Assert.False(CanGo);
        Touches.Click(Screen.Need("Bottom/GoBtn")!);
        Assert.Equal(why, CommonViewManager.Instance._tipViewList.Single().Text);
    }

    [Fact]
    public void Each_test_is_passed_once()
    {
        Open(held: 1, driver: 7);
        Assert.Equal((2, true), (Chosen, CanGo));
        Choose(3);
        Assert.Equal((3, false), (Chosen, CanGo));
        Assert.Equal("需要一名车手达到 11 级", Screen.Need("Top/Bg/CurrentUserGrade")!.Get<Text>()!.text);
        Choose(1);
        Assert.Equal((1, false), (Chosen, CanGo));
        Touches.Click(Screen.Need("Bottom/GoBtn")!);
        // Taking a message also removes it, so null here shows that the blocked press posted no
        // race.
        Assert.Null(NotificationCenter.getInstance().recvMessage(Event.POST_RACE_DATA));
        Choose(2);
        Touches.Click(Screen.Need("Bottom/GoBtn")!);
        Assert.IsType<RaceDataPVE>(NotificationCenter.getInstance().recvMessage(Event.POST_RACE_DATA));
        Assert.Equal(2, Rules._raceBiz._licenseLevel);
    }

    [Fact]
    public void A_car_won_in_a_race_leads_into_the_garage_and_one_that_must_wait_is_shown_again()
    {
        int toggled = 0;
        EventCenter.Instance.regEvent(ViewId.LICENSE_SETTEL, e => toggled += e._eventType == ViewEventConstant.END_LICENSE_HIDE_CAR ? 1 : 0);
        Rules._raceBiz._licenseLevel = 1;
        ViewManager.Instance.getView(ViewId.LICENSE_SETTEL);
        Ask();
        Press("CancelBtn");
        Assert.Equal((2, 0, true), (toggled, (int)ViewManager.Instance._viewId, ViewManager.Instance.hasView(ViewId.LICENSE_SETTEL)));

        Ask();
        Press("ConfirmBtn");
        Assert.Equal(ViewId.GARAGE, ViewManager.Instance._viewId);
        // Confirming closes the settlement as well as the question, and the car's number is still
        // there to be taken afterwards.
        Assert.Empty(PopUps._popUp2DViewList);
        Assert.Equal((short)4, NotificationCenter.getInstance().recvMessage(Event.GAIN_CAR_RETURANGARAGE));

        static void Ask()
        {
            NotificationCenter.getInstance().postMessage(Event.GAIN_CAR_RETURANGARAGE, (short)4);
            ViewManager.Instance.getView(ViewId.RETURN_GARAGE_POPVIEW);
        }
        static void Press(string button) => Touches.Click(PopUps.getViewById(ViewId.RETURN_GARAGE_POPVIEW)!._viewObj.Need($"Bg/{button}")!);
    }
}
