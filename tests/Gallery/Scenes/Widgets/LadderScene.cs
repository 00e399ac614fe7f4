/*
 * Opens the ladder's lobby and lays four buttons over it. Match registers for the opponent, asks
 * the server and runs the waiting display, and Found passes the race on when it arrives. Waiting
 * shows the other waiting view for a while. Races and Prizes fill a shared sheet with five rows
 * each, which Lay replaces on every press.
 */
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Gallery;

/// <summary>Over the ladder's lobby, what it can do without: another way to wait for a match, which ends in the race, and plain rows for races and prizes.</summary>
sealed class LadderScene : GalleryScene
{
    public override string Topic => Widgets;

    public override void Build() => Launcher.StartLoaded(static () => new Node("Ladder").Add<Show>());

    sealed class Show : Component
    {
        const int Rows = 5;
        const float RowHeight = 47, Border = 20;

        static readonly string[] tracks = ["滨海公路", "霓虹隧道", "雪岭"];

        readonly Match match = new();
        ManyPeopleRankView lobby = null!;
        Node? sheet;
        /// <summary>
        /// Where the next button goes, counted from 340: steps of 128 leave 8 between buttons 120
        /// wide.
        /// </summary>
        float left;

        static LadderMessageHandler requests => NetworkManager.Instance._tcp!._ladderHandler;

        public override void OnStart()
        {
            MainSceneManager.Create();
            NotificationCenter.getInstance().notify(Event.ADD_GROUND_GLASS, null);
            (LogicSceneManager.Instance._type, LifeCycleManager.Instance._isEnterMain) = (ScenceType.Main, true);
            // Who has a name is not asked for one.
            EntityManager.Instance._userEntity._name = "林小满";
            PlayerPrefsHelper.SaveBool("unfirstLogin", true);
            requests.seasonInfo();
            ViewManager.Instance.getView(ViewConstant.ViewId.MANY_PEOPLE_RANK);
            // Read right after getView, which makes the ladder's view the current one; the buttons
            // and the sheet hang on it, so they come later.
            lobby = (ManyPeopleRankView)ViewManager.Instance._firstViewManager._curView!;
            Add("Match", Seek);
            Add("Waiting", Wait);
            Add("Races", () => Lay(static (place, row) =>
            {
                var race = new RecentItem();
                race.setParent(row);
                // Place 1 gets the second track, a time of 84.5 and the date 12-21, so the rows
                // can be told apart.
                race.setInfo(place, new() { _trackName = tracks[place % tracks.Length], _rank = place, _getGrade = 100, _carId = place, _time = 83.5f + place, _date = $"12-{20 + place}" });
            }));
            Add("Prizes", () => Lay(static (place, row) =>
            {
                var prize = new RewardItem();
                prize.setParent(row);
                prize.setRank(place);
                // Falls with the place: the first gets 5000 gold and 50 diamonds, the fifth 1000
                // and 10.
                prize.setInfo(new() { [PropType.GOLD] = 6000 - 1000 * place, [PropType.DIAMOND] = 60 - 10 * place });
            }));
        }

        public override void OnFrame() => match.update(Clock.Delta);

        /// <summary>
        /// The handler is registered before the request goes out, so that even a quick answer finds
        /// it.
        /// </summary>
        void Seek()
        {
            EventCenter.Instance.regEvent(ViewConstant.ViewId.MANY_PEOPLE_RANK, Found);
            requests.matchOpponent();
            match.start(lobby);
            match.isMatchShow();
        }

        static void Wait()
        {
            var view = new MatchView();
            view.init();
            XTool.DelayCall(3, view.close);
        }

        static void Found(ViewEvent e)
        {
            // Events of this view without a race are passed over and leave the handler registered;
            // it goes with the first race, so one search starts one race.
            if (e._bundleData.GetObject() is not RaceDataPVE race) return;
            EventCenter.Instance.unregEvent(ViewConstant.ViewId.MANY_PEOPLE_RANK, Found);
            NotificationCenter.getInstance().postMessage(Event.EVENT_LOADINGINFO, race);
            BusinessManager.Instance._raceBiz.post(race);
        }

        /// <summary>
        /// Only one sheet is up at a time. Rows count from 1, as fill takes the number for a rank;
        /// row 3 starts at 20 + 2 * 47 = 114 within the sheet, and the border is added on both
        /// sides of its size.
        /// </summary>
        void Lay(Action<int, Node> fill)
        {
            sheet?.Destroy();
            sheet = Place(lobby._viewObj, "Sheet", 119, 150, 858 + 2 * Border, Rows * RowHeight + 2 * Border);
            sheet.Add(new Image { Sprite = Sprites.Find("panel-solid") });
            for (int place = 1; place <= Rows; place++) fill(place, Place(sheet, $"Row{place}", Border, Border + (place - 1) * RowHeight, 858, RowHeight));
        }

        static Node Place(Node above, string name, float left, float top, float width, float height)
        {
            var node = new Node(name, above);
            UiRect.Of(node).Place(left, top, width, height);
            return node;
        }

        void Add(string name, Action pressed)
        {
            UIHelper.addListener(GalleryButton.Add(lobby._viewObj, name, 340 + left, 72, 120, 48), pressed);
            left += 128;
        }
    }
}
