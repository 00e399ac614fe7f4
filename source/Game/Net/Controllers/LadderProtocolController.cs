/*
 * Sends the ladder's requests and acts on their answers, which arrive apart from each other: a
 * public method only sends, and httpResponseDelegate later picks the answer by its protocol id,
 * updates the ladder's state and tells the views by event. Where the game answers itself, answer()
 * feeds a made-up body into the same path. A new player goes through playersNickName, then
 * playersArchive; success there logs in and saves the Known flag, without which awardCheck and
 * marquee send nothing.
 */
using static Overdrift.Game.ViewConstant;

namespace Overdrift.Game;

/// <summary>The ladder's web server: names, seasons and their awards.</summary>
public sealed class LadderProtocolController : BaseProtocolController
{
    /// <summary>Saved once the server knows the player.</summary>
    const string Known = "unfirstLogin";
    /// <summary>
    /// Answer codes are compared as text. The game's own judge gives only the first three of them;
    /// the other two can come only from a server.
    /// </summary>
    const string Success = "10000", NoName = "-10001", BadName = "-10002", TakenName = "-10003", ServerFault = "-10004";
    /// <summary>As many as a race needs.</summary>
    const int Opponents = 5;

    /// <summary>For trying things out: answers itself after a second instead of asking.</summary>
    public bool openTest;

    /// <summary>The player has chosen a name.</summary>
    public static bool isKnown => PlayerPrefsHelper.GetBool(Known);

    static LadderEntity state => EntityManager.Instance._ladderEntity;
    static LadderProtocolBiz rules => BusinessManager.Instance._ladderProtocalBiz;
    static UserEntity user => EntityManager.Instance._userEntity;
    static string machine => device.getDeviceId();

    // ---- Requests

    /// <summary>May the player be called so? The pop-up that asks hides the waiting sign itself.</summary>
    public void playersNickName(string nickname)
    {
        // With endsWaiting off, the sign outlasts the answer: named() takes it down for a refusal
        // and leaves it to the pop-up on success.
        if (answersItself) answer(ProtocolId.PLAYERS_NICK_NAME, new NickNameResponse { code = judge(nickname) });
        else ask(ProtocolId.PLAYERS_NICK_NAME, new NickNameRequest { machineId = machine, nickname = nickname }, endsWaiting: false);
    }

    /// <summary>
    /// Emptiness is tested first and on the trimmed text, so three spaces give NoName; the name
    /// itself is sent untrimmed.
    /// </summary>
    static string judge(string nickname)
        => nickname.Trim() == "" ? NoName : BusinessManager.Instance._ladderBiz.isHadBadWorld(nickname) ? BadName : Success;

    /// <summary>Makes the player known to the server.</summary>
    public void playersArchive(string nickname)
    {
        Log.Info("上行建档");
        if (answersItself) answer(ProtocolId.PLAYERS_ARCHIVE, new CommonResponse { code = Success });
        else ask(ProtocolId.PLAYERS_ARCHIVE, describe(new PlayerActiveRequest { channelId = device.getChannelId() }, nickname));
    }

    /// <summary>
    /// Fills the members that the archive and settlement requests share through LadderPlayerMsg. It
    /// changes and returns the object it was given, so what the caller has set before, such as
    /// channelId, stays.
    /// </summary>
    static T describe<T>(T player, string name) where T : LadderPlayerMsg
    {
        player.machineId = machine;
        player.carStatus = rules.ladderPlayer2String();
        player.integral = state._integral;
        player.level = player.licence = user._licenseLevel;
        player.nikeName = name;
        player.prValue = EntityManager.Instance._mountEntity.getLastCar().getPRValue();
        return player;
    }

    public void awardSeasonByBG()
    {
        // Same body as awardSeason() but another id, and the id decides what follows: this answer
        // only stores the season, the other also sends MAIN_ENTER_LADDER.
        if (!openTest) http.sendRequestBackground(new(ProtocolId.AWARD_SEASON_BG, season()));
    }

    public void awardSeason()
    {
        Log.Info("上行赛季奖励查询");
        if (!openTest) ask(ProtocolId.AWARD_SEASON, season());
    }

    static SeasonConfigReq season() => new() { machineId = machine, channelId = device.getChannelId() };

    /// <summary>Are there awards for the player?</summary>
    public void awardCheck()
    {
        // A player who has not been archived yet is not asked about, as the server would not know
        // the machine.
        if (!isKnown) return;
        Log.Info("上行邮件查询");
        if (!openTest) http.sendRequestBackground(new(ProtocolId.AWARD_CHECK, new RewardReq { machineId = machine }));
    }

    /// <summary>The player takes the first of the awards.</summary>
    public void awardReceive()
    {
        Log.Info("上行赛季奖励领取");
        // Needs the list that an earlier awardCheck() answer has stored; while that is null or
        // empty, nothing is sent.
        if (!openTest && state._reward?._awardInfo is [var award, ..])
            ask(ProtocolId.AWARD_CONFIRM, new RewardConfirmReq { machineId = machine, rewardId = award.id });
    }

    public void marquee()
    {
        if (!isKnown) return;
        Log.Info("上行跑马灯查询");
        // Runs without touching the waiting sign. The answer is taken by HeartProtocolController,
        // as the switch below has no case for this id.
        if (!openTest) ask(ProtocolId.MARQUEE, new RewardReq { machineId = machine }, startsWaiting: false, endsWaiting: false);
    }

    public void ladderTop()
    {
        if (!openTest) ask(ProtocolId.LADDER_TOP, new LadderTopListRequest { machineId = machine });
    }

    public void rankSettle()
    {
        Log.Info("上行比赛结算");
        // An empty list will do as the test answer, because the handler of RANK_SETTLE never reads
        // the body.
        if (openTest) answer(ProtocolId.RANK_SETTLE, new LadderTopList());
        else ask(ProtocolId.RANK_SETTLE, describe(new LadderClearingRequest(), user._name), startsWaiting: false, endsWaiting: false);
    }

    public void mathOpponent()
    {
        Log.Info("上行比赛对手匹配");
        // There is no test answer here: with openTest set nothing is sent and no race begins.
        if (!openTest) ask(ProtocolId.MATH_OPPONENT, new LadderSelect { machineId = machine }, startsWaiting: false, endsWaiting: false);
    }

    /// <summary>Who won what in the last season.</summary>
    public void rewardSettle()
    {
        Log.Info("上赛季奖励查询");
        ask(ProtocolId.SEASON_RESULTS, new SeasonResultReq { machineId = machine, channelId = device.getChannelId() });
    }

    // Whomever they name, it is this player who asks.

    [Obsolete("Use LoginProtocolController.login().")]
    public void login(string id)
    {
        // Without a visit to report, loginLog() gives null and no request goes out.
        if (LoginProtocolController.loginLog() is { } visit) ask(ProtocolId.LOGIN, visit);
    }

    [Obsolete("Use ladderTop().")] public void ladderTop(string id) => ask(ProtocolId.LADDER_TOP, new LadderTopListRequest { machineId = machine });
    [Obsolete("Use playersArchive(nickname).")] public void playersArchive(string id, string name) => ask(ProtocolId.PLAYERS_ARCHIVE, describe(new PlayerActiveRequest(), user._name));
    [Obsolete("Use rankSettle().")] public void rankSettle(string id, string name) => ask(ProtocolId.RANK_SETTLE, describe(new LadderClearingRequest(), user._name));
    [Obsolete("Use mathOpponent().")] public void mathOpponent(string id) => ask(ProtocolId.MATH_OPPONENT, new LadderSelect { machineId = machine });

    /// <summary>
    /// Common way out for the requests that are not sent in the background. Both flags are on
    /// unless the caller says otherwise, so a request that should run unnoticed has to switch off
    /// both.
    /// </summary>
    static void ask(ProtocolId id, object body, bool startsWaiting = true, bool endsWaiting = true)
        => http.sendRequest(new(id, body) { _isBlockStartOpera = startsWaiting, _isBlockEndOpera = endsWaiting });

    // ---- The game's own answers

    /// <summary>A player can choose a name without any server.</summary>
    bool answersItself => openTest || DebugConfig.s_isConsoleGame || HttpProtocolId.getURL(ProtocolId.PLAYERS_NICK_NAME) == "";

    public void loginTest() => answer(ProtocolId.LOGIN, new CommonResponse { code = "111" });
    public void awardSelectTest() => answer(ProtocolId.AWARD_CHECK, new RewardRes { machineId = machine });

    /// <summary>
    /// The body is turned into bytes and read back by the handler, so the game's own answers are
    /// deserialized just like a server's. With openTest it is handed over after a second; otherwise
    /// http.answered is called before this method returns.
    /// </summary>
    void answer<T>(ProtocolId id, T body)
    {
        var response = HttpResponse.createResponse(id, Body.Write(body), null);
        if (openTest) CoroutineTool.startCoroutine(start(response));
        else http.answered(response);
    }

    static IEnumerator<object?> start(HttpResponse response)
    {
        yield return Wait.Seconds(1);
        http.answered(response);
    }

    // ---- Answers

    public override void httpResponseDelegate(HttpResponse response)
    {
        // Answers of other areas come by as well; an id without a case is passed over.
        switch (response._protocoId)
        {
            case ProtocolId.PLAYERS_NICK_NAME: named(response.deserialize<NickNameResponse>().code); break;
            case ProtocolId.LADDER_TOP:
                // Stored before the event goes out, so that a view reading the list on that event
                // finds the new one.
                rules.updateTopList(response.deserialize<LadderTopList>().topLists);
                EventCenter.Instance.send(ViewId.LADDER_TOP, ViewEventConstant.TOP_LADDER_TOP);
                break;
            case ProtocolId.PLAYERS_ARCHIVE: archived(response.deserialize<CommonResponse>().code); break;
            case ProtocolId.RANK_SETTLE: EventCenter.Instance.send(ViewId.SETTLE, ViewEventConstant.END_SETTLE); break;
            case ProtocolId.MATH_OPPONENT: matched(response.deserialize<LadderSelectList>()); break;
            case ProtocolId.AWARD_CHECK:
                // Has to come first: the condition below reads state._reward without a null check.
                rules.updateMail(response.deserialize<RewardRes>());
                bool isShown = ViewManager.Instance._popUpViewManager.getViewById(ViewId.MAIN_MASSAGE) != null;
                // Opens the pop-up only if there is something to take, it is not open already, no
                // race is running and the guides are done. Otherwise the awards just stay in the
                // state, where awardReceive() finds them.
                if (state._reward!._awardInfo.Count > 0 && !isShown && !LifeCycleManager.Instance._isRacing && BusinessManager.Instance._ladderBiz.isFinishAllGuide())
                    ViewManager.Instance.getView(ViewId.MAIN_MASSAGE);
                break;
            case ProtocolId.AWARD_CONFIRM:
                // Status 0 means that the award was confirmed; for any other number the same event
                // carries false.
                bool isConfirmed = response.deserialize<RewardConfirmRes>().status == 0;
                EventCenter.Instance.send(ViewId.MAIN_MASSAGE, ViewEventConstant.MESSAGE_SUCCEED, (Bundle.defaultKey, isConfirmed));
                break;
            case ProtocolId.AWARD_SEASON:
                state.setSeasonId(response.deserialize<SeasonConfigRes>());
                EventCenter.Instance.send(ViewId.MAIN, ViewEventConstant.MAIN_ENTER_LADDER);
                break;
            case ProtocolId.AWARD_SEASON_BG: state.setSeasonId(response.deserialize<SeasonConfigRes>()); break;
            case ProtocolId.SEASON_RESULTS:
                rules.initSeasonResult(response.deserialize<SeasonResults>());
                // With no awards from last season the player gets a tip instead of an empty view.
                if (rules._ladderAwardInfo is []) tip("活动未开启");
                else ViewManager.Instance.getView(ViewId.SEASON_REWARD_INFO);
                break;
        }
    }

    static void named(string code)
    {
        Log.Info("起名字接收到下行");
        if (code == Success)
        {
            EventCenter.Instance.send(ViewId.RANDOMNAME, ViewEventConstant.RANDOM_NAME_SUCCEED);
            return;
        }
        // The request kept the sign up beyond its answer, so a refusal clears it before showing
        // the tip.
        CommonViewManager.Instance.showWaitView(false, "");
        tip(code switch
        {
            NoName => "昵称为空!",
            BadName => "昵称非法!",
            TakenName => "昵称重复!",
            ServerFault => "服务器错误!",
            _ => "未知错误代码:" + code,
        });
        EventCenter.Instance.send(ViewId.RANDOMNAME, ViewEventConstant.RANDOM_NAME_ERROR);
    }

    static void archived(string code)
    {
        switch (code)
        {
            case Success:
                EventCenter.Instance.send(ViewId.RANDOMNAME, ViewEventConstant.RANDOM_NAME_FILING_SUCCEED);
                ProtocolControllerManager.Instance._loginProtocolController.login();
                // From here on isKnown is true, and awardCheck() and marquee() begin to send.
                PlayerPrefsHelper.SaveBool(Known, true);
                break;
            case ServerFault: EventCenter.Instance.send(ViewId.RANDOMNAME, ViewEventConstant.RANDOM_NAME_FILING_DEFEATED); break;
            // Any other code, the name refusals included, is only shown to the player as a number.
            default: tip("下行建档代码:" + code); break;
        }
    }

    static void matched(LadderSelectList players)
    {
        // Four opponents start no race, five or more may. The scores are passed in the order of
        // the players, and a null from createRaceData() starts nothing either.
        if (players.selectLists.Count >= Opponents && rules.createRaceData(players, players.selectLists.ConvertAll(player => player.integral)) is { } race)
            StartGameResponse.Start(race, "");
    }

    static void tip(string text) => CommonViewManager.Instance.showTip(text);
}
