/*
 * Plays the sign-in calendar through the lobby's own buttons while the test moves the clock.
 * Setting Date chooses the day, Enter brings the player into the lobby, Take collects a gift and
 * Clear puts the open windows away before the next step. Payment is judged by the gold in the
 * wallet, and what can be collected by the CanReceive marks. The steps of a test build on each
 * other, since gold and the days already taken carry over.
 */
using static Overdrift.Game.ViewConstant;
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Tests;

/// <summary>The week's gifts as the player gets at them: by themselves once a day, and never twice.</summary>
public sealed class SignInScreenTests : LobbyGame
{
    static int Gold => Wallet[PropType.GOLD];
    /// <summary>
    /// Shown gives null for a mark that is not on screen, so what remains are the days that can be
    /// collected right now.
    /// </summary>
    static Node[] Ready => [.. Enumerable.Range(1, 7).Select(day => Shown($"Day{day}/CanReceive")!).Where(node => node != null)];

    /// <summary>
    /// Presses the day twice before any frame runs, so a second payment would show in the gold that
    /// the caller checks. The award window is then confirmed and given time to close.
    /// </summary>
    static void Take(int day)
    {
        Press($"Day{day}/Btn");
        Press($"Day{day}/Btn");
        Assert.True(IsOpen(ViewId.GAIN_PROP_AWARD));
        Loop.RunSeconds(1);
        Press("SureBtn/Button");
        Loop.RunSeconds(0.5f);
    }

    [Fact]
    public void Midnight_brings_the_next_day_and_no_clock_pays_twice()
    {
        // One minute before midnight, so that adding two minutes crosses into 2 March and taking
        // them away returns to 1 March.
        Date = new(2027, 3, 1, 23, 59, 0, DateTimeKind.Local);
        (State._payEntity._monthCardEntity._isBuy, State._payEntity._monthCardEntity._lastReceiveDay) = (true, 20270301);
        Tables._payDao.saveData();
        Enter();
        Assert.True(IsOpen(ViewId.SIGNIN));
        Take(1);
        Assert.Equal(1500, Gold);
        Assert.Empty(Ready);
        Date = Date.AddMinutes(2);
        Loop.Run(2);
        Assert.Single(Ready);
        // Back on 1 March, whose gift is taken: the mark for day 2 has to vanish again.
        Date = Date.AddMinutes(-2);
        Loop.Run(2);
        Assert.Empty(Ready);
        Clear();
        Assert.False(IsOpen(ViewId.SIGNIN));
        Assert.Null(Shown("ReceiveIcon"));

        // Midnight passes while the player is already in the lobby; the window must open without
        // another Enter.
        Date = Date.AddMinutes(2);
        Loop.RunSeconds(2);
        Assert.True(IsOpen(ViewId.SIGNIN));
        Assert.NotNull(Shown("ReceiveIcon"));
        Take(2);
        // The second day adds 800 to the 1500 of the first.
        Assert.Equal(2300, Gold);
        Clear();
        // It asked for diamonds instead.
        Shown("ReceiveIcon")!.Get<Button>()!.Click();
        Assert.True(IsOpen(ViewId.STORE));
        Clear();

        // Noon of 2 March, of 1 March and of 26 January 2026. Day 2 was collected on 2 March, so
        // neither the same day nor an earlier date may offer anything.
        foreach (int days in new[] { 0, -1, -400 })
        {
            Date = new DateTime(2027, 3, 2, 12, 0, 0, DateTimeKind.Local).AddDays(days);
            Loop.RunSeconds(2);
            Assert.False(IsOpen(ViewId.SIGNIN));
            Enter();
            Assert.False(IsOpen(ViewId.SIGNIN));
            // The window no longer opens by itself, but the menu still leads to it.
            Press("Reward/Reward");
            Press("RewardDropDown/Sign");
            Loop.RunSeconds(0.5f);
            Assert.Empty(Ready);
            // Day 1 is already taken and day 3 is not yet due; the gold stays at 2300 for both.
            Press("Day1/Btn");
            Press("Day3/Btn");
            Assert.Equal(2300, Gold);
            Clear();
        }
    }

    [Fact]
    public void After_a_week_it_is_over()
    {
        for (int day = 1; day <= 7; day++)
        {
            Date = Date.AddDays(1);
            Enter();
            Take(day);
            Clear();
        }
        // On the eighth day even the menu opens no window and gives a tip instead.
        Date = Date.AddDays(1);
        Enter();
        Assert.False(IsOpen(ViewId.SIGNIN));
        Press("Reward/Reward");
        Press("RewardDropDown/Sign");
        Assert.False(IsOpen(ViewId.SIGNIN));
        Assert.Equal(Tables._commonDao._commonDic[CommonDao.SIGN_IN_RECEIVED_ALL_TIP], CommonViewManager.Instance._tipViewList[^1].Text);
    }

    /// <summary>It can be bought before the week is over.</summary>
    [Fact]
    public void The_car_of_the_week_comes_once()
    {
        // The seventh day's first special award is a car; owning it beforehand is what this test
        // is about.
        var car = Tables._propDao.carOf(Tables._signInDao._signInMap[7]._speicalAwardsMap.Keys.First())!;
        // Six days count as taken, which makes day 7 the next to collect.
        State._signInEntity._signInTimes = 6;
        Tables._signInDao.saveData();
        Rules._mountBiz.gainCar(car._carId);
        Enter();
        Press("Day7/Btn");
        // The car is replaced by an ordinary award: the plain node shows and the car node does
        // not.
        Assert.NotNull(Shown("Awards/Award"));
        Assert.Null(Shown("Awards/Award_Car"));
    }
}
