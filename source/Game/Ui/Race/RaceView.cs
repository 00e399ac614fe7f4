/*
 * Owns the HUD of a race and acts as the switchboard between the race's events and that HUD. init
 * builds the HUD hidden; the count-down notification makes the map and shows the HUD at 0. From
 * then on onReceive turns each event into a call on m_view, choosing by the kind of race where the
 * same event means different things. onUpdate drives the map and the quick-time bar, onFixedUpdate
 * the HUD.
 */
namespace Overdrift.Game;

/// <summary>
/// The one full screen of a race: makes the HUD and the map, shows them from the start on and passes on what cars and rules report.
/// </summary>
[View(ViewConstant.ViewId.RACE, Stays = true)]
public sealed class RaceView : FirstBaseView
{
    FirRacingViewBase m_view = null!;
    Node _viewObj3D = null!;
    SmallMap? _smallMap;
    QTEView _QTEView = null!;
    /// <summary>The quick-time bar was started for this attempt.</summary>
    bool ismove;

    static RaceKind kind => BusinessManager.Instance._raceBiz.Kind;

    public FirRacingViewBase returnFirRacingViewBase() => m_view;

    public override void init()
    {
        bindTarget("UI/Prefab/RaceScene/RacingView");
        _viewObj3D = PrefabPool.Instance.getObject("UI/Prefab/RaceScene/GSRacingView3D")!;
        // This node hangs under the 3D root and not under the view's own node, which is why close
        // has to destroy it separately.
        UIHelper.Reset(UiRect.Of(_viewObj3D), ViewManager.Instance._UIRoot3D);
        // The HUD is set up completely before it is hidden, and before the quick-time bar, which
        // needs it.
        m_view = new(_viewObj);
        m_view.init3DTransform(_viewObj3D);
        m_view.setDefaultDelegate();
        m_view.onInitFinish();
        hideViews();
        _QTEView = new(_viewObj.Need("QTENode")!, m_view);
        NotificationCenter.getInstance().regNotify(Event.COUNT_DOWN, func_notify);
    }

    void showViews() => m_view.setShow(true);
    void hideViews() => m_view.setShow(false);

    /// <summary>What each item does, in place of the race.</summary>
    public static void isShowPropertyLoadingView() => ViewManager.Instance.getView(ViewConstant.ViewId.MATCH);

    /// <summary>Counts 3, 2, 1, 0. Races that start at once get their map at 0, but for recordings: they have none.</summary>
    bool func_notify(int id, object? payload)
    {
        // The notification can still arrive once the node is gone; looking up the map's node would
        // then fail.
        if (!_viewObj.IsAlive()) return false;
        // The payload has to be an int; null or another type throws.
        int left = (int)payload!;
        // && binds tighter than ||: at 1 the map is made for whichever race counts that far, at 0
        // for all but GHOST. ??= keeps a map made at 1 from being made again at 0.
        if (left == 1 || left == 0 && m_view._type != StageConstant.CompetitionType.GHOST) _smallMap ??= new(m_view._cars, _viewObj.Need("SmallMapNode/SmallMap")!);
        if (left == 0) showViews();
        return false;
    }

    public override void onReceive(ViewEvent e)
    {
        var data = e._bundleData;
        switch (e._eventType)
        {
            case ViewEventConstant.CUTDOWN_ELIMINATION: knockOutCountDown(data.GetInt(EventDataKey.RACE_CUTDOWN)); break;
            case ViewEventConstant.ELIMINATION_RANK: m_view.knockOutRankNum(data.GetInt(EventDataKey.RACE_ELIMINATION_RANK)); break;
            case ViewEventConstant.CUTDOWN_NORMAL: countDown(data.GetInt(EventDataKey.RACE_CUTDOWN_NORMAL)); break;
            case ViewEventConstant.RACE_HIDE_VIEW: hideViews(); break;
            case ViewEventConstant.RACE_COMPLETE:
                m_view.itemResult(data.GetInt(EventDataKey.RACE_COMPETE));
                // From here on countDown ignores further numbers, so a late one can't cover the
                // result.
                m_view._toTheEnd = true;
                break;
            case ViewEventConstant.RACE_PAUSE: m_view.setGamePause(true); break;
            case ViewEventConstant.RACE_RESUME: m_view.setGamePause(false); break;
            // An event without a number of seconds is passed on as -1.
            case ViewEventConstant.RACE_DIR_STATE: m_view.tipDataOfCarRunning(data.GetObject() is int seconds ? seconds : -1); break;
            case ViewEventConstant.RACE_SHOW_RESULT_OF_PLAYER: showResult(data.GetBoolean(EventDataKey.RACE_IS_RUNNING_OVER)); break;
            case ViewEventConstant.RACE_KNOCKOUT_SHOW_VICTORY: m_view.knockOutShowVictory(data.GetBoolean(EventDataKey.RACE_KNOCKOUT_SHOW_VICTORY)); break;
            case ViewEventConstant.RACE_SPECIAL_ITEM:
                if (data.GetObject() is SpecialBuffData item) m_view.especialItemData(item);
                break;
            case ViewEventConstant.RACE_FORE_GROUND: m_view.cancleClickEventOfDir(); break;
            // Online the guard fails and no other case takes the event, so the controls stay as
            // they are.
            case ViewEventConstant.RACE_OPERATE_FREE_MODE when !kind.IsOnline: m_view.changeOperateOfFreeMode(); break;
            // A boost won at the quick-time bar ends with the same number.
            case ViewEventConstant.RACE_OPERATE_ONEKEY_MODE:
                if (!kind.IsOnline) m_view.changeOperateOfOneKeyMode();
                // Reset online too, outside the test above: it allows the quick-time bar to be
                // started again.
                ismove = false;
                break;
            case ViewEventConstant.RACE_REFRESH_RANK_INFO: m_view.refreshRankRoom(data.GetObject(EventDataKey.RANK_INFO) as RaceRankBroadCast); break;
            case ViewEventConstant.RACE_REFRESH_STATE_OF_PLAYER: m_view.refreshPayerState(data.GetObject(EventDataKey.PLAYER_STATES) as RaceStateBroadCast); break;
            case ViewEventConstant.RACE_ROOM_PLAYER_TO_THE_END:
                m_view._toTheEnd = true;
                m_view.hideDistanceOfPlayerRoom();
                break;
            case ViewEventConstant.RACE_ROOM_GAME_OVER: m_view.hideDistanceOfPlayerRoom(); break;
        }
    }

    void knockOutCountDown(int left)
    {
        m_view.knockOutCountDownNum(left);
        tick();
        // The closing -1 goes to the rank display as well. For example, 3, 2, 1 only change the
        // count, while -1 reaches both.
        if (left == -1) m_view.knockOutRankNum(left);
    }

    void countDown(int left)
    {
        if (m_view._toTheEnd) return;
        // The first match wins, so a race that closes after the first car uses the item count-down
        // even if it is also against the clock. Other kinds return before the tick and stay
        // silent.
        if (kind.ClosesAfterFirst) m_view.itemCountDownNum(left);
        else if (kind.IsAgainstTheClock) m_view.timeCountDownNum(left);
        else return;
        tick();
    }

    static void tick() => AudioManager.Instance.play(AudioManager.SOUND_COUNTDOWN_1);

    void showResult(bool over)
    {
        // Every race that isn't against the clock takes the second way, whatever else its rules
        // are.
        if (kind.IsAgainstTheClock) m_view.timeResult(over);
        else m_view.isRuningOver(over);
    }

    public override void onUpdate()
    {
        base.onUpdate();
        _smallMap?.Refresh();
        // _isQTE may stay true for many frames; ismove makes sure the bar is started only in the
        // first of them.
        if (m_view._isQTE && !ismove)
        {
            ismove = _QTEView._isMove = true;
            _QTEView.showQteView();
        }
        // Runs in each frame, also while no bar is shown, and after the start above, so a new bar
        // moves in its first frame.
        _QTEView.update();
    }

    public override void onFixedUpdate()
    {
        base.onFixedUpdate();
        m_view.OnFixedUpdate();
    }

    public override void unregEvent()
    {
        // Counterpart of the subscription in init. Without it the notification centre would go on
        // calling a closed view.
        base.unregEvent();
        NotificationCenter.getInstance().unregNotify(Event.COUNT_DOWN, func_notify);
    }

    public override void close()
    {
        base.close();
        _viewObj3D.Destroy();
    }
}
