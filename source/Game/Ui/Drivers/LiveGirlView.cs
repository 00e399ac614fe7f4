/*
 * Shows the daily gift that comes next, the online time still missing today and the time left for
 * the whole offer. init binds the prefab and lays it out; after that onUpdate rewrites the clocks
 * each frame, while showGift redraws the gift and button when the day changes or a
 * LIVE_GIRL_RECEIVE event arrives. Progress lives in RoleEntity and the rules in RoleBiz; the view
 * itself keeps only today and wasReady, to notice a change.
 */
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Game;

/// <summary>Who drives long enough each day gets a gift, and with the last one a new driver. It goes by itself after that.</summary>
[View(ViewConstant.ViewId.LIVE_GIRL_VIEW)]
public sealed class LiveGirlView : PopUpBaseView
{
    const string Receive = "领取", Received = "已领取";
    const int PROP_INIT_POS_X = 0, PROP_INIT_POS_Y = 0, PROP_SPACE_X = 162;
    const int SecondsOfMinute = 60;

    Button _receiveBtn = null!;
    Text _todayCd = null!, _limitTime = null!, _receivedProg = null!;
    /// <summary>
    /// The readiness the button was last drawn with; updateCD compares it each frame, so the
    /// material is switched only when it flips.
    /// </summary>
    bool wasReady;
    int today;

    static RoleBiz rules => BusinessManager.Instance._roleBiz;
    static RoleEntity state => EntityManager.Instance._roleEntity;
    static CommonDao texts => DaoManager.Instance._commonDao;
    /// <summary>
    /// One entry for each gift, and _receivedTimes is the index of the next: 0 means the first, and
    /// an index equal to the length means all are taken.
    /// </summary>
    static string[] gifts => texts._commonDic[CommonDao.ROLE_4_DAILY_GIFT].Split('|');

    // ---- Set-up -------------------------------------------------------------------------------------------------------

    public override void init()
    {
        bindTarget("UI/Prefab/MainScene/Main/LiveGirlView");
        _receiveBtn = _viewObj.Need("Bg/ReceiveBtn")!.GetBelow<Button>()!;
        (_todayCd, _limitTime, _receivedProg) = (find<Text>("Bg/Tip2/Time"), find<Text>("Bg/Bottom2/Day"), find<Text>("Bg/Bottom2/DayProg"));
        listen("Bg/CloseBtn", closeView);
        UIHelper.addListener(_receiveBtn, clickReceiveButton);
        layout();
    }

    void layout()
    {
        find<Text>("Bg/Tip1/Time").text = $"{texts._commonDic[CommonDao.ROLE_4_DAILY_ONLINE_TIME]}分钟";
        find<Text>("Bg/Bottom1/Day").text = texts._commonDic[CommonDao.ROLE_4_UNLOCK_DAYS];
        showGift();
    }

    /// <summary>The next one, and whether it can be had: each day brings one.</summary>
    void showGift()
    {
        today = DateTimeUtil.getTodayNum();
        rules.updateOnlineTime();
        updatePropList();
        updateReceiveBtn();
    }

    /// <summary>The driver herself is no thing: she stands beside it.</summary>
    void updatePropList()
    {
        // With all gifts taken, the index below would lie past the end of the array.
        if (isOver) return;
        // Loops over a copy, so that destroying a child cannot disturb the list being walked.
        foreach (var shown in _viewObj.Need("Bg/PropList")!.Children.ToArray()) shown.Destroy();
        int count = 0;
        foreach (var (type, num) in BusinessManager.Instance._userBiz.getPropMap(gifts[state._receivedTimes]))
        {
            if (type == PropType.ROLE_GIRL) continue;
            var prop = new LiveGirlProp(type, num);
            prop.setParent(_viewObj.Need("Bg/PropList")!);
            // count rises only for things that are shown, so the skipped driver leaves no gap: x
            // runs 0, 162, 324.
            prop.setPosition(PROP_INIT_POS_X + PROP_SPACE_X * count++, PROP_INIT_POS_Y);
        }
    }

    bool isOver => state._receivedTimes >= gifts.Length;
    bool isReceived => rules.isReceiveToday() || isOver;
    bool isReady => !isReceived && rules.isCanReceiveToday();

    void updateReceiveBtn()
    {
        var ground = _receiveBtn.Node.Parent!;
        wasReady = isReady;
        _receiveBtn.Node.GetBelow<Text>()!.text = isReceived ? Received : Receive;
        if (wasReady) ShaderManager.Instance.setUIDefaultMaterial(ground, true);
        else ShaderManager.Instance.openGrayEffect(ground, true);
    }

    // ---- Every frame --------------------------------------------------------------------------------------------------

    public override void onUpdate()
    {
        base.onUpdate();
        if (today != DateTimeUtil.getTodayNum()) showGift();
        updateProgress();
        updateCD();
    }

    void updateProgress() => _receivedProg.text = $"{state._receivedTimes}/{texts._commonDic[CommonDao.ROLE_4_UNLOCK_DAYS]}";

    void updateCD()
    {
        var left = rules.getRole4LimitTimeSpan();
        if (left < TimeSpan.Zero) left = TimeSpan.Zero;
        _limitTime.text = $"{left.Days}天{left.Hours:00}:{left.Minutes:00}:{left.Seconds:00}";
        if (isReady != wasReady) updateReceiveBtn();
        // With 30 minutes asked for and 1000 seconds driven, 1800 - 1000 leaves 800, shown as
        // 13:20. Max keeps it from going below zero.
        int seconds = isReady ? 0 : Math.Max((int)(SecondsOfMinute * texts.Number(CommonDao.ROLE_4_DAILY_ONLINE_TIME)) - rules.getTodayOnlineTime(), 0);
        _todayCd.text = isReceived ? "--:--" : $"{seconds / SecondsOfMinute:00}:{seconds % SecondsOfMinute:00}";
    }

    // ---- The gift -----------------------------------------------------------------------------------------------------

    void clickReceiveButton()
    {
        // Asked first, because isReady is false both for a gift already taken and for too little
        // time; the order picks the right tip.
        if (isReceived) tell(CommonDao.ROLE_4_DAILY_RECEIVED_TIP);
        else if (isReady) rules.receiveRole4Gift();
        else tell(CommonDao.ROLE_4_DAILY_NOT_ENOUGH_ONLINE_TIME_TIP);
    }

    static void tell(short text) => CommonViewManager.Instance.showTip(text);

    public override void onReceive(ViewEvent e)
    {
        if (e._eventType == ViewEventConstant.LIVE_GIRL_CLOSE) closeView();
        else if (e._eventType == ViewEventConstant.LIVE_GIRL_RECEIVE) showGift();
    }

    void closeView()
    {
        close();
        rules.updateOnlineTime();
    }
}
