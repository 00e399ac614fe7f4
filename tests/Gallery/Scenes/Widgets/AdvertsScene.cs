/*
 * Stands in for the advert services with posters painted by the game, so that the advert boxes can
 * be tried without a network. Furnish hands a Cinema and two Painted adverts to the static fields
 * of ADBoxView and lays buttons that load, show or fail them. Both kinds put up a Poster, which
 * counts down and then calls back, and the callbacks raise the events an advert service would.
 * Notes listens to the log meanwhile.
 */
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Gallery;

/// <summary>
/// Adverts painted here, as a desktop has none: films that pay gold and diamonds, one that only fills the screen once it is loaded,
/// and a banner. A click on any of them leads to whoever paid for it. Beside them stand the player's savings and what the game notes.
/// </summary>
sealed class AdvertsScene : GalleryScene
{
    public override string Topic => Widgets;

    public override void Build() => Launcher.StartLoaded(Furnish);

    static void Furnish()
    {
        // The interstitial covers the full 640 of height for 3 seconds, the banner a strip of 80
        // from 560 down for 5.
        var (films, between, banner) = (new Cinema(), new Painted(0, 640, 3), new Painted(560, 80, 5));
        (ADBoxView.Films, ADBoxView.Interstitial, ADBoxView.Banner) = (films, between, banner);
        // The fields are static and would outlast the scene, so the defaults are put back before a
        // fresh start.
        FreshStart.Before(static () => (ADBoxView.Films, ADBoxView.Interstitial, ADBoxView.Banner) = (new NoRewardedVideo(), null, null));

        var board = new Board("Adverts", ViewManager.Instance._UIRoot2D.Find("First")!);
        var (gold, diamonds) = (new ADBoxView(), new ADBoxView());
        gold.putInto(board.Put("Gold", 40, 90, 204, 56));
        gold.goldVisible();
        diamonds.putInto(board.Put("Diamonds", 40, 160, 204, 56));
        diamonds.dimonVisible();
        board.Button("Load", 40, 230, 204, 56, between.Load);
        board.Button("Between", 40, 300, 204, 56, ADBoxView.ShowInterstitial);
        board.Button("Banner", 40, 370, 204, 56, banner.show);
        // Each press turns the films' emptiness on or off, but the other two fail on every press.
        board.Button("None", 40, 440, 204, 56, () =>
        {
            films.IsEmpty = !films.IsEmpty;
            between.Fail();
            banner.Fail();
        });
        board.Write("Notes", "", 290, 90, 800, 430, 18, TextAlign.TopLeft).Node.Add<Notes>();
    }

    /// <summary>The last lines that the game noted of adverts.</summary>
    sealed class Notes : Component
    {
        const int Most = 16;

        string[] lines = [];

        public override void OnCreated() => Log.Written += Add;
        /// <summary>
        /// The log's event is static and would keep a destroyed component alive and called.
        /// </summary>
        public override void OnDestroyed() => Log.Written -= Add;

        void Add(Log.Level level, string text, string trace)
        {
            // Keeps the last 15 lines and adds the new one, so there are at most 16; other log
            // lines are dropped.
            if (text.StartsWith("Handle") || text.EndsWith("not ready yet")) lines = [.. lines.TakeLast(Most - 1), text];
        }

        public override void OnFrame()
        {
            var savings = EntityManager.Instance._userEntity._propMap;
            Node.Get<Text>()!.text = string.Join('\n', [$"金币 {savings[PropType.GOLD]}　钻石 {savings[PropType.DIAMOND]}", .. lines]);
        }
    }

    /// <summary>Lies over all of the game, or a strip of it, for some seconds.</summary>
    sealed class Poster : Component
    {
        float left;
        Action ended = null!;
        Text count = null!;

        /// <summary>
        /// The Poster component sits on the root and not on the picture, so destroying its node
        /// takes canvas, picture and count away together.
        /// </summary>
        public static void Show(float top, float height, float seconds, Action clicked, Action ended)
        {
            var root = new Node("Advert");
            root.Add(new Canvas { Order = 20 });
            var poster = new Node("Poster", root);
            UiRect.Of(poster).Place(0, top, 1136, height);
            poster.Add(new Image { Sprite = Sprites.Find("stage-canyon"), Cover = true, Catches = true });
            poster.Add(new Button()).Clicked += clicked;
            var count = new Node("Count", poster);
            UiRect.Of(count).Place(1040, 12, 80, 56);
            root.Add(new Poster { left = seconds, ended = ended, count = count.Add(new Text { Size = 40 }) });
        }

        public override void OnFrame()
        {
            // Unscaled time lets the advert run out even while the game's clock is slowed or
            // stopped.
            left -= Clock.UnscaledDelta;
            // Rounded up, so 2.1 seconds left reads 3 and the count stays above 0 until the end.
            count.text = $"{MathF.Ceiling(left)}";
            if (left > 0) return;
            Node.Destroy();
            ended();
        }
    }

    sealed class Painted(float top, float height, float seconds) : IAdvert
    {
        public event Action? Loaded, Opened, Closed, LeftApplication;
        public event Action<string>? FailedToLoad;

        public bool isLoaded { get; private set; }

        public void Load()
        {
            isLoaded = true;
            Loaded?.Invoke();
        }

        public void Fail()
        {
            isLoaded = false;
            FailedToLoad?.Invoke("none available");
        }

        /// <summary>
        /// Showing uses the advert up: isLoaded is false until Load is called again. The method
        /// itself doesn't ask whether one was loaded.
        /// </summary>
        public void show()
        {
            isLoaded = false;
            Opened?.Invoke();
            // The lambdas look up the events when they run, so handlers added while the poster is
            // up are called too.
            Poster.Show(top, height, seconds, () => LeftApplication?.Invoke(), () => Closed?.Invoke());
        }
    }

    sealed class Cinema : IRewardedVideo
    {
        public event Action? Loaded, Opening, Started, Closed, LeavingApplication;
        public event Action<string>? FailedToLoad;
        public event Action<double, string>? Rewarded;

        string pays = "";

        public bool IsEmpty;
        /// <summary>
        /// True even when IsEmpty is set; the lack of films shows only in the answer to loadAd.
        /// </summary>
        public bool isLoaded => true;
        public void initialize(string applicationId) { }

        /// <summary>
        /// Any unit other than GoldUnit pays diamonds. The answer comes a second later and goes by
        /// IsEmpty at that moment, not at the request. The reward kind is one field, so the latest
        /// request decides what show pays.
        /// </summary>
        public void loadAd(FilmRequest request, string adUnitId)
        {
            pays = adUnitId == ADBoxView.GoldUnit ? "Gold" : "Diamond";
            XTool.DelayCall(1, () =>
            {
                if (IsEmpty) FailedToLoad?.Invoke("none available");
                else Loaded?.Invoke();
            });
        }

        public void show()
        {
            Opening?.Invoke();
            Started?.Invoke();
            // The reward is raised only when the time has run out, and before Closed, so a handler
            // of Closed finds it already given.
            Poster.Show(0, 640, 3, () => LeavingApplication?.Invoke(), () =>
            {
                Rewarded?.Invoke(1, pays);
                Closed?.Invoke();
            });
        }
    }
}
