/*
 * Sends the requests by which a player comes in, by two separate ways. The note of a visit goes
 * out in the background, and its answer reaches httpResponseDelegate, which only logs it. Logins,
 * registering, codes and forgotten passwords go through http.send, and their answer goes to the
 * callback the caller hands in.
 */
using System.Text.Json.Nodes;

namespace Overdrift.Game;

/// <summary>Logins on the web, and the daily note that this player was here.</summary>
public sealed class LoginProtocolController : BaseProtocolController
{
    /// <summary>
    /// Sent as rtype. Both kinds of login use the method OtherLogin, so this number is what tells
    /// the server which one it has.
    /// </summary>
    const int WeChat = 2, Tourist = 9;

    /// <summary>Only for players whom the ladder knows.</summary>
    public void login()
    {
        // The ladder is asked first, so no note is put together for a player it does not know. A
        // null note, from a channel without a number, sends nothing.
        if (LadderProtocolController.isKnown && loginLog() is { } visit) http.sendRequestBackground(HttpRequest.createRequest(ProtocolId.LOGIN, visit));
    }

    /// <summary>None on a channel without a number.</summary>
    internal static LoginLogRequest? loginLog() => !int.TryParse(device.getChannelId(), out int channel) ? null : new()
    {
        machineId = device.getDeviceId(),
        channelId = channel,
        mobileType = device.getOperatorType(),
        loginTime = $"{device.getNetworkTime()}",
        writeTime = $"{device.getNetworkTime()}",
        mobileBrandType = device.getDeviceModel(),
        mobileNum = device.getPhoneNumber(),
        appVersion = device.getAppVersionName(),
    };

    public override void httpResponseDelegate(HttpResponse response)
    {
        if (response._protocoId == ProtocolId.LOGIN) Log.Info("Receive Login Response");
    }

    /// <summary>Comes in without an account. An empty id stands for this machine's own.</summary>
    public void loginTourist(string deviceId, Http.downCall<LoginRoot> call)
    {
        // An id of blanks only counts as empty too. The chosen id goes out twice, as deviceid and
        // as openid, and the two must agree.
        string id = string.IsNullOrWhiteSpace(deviceId) ? device.getDeviceId() : deviceId;
        http.send(new CommonRequest
        {
            type = NetTipType.Login,
            data = new()
            {
                ["method"] = OtherLogin,
                ["deviceid"] = id,
                ["key"] = ownerKey(),
                ["param"] = new JsonObject { ["rtype"] = Tourist, ["openid"] = id, ["pwd"] = ServerSettings.Current.TouristPassword },
            },
        }, call);
    }

    /// <summary>Names are known to everybody. This one only to this game: whoever first took a name with it keeps the account.</summary>
    static string ownerKey()
    {
        // Made once and then read back: 16 random bytes become 32 hex digits, saved under this
        // name. Under another name the stored key would not be found, and the server would get a
        // fresh one that does not match the account.
        const string name = "ownerKey";
        if (SecretPrefs.Get(name) is { Length: > 0 } known) return known;
        string made = Convert.ToHexString(System.Security.Cryptography.RandomNumberGenerator.GetBytes(16));
        SecretPrefs.Save(name, made);
        return made;
    }

    public void loginVX(string openId, string token, Http.downCall<LoginRoot> call)
    {
        // Handed over before the request goes out, so the user entity has been given id and token
        // whatever the server answers. Payments later read _openId from there.
        EntityManager.Instance._userEntity.save(openId, token);
        http.send(post(OtherLogin, NetTipType.Login, new() { ["rtype"] = WeChat, ["openid"] = openId, ["access_token"] = token }), call);
    }

    /// <summary>
    /// Shares NetTipType.Login with the other logins; registering and the code requests below use
    /// Common.
    /// </summary>
    public void loginIn(string account, string password, Http.downCall<LoginRoot> call)
        => http.send(post(PlayerLoginIn, NetTipType.Login, new() { ["uno"] = account, ["pwd"] = password }), call);

    public void register(string account, string password, string code, Http.downCall<LoginRoot> call)
        => http.send(post(NewPlayerRegist, NetTipType.Common, new() { ["pwd"] = password, ["uno"] = account, ["verify"] = code }), call);

    public void getCode(string account, Http.downCall<CodeRoot> call)
        => http.send(post(YanZhengMa, NetTipType.Common, new() { ["stype"] = "0", ["mtype"] = "0", ["uno"] = account }), call);

    /// <summary>
    /// The verify code travels in the same request as the new password, so the caller needs it
    /// beforehand.
    /// </summary>
    public void forgetPsd(string account, string password, string code, Http.downCall<CodeRoot> call)
        => http.send(post(ForgetPassWord, NetTipType.Common, new() { ["uno"] = account, ["type"] = "1", ["pwd"] = password, ["verify"] = code }), call);
}
