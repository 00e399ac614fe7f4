/*
 * Checks when a rewarded film pays, using a player that runs a whole film within one call.
 * ADBoxView.Films and DateTimeUtil.Clock are static and shared by all boxes, so each test puts
 * back what it replaces. A box starts a film with showAD or showAD1 and needs updates afterwards,
 * from the loop or by hand, before its prize is checked.
 */
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Tests;

/// <summary>Films that pay, where two screens offer them.</summary>
public sealed class FilmTests : LoadedGame
{
    sealed class Cinema : IRewardedVideo
    {
        public event Action? Loaded, Opening, Started, Closed, LeavingApplication;
        public event Action<string>? FailedToLoad;
        public event Action<double, string>? Rewarded;
        public bool isLoaded => true;
        public void initialize(string application) { }
        public void loadAd(FilmRequest request, string unit) => Loaded?.Invoke();

        public string Pays = "Diamond";
        /// <summary>
        /// Keeps the reward out of show, so that a test can send it after the film has closed.
        /// </summary>
        public bool IsLate;

        public void Reward() => Rewarded?.Invoke(1, Pays);

        /// <summary>
        /// Raises its events in the order of a real film, all before it returns; the reward comes
        /// before the closing unless it is late.
        /// </summary>
        public void show()
        {
            Opening?.Invoke();
            Started?.Invoke();
            if (!IsLate) Reward();
            Closed?.Invoke();
            LeavingApplication?.Invoke();
        }

        public void Fail() => FailedToLoad?.Invoke("none");
    }

    [Fact]
    public void One_film_pays_one_prize()
    {
        var (before, films) = (ADBoxView.Films, new Cinema());
        var (gold, diamonds) = (Wallet[PropType.GOLD], Wallet[PropType.DIAMOND]);
        ADBoxView.Films = films;
        // Both boxes use the same player, but only the lobby shows a film. If the other one took
        // the reward for its own, gold would come in too.
        var (lobby, drivers) = (new ADBoxView(), new ADBoxView());
        drivers.goldVisible();
        lobby.showAD1();
        // Both boxes get ten updates, so a second payment from either would have its chance.
        for (int i = 0; i < 10; i++)
        {
            lobby.onUpdate();
            drivers.onUpdate();
        }
        films.Fail();
        ADBoxView.Films = before;
        Assert.Equal((gold, true), (Wallet[PropType.GOLD], Wallet[PropType.DIAMOND] > diamonds));
        Assert.Empty(CommonViewManager.Instance._tipViewList);
    }

    [Fact]
    public void A_reward_that_comes_after_its_film_is_paid_with_the_next()
    {
        // The clock stands still unless the test moves it, an hour per film, so the pause between
        // films does not get in the way.
        var (before, films, now) = (ADBoxView.Films, new Cinema { IsLate = true }, DateTime.UtcNow);
        ADBoxView.Films = films;
        DateTimeUtil.Clock = () => now;
        try
        {
            var box = new ADBoxView();
            var prizes = new List<int>();
            for (int film = 0; film < 3; film++)
            {
                Loop.Run(1);
                box.showAD1();
                Loop.Run(4);
                // Read before the late reward is sent. The first film shows 0, and its 2 diamonds
                // are seen with the second; the third reward is no longer read.
                prizes.Add(Wallet[PropType.DIAMOND]);
                films.Reward();
                now = now.AddHours(1);
            }
            Assert.Equal([0, 2, 4], prizes);
        }
        finally { (ADBoxView.Films, DateTimeUtil.Clock) = (before, static () => DateTime.UtcNow); }
    }

    [Fact]
    public void The_next_film_comes_after_a_while()
    {
        var (before, now) = (ADBoxView.Films, DateTime.UtcNow);
        ADBoxView.Films = new Cinema { Pays = "Gold" };
        DateTimeUtil.Clock = () => now;
        try
        {
            int prize = (int)Tables._commonDao.Number(CommonDao.FREE_GOLD_NUM), pause = (int)Tables._commonDao.Number(CommonDao.FREE_GOLD_CD);
            var box = new ADBoxView();
            box.goldVisible();
            // Tries to watch a film and returns what the button says. The update before it lets
            // the box notice a moved clock, and those after it let it pay and write its text.
            string Watch()
            {
                Loop.Run(1);
                box.showAD();
                Loop.Run(4);
                return box._viewObj.Need("Button/Text")!.Get<Text>()!.text;
            }

            // The first film starts the whole pause, written as minutes and seconds: 90 would read
            // 01:30.
            Assert.Equal($"{pause / 60:00}:{pause % 60:00}", Watch());
            now = now.AddSeconds(pause - 10);
            // Ten seconds too early: the countdown goes on and the gold stays at one prize.
            Assert.Equal("00:10", Watch());
            Assert.Equal(prize, Wallet[PropType.GOLD]);
            // Exactly at the end of the pause the next film pays again.
            now = now.AddSeconds(10);
            Watch();
            Assert.Equal(2 * prize, Wallet[PropType.GOLD]);
        }
        finally { (ADBoxView.Films, DateTimeUtil.Clock) = (before, static () => DateTime.UtcNow); }
    }
}
