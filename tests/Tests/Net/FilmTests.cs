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
        public void loadAd(string unit) => Loaded?.Invoke();

        public void show()
        {
            Opening?.Invoke();
            Started?.Invoke();
            Rewarded?.Invoke(1, "Diamond");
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
        var (lobby, drivers) = (new ADBoxView(), new ADBoxView());
        drivers.goldVisible();
        lobby.showAD1();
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
}
