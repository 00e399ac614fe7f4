/*
 * Drives a race HUD from a made-up clock, with no race behind it. Build sets up the parade and, a
 * tenth of a second later, adds Show, whose Open writes race settings into the shared RaceBiz,
 * asks for the race view and picks up the HUD from a message. On each frame in which the HUD is
 * not paused, Tell derives place, lap, speed and the other values from the running time, and then
 * the keys are read. One additional widget at a time lives beside the HUD in extra and has to be
 * swapped out before that HUD is destroyed.
 */
namespace Overdrift.Gallery;

/// <summary>
/// The race's HUD over a parade, with made values: the player falls back and comes forward, laps pass, nitro fills.
/// Page down shows the HUD of the next kind of race; T and G bring its count-downs and tips. X adds what no race has by itself, one after
/// another: a panel that shakes, a veil, the names of attackers.
/// </summary>
sealed class HudScene : GalleryScene
{
    public override void Build() => Launcher.StartLoaded(() =>
    {
        new ParadeScene().Build();
        XTool.DelayCall(0.1f, () => new Node("Show").Add(new Show()));
    });

    sealed class Show : Component
    {
        const int Cars = 6, Laps = 3;
        const float LapTime = 12, PlaceTime = 1.5f;
        static readonly string[] names = ["林小满", "Nova", "阿岚", "糯米", "顾北", "苏苏"];
        static readonly StageConstant.CompetitionType[] kinds =
        [
            StageConstant.CompetitionType.CLASICAL, StageConstant.CompetitionType.TIME, StageConstant.CompetitionType.KNOCKOUT,
            StageConstant.CompetitionType.PURSUIT, StageConstant.CompetitionType.ITEM_RANK, StageConstant.CompetitionType.LICENSE,
            StageConstant.CompetitionType.PVP_AUTO_DRIVE,
        ];

        /// <summary>
        /// Index 0 is the player; Tell moves that entry through the order and leaves the others as
        /// they are.
        /// </summary>
        readonly List<CarInfo> drivers = [.. names.Select((name, i) => new CarInfo { _nickName = name, _headId = i + 1 })];
        IFirRacingViewC? hud;
        /// <summary>
        /// Starts as a plain item so that OnStep and Add can call it without a null check.
        /// </summary>
        IFirRacingItem extra = new FirRacingViewItem();
        int kind, countDown = 10, knockedOut, extras;
        float time;

        static RaceBiz Race => BusinessManager.Instance._raceBiz;

        public override void OnStart()
        {
            NotificationCenter.getInstance().notify(Event.ADD_GROUND_GLASS, null);
            LogicSceneManager.Instance._type = ScenceType.Race;
            Open(0);
        }

        public override void OnFrame()
        {
            if (hud == null) return;
            // Read before the pause check, so the kind can be changed on a paused HUD too. The HUD
            // opened here is the one updated just below.
            if (Input.WasPressed(Key.PageDown)) Open((kind + 1) % kinds.Length);
            hud.OnUpdate();
            if (hud._isPause) return;
            time += Clock.Delta;
            Tell(hud);
            if (Input.WasPressed(Key.T)) CountDown();
            if (Input.WasPressed(Key.G)) Warn(hud);
            if (Input.WasPressed(Key.X)) AddNext((FirRacingViewBase)hud);
        }

        /// <summary>
        /// Runs on the fixed step, apart from OnFrame, so a paused HUD does not hold the widget
        /// back.
        /// </summary>
        public override void OnStep() => extra.update(Clock.StepTime);

        /// <summary>
        /// Lets the old widget drop its events before the new one is tied to the view, so two never
        /// listen at once.
        /// </summary>
        void Add(IFirRacingItem widget, FirRacingViewBase view)
        {
            extra.destroyEvent();
            extra = widget;
            extra.init(view);
        }

        void AddNext(FirRacingViewBase view)
        {
            switch (extras++ % 4)
            {
                case 0:
                    var shake = new FirRacingShake();
                    Add(shake, view);
                    shake.setZoomIn();
                    // The delayed call is bound to this shake and not to extra, so it still
                    // reaches the same widget if X has replaced it meanwhile. The veil's call
                    // below works likewise.
                    XTool.DelayCall(1, shake.setZoomOut);
                    break;
                case 1:
                    var veil = new FirRacingViewBlack();
                    Add(veil, view);
                    veil.changBlack(1);
                    XTool.DelayCall(1.5f, () => veil.changWhite(1));
                    break;
                case 2:
                    Add(new FirRacingViewAttackInfo(), view);
                    // The first name is the player's, so only the five others are announced.
                    foreach (string name in names.Skip(1)) NotificationCenter.getInstance().notify(Event.UI_ATTACK, name);
                    break;
                default: Add(new FirRacingViewItem(), view); break;
            }
        }

        /// <summary>
        /// Also serves as the restart for a new kind: knocked-out drivers return, while time and
        /// countDown run on from the previous HUD.
        /// </summary>
        void Open(int next)
        {
            (kind, knockedOut) = (next, 0);
            // The widget was set up on the old view, so it gives way to a plain item while that
            // view still exists.
            if (hud is FirRacingViewBase last) Add(new FirRacingViewItem(), last);
            hud?.destroy();
            ViewManager.Instance._popUpViewManager.closeAll();
            (Race._competitionType, Race._carNum, Race._mapId, Race._stageId) = (kinds[kind], kinds[kind] == StageConstant.CompetitionType.TIME ? 1 : Cars, 1, 3);
            Race._licenseLevel = 1;
            Race._competitionData = DaoManager.Instance._stageDao._timeList[0];
            // Matches the first uid in the room list below, which makes the player one of the four
            // seated there; TellPlaces uses the same uids, 1 to 4.
            EntityManager.Instance._userEntity.uid = 1;
            EntityManager.Instance._roomEntity.players = [.. names.Take(4).Select((name, i) => new RoomSeatData { uid = (uint)i + 1, name = name })];
            ViewManager.Instance.getView(ViewConstant.ViewId.RACE);
            // The view id is the same for all kinds, so the HUD is taken from the message posted
            // under UI_RACE_POST, which must be read after getView.
            hud = (IFirRacingViewC)NotificationCenter.getInstance().recvMessage(Event.UI_RACE_POST)!;
            hud.setStageId(Race._stageId);
            hud.init(kinds[kind]);
            hud.setTotalCircle(Laps);
            // Sends 3, 2, 1 and 0 within one frame, so the start count is over at once.
            for (int left = 3; left >= 0; left--) NotificationCenter.getInstance().notify(Event.COUNT_DOWN, left);
        }

        void Tell(IFirRacingViewC view)
        {
            // GetRange makes a new list, so moving the player does not disturb drivers. knockedOut
            // stays below Cars, which leaves at least the player in it.
            var order = drivers.GetRange(0, Race._carNum - knockedOut);
            // A triangle wave over ten steps of 1.5 seconds: the step runs from 0 to 9, and its
            // distance from 5 gives 5, 4, 3, 2, 1, 0, 1, 2, 3, 4. The player thus starts last,
            // leads after 7.5 seconds and is last again after 15.
            int place = (int)MathF.Abs((int)(time / PlaceTime) % (2 * Cars - 2) - (Cars - 1));
            if (Race._carNum > 1)
            {
                order.RemoveAt(0);
                // Fewer drivers cap the place: with two knocked out, three rivals remain, so place
                // 5 becomes index 3 and rank 4.
                order.Insert(Math.Min(place, order.Count), drivers[0]);
            }
            view.setTotal(order.Count);
            view.setRank(order.IndexOf(drivers[0]) + 1);
            view.setRankNameList(order);
            view.setTime(time);
            view.setCircle((int)(time / LapTime));
            view.setSpeed(150 + 60 * MathF.Sin(time));
            // Fills in four seconds, stays full for two, then starts again from empty; at 3
            // seconds it stands at 0.75.
            view.setNOSBar(MathF.Min(1, time % 6 / 4));
            view.setDistance(40 * MathF.Sin(time / 2));
            view.setRemainTime(83.456f - time);
            view.setFastestap(27.8f);
            view.setRaceProgress(time / LapTime / Laps);
            view.itemMap = new() { [0] = 3, [1] = 11 };
        }

        /// <summary>
        /// Each press sends one number, from 10 down to 1 and then 10 again. Only the event type
        /// depends on the kind of race.
        /// </summary>
        void CountDown()
        {
            var bundle = new Bundle();
            bundle.PutInt(EventDataKey.RACE_CUTDOWN_NORMAL, countDown);
            bundle.PutInt(EventDataKey.RACE_CUTDOWN, countDown);
            bool knockOut = kinds[kind] == StageConstant.CompetitionType.KNOCKOUT;
            EventCenter.Instance.send(new(ViewConstant.ViewId.RACE, knockOut ? ViewEventConstant.CUTDOWN_ELIMINATION : ViewEventConstant.CUTDOWN_NORMAL, bundle));
            countDown = countDown == 1 ? 10 : countDown - 1;
        }

        void Warn(IFirRacingViewC view)
        {
            if (kinds[kind] == StageConstant.CompetitionType.PVP_AUTO_DRIVE)
            {
                view.IsQTE(true);
                TellPlaces();
                return;
            }
            // Counts from 0 to 5 and back to 0, so the sixth press brings all the drivers back.
            if (kinds[kind] == StageConstant.CompetitionType.KNOCKOUT) knockedOut = (knockedOut + 1) % Cars;
            var bundle = new Bundle();
            bundle.PutObject(3);
            EventCenter.Instance.send(new(ViewConstant.ViewId.RACE, ViewEventConstant.RACE_DIR_STATE, bundle));
            view.setIsCollision(true);
            view._specialItemCountDown = 24;
        }

        static void TellPlaces()
        {
            var places = new RaceRankBroadCast();
            // Gives uids 1, 2, 3 and 4 the ranks 1, 2, 3 and 0, so the last of them leads.
            for (uint i = 0; i < 4; i++) places.rankInfo.Add(new() { uid = i + 1, rank = (i + 1) % 4 });
            var bundle = new Bundle();
            bundle.PutObject("rankInfo", places);
            EventCenter.Instance.send(new(ViewConstant.ViewId.RACE, ViewEventConstant.RACE_REFRESH_RANK_INFO, bundle));
        }
    }
}
