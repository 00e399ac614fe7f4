/*
 * Carries requests out and answers in. A request is a record that gets serialised and passed to
 * DesktopServices.receiveMsg; its answer comes later, when PlatformMessages.Receive calls the
 * matching callback here. The callbacks pass results on to the payment and account rules or the
 * login protocol, and tell the player by toast. The login itself lives in the user entity, not in
 * this class.
 */
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Overdrift.Game;

/// <summary>The game's half of the talk with the platform: requests go out as type and JSON, answers come in as records.</summary>
public sealed class SDKBridgeDesktopImpl : ISDKBridge
{
    static readonly JsonSerializerOptions json = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    static UserEntity user => EntityManager.Instance._userEntity;

    /// <summary>
    /// Stamps the type on the record first, because the other send reads it from there. Callers
    /// that use that one directly must bring a record whose _dtType is already set.
    /// </summary>
    void send(DtType type, BaseDto dto)
    {
        dto._dtType = (int)type;
        send(dto);
    }

    void send(BaseDto dto) => DesktopServices.receiveMsg(dto._dtType, getMsg(dto));

    /// <summary>
    /// The runtime type is passed on purpose: serialised as BaseDto, a record would lose the fields
    /// of its own class.
    /// </summary>
    public string getMsg(BaseDto dto) => JsonSerializer.Serialize(dto, dto.GetType(), json);

    /// <summary>Only when there is a stored authorisation to check.</summary>
    public void loginAuth()
    {
        if (isAuthorised)
            send(DtType.LOGIN, new LoginDto { _loginType = 1, _openId = "", _token = "" });
    }

    public void login() => send(DtType.LOGIN, new LoginDto { _loginType = 2, _openId = "", _token = "" });
    public void quitApp() => send(DtType.QUIT_APP, new QuitAppDto());
    public void moreGame() => send(DtType.MORE_GAME, new MoreGameDto());
    public void offLinePay(PayDto dto) => send(dto);
    public void shared(SharedDto dto) => send(dto);
    public void sharePic(SharePicDto dto) => send(dto);

    /// <summary>There are no banners on a desktop.</summary>
    public void ADShow(ADDto dto) { }
    public void ADCallBack(ADCallbackDto dto) { }

    public void pay(PayDto dto) => send(dto);

    public void payCallback(PayCallbackDto dto)
    {
        Log.Info($"payment answered: {dto._payResult}");
        BusinessManager.Instance._payBiz.payAnswered(dto);
    }

    public void offlinePayCallback(PayCallbackDto dto) => Log.Info($"wallet payment answered: {dto._payResult}");

    public void sharedCallback(SharedCallbackDto dto)
    {
        // Failure is tested first, so a cancelled share never reads as a success, whatever its
        // type. A success of another type than 1 or 2 gives null and no toast.
        string? text = dto switch
        {
            { _isSuccess: false } => "分享取消",
            { _sharedType: 2 } => "分享成功-微信群",
            { _sharedType: 1 } => "分享成功-朋友圈",
            _ => null,
        };
        if (text != null) toast(text);
    }

    public void loginCallback(LoginCallbackDto dto)
    {
        // Only the answer's type is logged: the record also carries openId and token, which must
        // stay out of the log.
        Log.Info($"login answered: {dto._type}");
        switch (dto._type)
        {
            case 1:
                // The stored openId stays and only the token is renewed. The check comes after the
                // save, so an answer without a token leads to the "expired" toast and not into the
                // game.
                user.save(user._openId, dto._token ?? "");
                if (isAuthorised) logIn(user._openId, user._token);
                toast(isAuthorised ? "免授权登录验证成功，直接调用免授权登录接口" : "微信授权已经过期，需重新授权");
                break;
            case 2:
                BusinessManager.Instance._accountBiz.logout();
                toast("免授权登录验证失败，抹掉token和openId");
                break;
            case 3:
                // A fresh login brings its own openId and token, so the stored ones are not
                // consulted.
                logIn(dto._openId ?? "", dto._token ?? "");
                toast("微信授权登录成功");
                break;
            case 4: toast("微信登录失败"); break;
        }
    }

    /// <summary>
    /// The pattern also fails on a null user, openId or token, so no separate null checks are
    /// needed.
    /// </summary>
    static bool isAuthorised => user is { _openId.Length: > 0, _token.Length: > 0 };
    static void logIn(string openId, string token) => ProtocolControllerManager.Instance.enterByWeChat(openId, token);

    static void toast(string text) => PlatformManager.Instance._mainUIThread.showToast(text, false);
}
