namespace Overdrift.Game;

/// <summary>The controllers of the web servers; they live from the loader to the end of the run and hear answers in this order.</summary>
public sealed class ProtocolControllerManager : Singleton<ProtocolControllerManager>
{
    public LadderProtocolController _ladderProtocolController { get; private set; } = null!;
    public LoginProtocolController _loginProtocolController { get; private set; } = null!;
    public PayProtocolController _payProtocolController { get; private set; } = null!;
    public HeartProtocolController _heartProtocolController { get; private set; } = null!;
    public LogProtocolController _logProtocolController { get; private set; } = null!;
    public CommonProtocolController _commonProtocolController { get; private set; } = null!;
    public RoomProtocolController _roomProtocolController { get; private set; } = null!;

    public void init()
    {
        _ladderProtocolController = new();
        _loginProtocolController = new();
        _payProtocolController = new();
        _heartProtocolController = new();
        _logProtocolController = new();
        _commonProtocolController = new();
        _roomProtocolController = new();
        connect();
    }

    /// <summary>Who else wants something of the web servers.</summary>
    void connect()
    {
        Moments.EnteringLobby = () =>
        {
            _loginProtocolController.login();
            _payProtocolController.queryChannel();
        };
        LobbyLinks.LobbyEntered -= askForAwards;
        LobbyLinks.LobbyEntered += askForAwards;
        WeChatAccount.WebLogin = (openId, token) => _loginProtocolController.loginVX(openId, token, enter);
        PayOffLineBiz.Prepay = (wallet, product) =>
        {
            var rules = BusinessManager.Instance._payOffBiz;
            if (wallet == DtType.WECHAT_PAT) _payProtocolController.wechatpay(product, rules.wechatPayCallBack);
            else _payProtocolController.alipay(product, rules.alipayCallBack);
        };
    }

    static void askForAwards()
    {
        Instance._ladderProtocolController.awardSeasonByBG();
        Instance._ladderProtocolController.awardCheck();
    }

    static void enter(LoginRoot? reply, Http.RequestState state)
    {
        if (reply is not { ret: 0 }) return;
        BusinessManager.Instance._userBiz.updateUser(reply);
        EntityManager.Instance._userEntity._isAuth = true;
        NetworkManager.Instance._tcp!.connect(HttpProtocolId.game_Url, HttpProtocolId.socket_Port);
        EventCenter.Instance.send(ViewConstant.ViewId.AUTH_VIEW, 0);
    }
}
