/*
 * Lays a column of buttons over a still picture, each opening one small view of the game. Some
 * first write the data their view needs, such as the season's reward or the list of earlier
 * accounts, into the shared managers and then open it, so this order matters.
 */
namespace Overdrift.Gallery;

/// <summary>The small pop-ups of the lobby and the login, and the line of news, each behind a button, over an empty stage.</summary>
sealed class PopUpsScene : GalleryScene
{
    public override string Topic => Widgets;

    public override void Build() => Launcher.StartLoaded(Furnish);

    static void Furnish()
    {
        var screen = ViewManager.Instance._UIRoot2D.Find("First")!;
        new Node("Ground", screen).Add(new Image { Sprite = Sprites.Find("stage-canyon"), Cover = true });
        ViewManager.Instance.getView(ViewConstant.ViewId.MARQUEE);
        AddButton("News", 100, () =>
        {
            var news = BusinessManager.Instance._ladderProtocalBiz._marqueeQueue;
            news.Enqueue(new(MarqueeType.BUY, "疾风<老猫", 5));
            // Last needs at least one entry in the map and throws on an empty one.
            news.Enqueue(new(MarqueeType.RISE, "阿岚", DaoManager.Instance._ladderDao._smallMap.Keys.Last()));
        });
        AddButton("Season", 180, () =>
        {
            // The reward is replaced on each press, before the view opens: the score falls from
            // 1480 to 740, and three kinds of prizes are listed.
            EntityManager.Instance._ladderEntity._reward = new()
            {
                _awardInfo = [new() { des = "下个赛季见！", start = 1480, end = 740, _awardMap = new() { [UserConstant.PropType.GOLD] = 8000, [UserConstant.PropType.DIAMOND] = 120, [UserConstant.PropType.CAR_AE86] = 1 } }],
            };
            ViewManager.Instance.getView(ViewConstant.ViewId.MAIN_MASSAGE);
        });
        AddButton("Name", 260, () => ViewManager.Instance.getView(ViewConstant.ViewId.RANDOMNAME));
        AddButton("About", 340, () => ViewManager.Instance.getView(ViewConstant.ViewId.ABOUT));
        AddButton("Service", 420, () => ViewManager.Instance.getView(ViewConstant.ViewId.SERVICE, (ServiceView.ButtonKey, ServiceView.ServiceButton)));
        AddButton("Login", 500, () =>
        {
            // Four names with one of them twice, so the list also holds a repeated account. It is
            // saved before the login view opens.
            EntityManager.Instance._userEntity._historyActList = [.. new[] { "阿岚", "疾风老猫", "阿岚", "overdrift-2027" }.Select(static name => new HistoryAccount { uname = name })];
            BusinessManager.Instance._accountBiz.saveHistoryAccount();
            ViewManager.Instance.getView(ViewConstant.ViewId.AUTH_VIEW);
        });

        static void AddButton(string name, float top, Action pressed) => GalleryButton.AddToGame(name, 900, top, 210, 64, pressed);
    }
}
