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
    }

    /// <summary>The platform has authorised the player: logs in on the web and leads into the game.</summary>
    public void enterByWeChat(string openId, string token) => _loginProtocolController.loginVX(openId, token, enter);

    static void enter(LoginRoot? reply, Http.RequestState state)
    {
        if (reply is not { ret: 0 }) return;
        BusinessManager.Instance._userBiz.updateUser(reply);
        EntityManager.Instance._userEntity._isAuth = true;
        bool isConnecting = NetworkManager.Instance._tcp!.connect(HttpProtocolId.game_Url, HttpProtocolId.socket_Port);
        Log.Info(isConnecting ? "Tcp服务器链接成功" : "Tcp服务器链接失败");
        EventCenter.Instance.send(ViewConstant.ViewId.AUTH_VIEW, 0);
    }
}
