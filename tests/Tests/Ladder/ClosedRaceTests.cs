using static Overdrift.Game.ViewConstant;
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Tests;

/// <summary>The window is closed in a ladder race, or the game killed. Behind the line the race is driven: it counts, and so does the gift for the first one.</summary>
public sealed class ClosedRaceTests : LobbyGame
{
    /// <summary>The goal that asks for one ladder race.</summary>
    const byte FirstRace = 1;

    public enum Moment { OnTheRoad, BehindTheLine, Decided, Shown }

    [Theory]
    [InlineData(Moment.OnTheRoad, false, 0)]
    [InlineData(Moment.BehindTheLine, false, 1)]
    [InlineData(Moment.BehindTheLine, true, 1)]
    [InlineData(Moment.Decided, false, 1)]
    [InlineData(Moment.Shown, false, 1)]
    [InlineData(Moment.Shown, true, 1)]
    public void It_counts_once_from_the_line_on(Moment moment, bool isKilled, int races)
    {
        Assert.True(Rules._raceBiz.enterRace(LadderRace.SetUp(1)));
        Assert.True(HeadlessRace.RunUntil(() => Scenes.FindAll<Just4Test>() is [{ IsRacing: true }], 60));
        Loop.RunSeconds(10);
        var race = Scenes.FindAll<Just4Test>().Single().controller!;
        if (moment > Moment.OnTheRoad) race.getPlayerCar()!._lap = race.getTotalLap();
        Loop.RunSeconds(1);
        if (moment > Moment.BehindTheLine) Assert.True(HeadlessRace.RunUntil(() => race._isGameEnd != 0, 20));
        if (moment == Moment.Shown) Loop.RunSeconds(4);
        Assert.Equal(moment == Moment.Shown ? "积分<color=#ffaa00ff>0（+100）</color>" : null, Shown("ItemSettle/intergral")?.Get<Text>()!.text);

        if (!isKilled) Loop.Quit();
        Enter();
        Assert.Equal((races, 100 * races, 1100 * races), (State._ladderEntity._recount.Count, State._ladderEntity._integral, Wallet[PropType.GOLD]));
        Assert.Equal((races > 0, races > 0), (GiftCars.IsFirstSent, IsOpen(ViewId.GAIN_PROP_AWARD)));
        Assert.Equal(races > 0, State._achievementEntity[AchievementConstant.AchievementType.ITEM][FirstRace]._state == AchievementConstant.State.DRAW);
    }
}
