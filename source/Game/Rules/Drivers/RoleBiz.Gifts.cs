/*
 * Adds up the seconds played per day and turns them into at most one gift a day. updateOnlineTime
 * moves the time since the last save into today's total; isCanReceiveToday weighs that total
 * against the table's minutes. receiveRole4Gift then pays, saves and tells the views. On a new day
 * updateOnlineTime has to run first, because only it clears the mark of the last gift.
 */
namespace Overdrift.Game;

/// <summary>The fourth driver's offer: in the first days, time spent in the game brings gifts, and at last her.</summary>
public sealed partial class RoleBiz
{
    const int LastGift = 3, OfferDays = 4, SecondsAfterGift = 900, SecondsOfMinute = 60;

    /// <summary>23:59:59.</summary>
    static readonly TimeSpan dayEnd = TimeSpan.FromDays(1) - TimeSpan.FromSeconds(1);

    static int today => DateTimeUtil.getTodayNum();
    static int now => (int)DateTimeUtil.GetTimestampSecond();

    /// <summary>By the calendar: a month may end meanwhile.</summary>
    public bool isRole4ActivityOpen() => DateTimeUtil.Now < DateTimeUtil.getDay(state._firstGameDate).AddDays(texts.Number(CommonDao.ROLE_4_LIMIT_DAY));
    public TimeSpan getRole4LimitTimeSpan() => DateTimeUtil.getDay(state._firstGameDate).AddDays(OfferDays) + dayEnd - DateTimeUtil.Now;
    /// <summary>Seconds left of today.</summary>
    public int getRole4LimitTime() => (int)(dayEnd - DateTimeUtil.Now.TimeOfDay).TotalSeconds;

    /// <summary>Seconds. A clock that was put back takes none of them away.</summary>
    public int getTodayOnlineTime()
    {
        // Makes sure that today has an entry, so the lookup below cannot throw; a total already
        // there stays.
        state._onlineTime.TryAdd(today, 0);
        // With 300 saved 40 seconds ago this gives 340. Nothing is stored, so asking twice counts
        // nothing twice.
        return state._onlineTime[today] + Math.Max(now - state._lastSaveTime, 0);
    }

    public void saveRole4OlTime()
    {
        // The total comes before the new save time: the other way round, the seconds since the
        // last save would be lost.
        state._onlineTime[today] = getTodayOnlineTime();
        state._lastSaveTime = now;
        store.saveData();
    }

    /// <summary>Until today's gift is taken.</summary>
    public void updateOnlineTime()
    {
        if (state._lastRecevedDate == today) return;
        state._isTodayReceive = false;
        saveRole4OlTime();
    }

    public bool isReceiveToday() => state._isTodayReceive;
    public bool isCanReceiveToday() => !state._isTodayReceive && getTodayOnlineTime() >= SecondsOfMinute * texts.Number(CommonDao.ROLE_4_DAILY_ONLINE_TIME);

    public void receiveRole4Gift()
    {
        var wallet = BusinessManager.Instance._userBiz;
        // The count before this gift is the index: 0 picks the first entry.
        var gift = wallet.getPropMap(texts._commonDic[CommonDao.ROLE_4_DAILY_GIFT].Split('|')[state._receivedTimes]);
        wallet.addProp(gift);
        state._receivedTimes++;
        (state._isTodayReceive, state._lastRecevedDate) = (true, today);
        (state._onlineTime[today], state._lastSaveTime) = (SecondsAfterGift, now);
        store.saveData();

        PayBiz.showAward(gift);
        EventCenter.Instance.send(ViewConstant.ViewId.LIVE_GIRL_VIEW, ViewEventConstant.LIVE_GIRL_RECEIVE);
        // Already raised above, so the third gift gives 3 here.
        if (state._receivedTimes == LastGift)
        {
            EventCenter.Instance.send(ViewConstant.ViewId.LIVE_GIRL_VIEW, ViewEventConstant.LIVE_GIRL_CLOSE);
            EventCenter.Instance.send(ViewConstant.ViewId.PERSON, ViewEventConstant.PERSON_CHOOSE_AND_REFRESH_STATE);
        }
        EventCenter.Instance.send(ViewConstant.ViewId.MAIN, ViewEventConstant.MAIN_LIVE_GIRL_BUTTON_REFRESH);
    }
}
