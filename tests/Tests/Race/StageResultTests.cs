/*
 * Checks the view that settles a career race: payment, stars, texts and the buttons that lead on.
 * Open brings up the view and End sends it the END_GAME event with the statistics, so Open has to
 * come first. Loop then runs frames to let the view play, after which the tests read its nodes,
 * the wallet or the messages left for the next scene. Some tests also call initRace between the
 * two.
 */
namespace Overdrift.Tests;

public class StageResultTests : LoadedGame
{
    const byte Stage = 1;
    /// <summary>
    /// Place 3 still wins and opens the next stage; the tests below use place 5 for a loss.
    /// </summary>
    static readonly RaceStatistics third = new() { _finalRank = 3, _runtimeDriftDis = 300, _eclipse_time = 90 };

    static int Gold => Wallet[UserConstant.PropType.GOLD];

    /// <summary>
    /// Sets the competition type to CLASICAL whatever the stage, then fetches the view from the
    /// pop-up manager, so that a test can press its buttons and read its nodes.
    /// </summary>
    static PopRaceSettleView Open(byte stage = Stage)
    {
        Rules._raceBiz._competitionType = StageConstant.CompetitionType.CLASICAL;
        var bundle = new Bundle();
        bundle.PutByte("stageId", stage);
        ViewManager.Instance.getView(ViewConstant.ViewId.RACESETTLE, bundle);
        return (PopRaceSettleView)ViewManager.Instance._popUpViewManager.getViewById(ViewConstant.ViewId.RACESETTLE)!;
    }

    static void End(RaceStatistics? statistics)
    {
        var bundle = new Bundle();
        bundle.PutObject("raceStatistics", statistics);
        EventCenter.Instance.send(new(ViewConstant.ViewId.RACESETTLE, ViewEventConstant.END_GAME, bundle));
    }

    /// <summary>Frames between taps; the race may report its end twice; the player may quit right away.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(false, 0)]
    [InlineData(false, 0, 0, 0, 0, 0)]
    [InlineData(false, 10, 25, 1, 1)]
    [InlineData(true, 200, 1, 1)]
    [InlineData(true, 45, 200, 5)]
    public void A_race_is_paid_once_whatever_is_pressed(bool endsTwice, params int[] taps)
    {
        var view = Open();
        var tap = view._viewObj.Need("ScreenBtn")!.Get<Button>()!;
        // Worked out before End, because the payment shows only as a difference in gold: the award
        // for place 3 plus the gold for the statistics.
        int before = Gold, worth = Rules._stageBiz.getResultAwardGold(Stage, 3, StageConstant.CompetitionType.CLASICAL) + Rules._stageBiz.getTotalStatisticsGold(Stage, third);
        End(third);
        foreach (int frames in taps)
        {
            Loop.Run(frames);
            // The repeated report arrives between taps, when the first may already be paid, and
            // must add nothing.
            if (endsTwice) End(third);
            // An earlier tap may have closed the view, and its button is then gone.
            if (tap.Node.IsAlive()) tap.Click();
        }
        // Without taps not a single frame runs, so the payment must be made and saved by the time
        // End returns. Otherwise 300 frames let the view play out.
        Loop.Run(taps.Length == 0 ? 0 : 300);
        Assert.True(worth > 0);
        Assert.Equal(before + worth, Gold);
        Restart();
        Assert.Equal(before + worth, Gold);
        // Stage ids count from 1 and the list from 0, so Stage - 1 is the stage just driven and
        // Stage is the one it unlocks.
        Assert.True(State._stageEntity._stageInfoList[Stage - 1]._gainStarMap[0] && State._stageEntity._stageInfoList[Stage]._isUnlock);
    }

    [Fact]
    public void Three_taps_lead_home_and_none_before_the_race_ends()
    {
        var view = Open();
        view._viewObj.Need("ScreenBtn")!.Get<Button>()!.Click();
        Assert.False(SceneManager.Instance.IsLoadingScene);
        End(third);
        for (int i = 0; i < 3; i++)
        {
            Loop.Run(2);
            view._viewObj.Need("ScreenBtn")!.Get<Button>()!.Click();
        }
        Assert.True(SceneManager.Instance.IsLoadingScene);
    }

    /// <summary>
    /// A lead of 0.003 s would round to 0.00 and read like a tie, so 0.01 is expected. For -1.5 the
    /// words carry the sign and the number stands without it.
    /// </summary>
    [Theory]
    [InlineData(1, 0.003f, "领先第二 0.01 秒")]
    [InlineData(2, -1.5f, "落后第一 1.50 秒")]
    public void The_closest_finish_is_not_won_by_nothing(short place, float lead, string told)
    {
        var view = Open();
        Rules._raceBiz.initRace(Stage);
        End(new() { _finalRank = place, _eclipse_time = 90, Lead = lead });
        Loop.RunSeconds(1);
        Assert.Contains(view._viewObj.Walk(), node => node.Name == "Lead" && node.Get<Text>()!.text == told);
    }

    [Theory]
    [InlineData(3, MainScene.ToStages)]
    [InlineData(5, null)]
    public void The_yellow_button_leads_to_the_next_stage_or_to_another_try(short place, string? lobbyOpens)
    {
        var view = Open();
        Rules._raceBiz.initRace(Stage);
        End(new() { _finalRank = place, _eclipse_time = 90 });
        Loop.RunSeconds(1);
        view._viewObj.Need("NextBtn")!.Get<Button>()!.Click();
        Assert.True(SceneManager.Instance.IsLoadingScene);
        // Place 3 leaves ToStages for the lobby and no race data. Place 5 leaves no lobby message
        // but the data of the same stage, so the two messages exclude each other.
        Assert.Equal(lobbyOpens, NotificationCenter.getInstance().recvMessage(ViewEventConstant.MAIN_VIEW_TO_PERSONVIEW));
        Assert.Equal(lobbyOpens == null, NotificationCenter.getInstance().recvMessage(Event.POST_RACE_DATA) is RaceData { _stageId: Stage });
    }

    [Fact]
    public void A_lost_race_has_no_stars_but_says_what_was_reached()
    {
        var view = Open();
        End(new() { _finalRank = 5, _runtimeDriftDis = 600, _collisionTimes = 20, _eclipse_time = 90 });
        Loop.RunSeconds(2);
        // Place 5 is no win, so all three stars stay dark. The Reached marks still tell the goals
        // apart: met at index 1, missed at index 2.
        Assert.All([0, 1, 2], i => Assert.False(view._viewObj.Need($"Top/StatisticsInfo/StarBg{i}/Star")!.Active));
        Assert.True(view._viewObj.Need("Top/StatisticsInfo/StarBg1/Reached")!.Active);
        Assert.False(view._viewObj.Need("Top/StatisticsInfo/StarBg2/Reached")!.Active);
    }

    /// <summary>Each touch of a wall costs half a second.</summary>
    [Fact]
    public void Whoever_ran_out_of_time_was_not_late_but_never_arrived()
    {
        const byte trial = 3;
        var view = Open(trial);
        Rules._raceBiz.initRace(trial);
        // Four touches add 4 x 0.5 = 2 s, so limit - 1 becomes limit + 1: out of time, although
        // the clock alone is within the limit.
        End(new() { _finalRank = 2, _eclipse_time = Rules._stageBiz.getLimitTime(trial) - 1, _collisionTimes = 4 });
        Loop.RunSeconds(1);
        Assert.Equal("没跑完全程", view._viewObj.Need("Top/Missing/Much")!.Get<Text>()!.text);
    }

    [Fact]
    public void An_offer_after_a_lost_race_leaves_the_way_home_free()
    {
        var view = Open();
        End(new() { _finalRank = 5, _eclipse_time = 90 });
        Loop.RunSeconds(5);
        // Either offer will do, but one must be open, or the reachable button below would prove
        // nothing.
        Assert.True(ViewManager.Instance.hasView(ViewConstant.ViewId.PRODUCT_CAR) || ViewManager.Instance.hasView(ViewConstant.ViewId.GOTO_ROLE));
        var home = view._viewObj.Need("HomeBtn")!.Get<Button>()!;
        Assert.True(home.Reachable);
        home.Click();
        Assert.True(SceneManager.Instance.IsLoadingScene);
    }

    /// <summary>The menu can still be opened in the seconds between the finish and its result.</summary>
    [Fact]
    public void Whoever_leaves_right_behind_the_line_is_paid()
    {
        var race = HeadlessRace.Stage(Stage);
        Open();
        int before = Gold;
        Assert.True(HeadlessRace.RunUntil(() => race.IsOver, 600));
        Loop.Run(2);
        HeadlessRace.Leave();
        // The drive decides the place and the statistics, so the pay is bounded, not fixed: at
        // least the award for place 6.
        Assert.InRange(Gold - before, Rules._stageBiz.getResultAwardGold(Stage, 6, StageConstant.CompetitionType.CLASICAL), 2000);
    }
}
