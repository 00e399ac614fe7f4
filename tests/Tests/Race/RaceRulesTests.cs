using static Overdrift.Game.ViewEventConstant;

namespace Overdrift.Tests;

/// <summary>How each kind of race is decided, and what the screens are told meanwhile.</summary>
public class RaceRulesTests : LoadedGame
{
    readonly List<(float Time, int Type, object? Value)> told = [];
    HeadlessRace? race;

    public RaceRulesTests()
    {
        foreach (var view in (ReadOnlySpan<ViewConstant.ViewId>)[ViewConstant.ViewId.RACE, ViewConstant.ViewId.RACESETTLE, ViewConstant.ViewId.ITEM_SETTLE])
            EventCenter.Instance.regEvent(view, e => told.Add((race?.Controller?._eclipseTime ?? 0, e._eventType, e._bundleData.DataMap.Values.FirstOrDefault())));
    }

    List<int> Numbers(int type) => [.. told.Where(one => one.Type == type).Select(one => (int)one.Value!)];

    /// <summary>A race in which the player does not touch a thing.</summary>
    HeadlessRace Idle(HeadlessRace started)
    {
        race = started;
        race.Hud.Driver = null;
        return race;
    }

    [Fact]
    public void Out_of_time_is_lost_whatever_the_stars_say()
    {
        Idle(HeadlessRace.Stage(3));
        var controller = race!.Controller!;
        var seen = controller.getPlayerCar()!.getStatistics()!;
        HeadlessRace.RunUntil(() => controller._eclipseTime > 133, 200);
        // Hits cost 2 s each: the clock leaps over the last numbers.
        seen._collisionTimes += 5;
        Assert.True(race.Finish(60));
        Assert.Equal(10, Numbers(CUTDOWN_NORMAL)[0]);
        Assert.Equal(0, Numbers(CUTDOWN_NORMAL)[^1]);
        Assert.Equal(Numbers(CUTDOWN_NORMAL).Distinct().OrderDescending(), Numbers(CUTDOWN_NORMAL));
        Assert.False(Rules._raceBiz._isWin);
        Assert.False(State._stageEntity._stageInfoList[3]._isUnlock);
        Assert.Equal(2, seen._finalRank);
    }

    [Fact]
    public void The_last_car_is_warned_five_seconds_long_and_then_out()
    {
        Idle(HeadlessRace.Stage(4));
        Assert.True(race!.Finish(60));
        var warnings = told.FindAll(one => one.Type == CUTDOWN_ELIMINATION);
        Assert.Equal([5, 4, 3, 2, 1, -1], warnings.ConvertAll(one => (int)one.Value!));
        float first = ((KnockoutCompetitionData)Rules._raceBiz._competitionData!)._weedoutTimeArr[0];
        Assert.Equal(first - 5, warnings[0].Time, 0.1f);
        Assert.Equal(first, warnings[^1].Time, 0.3f);
        Assert.Equal(6, race.Controller!.getPlayerCar()!.getStatistics()!._finalRank);
        Assert.False(Rules._raceBiz._isWin);
    }

    [Fact]
    public void Whoever_outlasts_all_others_wins_and_each_of_them_is_announced()
    {
        race = HeadlessRace.Stage(4, car: 7);
        Assert.True(race.Finish());
        Assert.Equal([6, 5, 4, 3], Numbers(ELIMINATION_RANK));
        Assert.True(Rules._raceBiz._isWin);
        Assert.Single(told, one => one.Type == RACE_KNOCKOUT_SHOW_VICTORY);
    }

    [Fact]
    public void After_the_first_finisher_the_others_have_ten_seconds()
    {
        Idle(HeadlessRace.Ladder(1));
        Assert.True(race!.Finish());
        var result = (ItemEndData)told.Last(one => one.Type == ITEM_SETTLE).Value!;
        Assert.Equal(6, result._rank.Count);
        var times = result._rank.FindAll(row => row._time > 0).ConvertAll(row => row._time);
        Assert.InRange(times.Count, 1, 5);
        Assert.True(times.Max() - times.Min() <= 10);
        Assert.Equal(-1, result._rank[^1]._time);
        Assert.Equal([10, 9, 8, 7, 6, 5, 4, 3, 2, 1], Numbers(CUTDOWN_NORMAL));
        Assert.Equal([0], Numbers(RACE_COMPLETE));
        Assert.Single(told, one => one.Type == ITEM_SETTLE);
    }

    [Fact]
    public void Who_leaves_an_item_race_is_last_at_once()
    {
        race = HeadlessRace.Ladder(1);
        Loop.RunSeconds(20);
        var player = race.Controller!.getPlayerCar()!;
        player._lap = 1;   // far in front
        Loop.RunSeconds(1);
        Assert.Equal(1, player.getRank());
        race.Hud._isExitGame = true;
        Loop.Run(2);
        var result = (ItemEndData)Assert.Single(told, one => one.Type == ITEM_SETTLE).Value!;
        Assert.True(result._isBreak);
        Assert.Equal(player.getCarInfo()._nickName, result._rank[^1]._name);
        Assert.Equal(0, State._statisticsEntity._itemRankFirst);
        Loop.RunSeconds(20);
        Assert.Single(told, one => one.Type == ITEM_SETTLE);
    }

    [Fact]
    public void Who_leaves_behind_the_line_keeps_his_place()
    {
        race = HeadlessRace.Ladder(1);
        Loop.RunSeconds(20);
        var player = race.Controller!.getPlayerCar()!;
        player._lap = race.Controller.getTotalLap();
        Loop.RunSeconds(1);
        race.Hud._isExitGame = true;
        Loop.RunSeconds(3);
        var result = (ItemEndData)Assert.Single(told, one => one.Type == ITEM_SETTLE).Value!;
        Assert.False(result._isBreak);
        Assert.Equal((player.getCarInfo()._nickName, player._finishTime), (result._rank[0]._name, result._rank[0]._time));
        Assert.Equal(1, State._statisticsEntity._itemRankFirst);
    }
}
