/*
 * Sends the login, the heartbeat and the request for the player's state, and creates the response
 * object for each of their answers. NetSuccessResponse starts the login as soon as the connection
 * stands.
 */
namespace Overdrift.Game;

/// <summary>Logging in, and staying there.</summary>
public sealed class LoginMessageHandler : AbstractMessageHandler
{
    static UserEntity user => EntityManager.Instance._userEntity;

    public override AbstractMessage? findMessage(MsgCode code) => code switch
    {
        MsgCode.S2C_MSG_HEART => new PlayerHeartbeatResponse(),
        MsgCode.S2C_MSG_LOGIN_REP => new PlayerLoginResponse(),
        MsgCode.S2C_MSG_INDEX_RESP or MsgCode.S2C_MSG_ITEM_NUMBER_RESP => new IndexResponse(),
        _ => null,
    };

    public void sendPlayerHeartbeatRequest()
    {
        // Sends back the server time that the last heartbeat answer stored.
        send(new PlayerHeartbeatRequest { _msg = { svr_time = (uint)user._serverTime } });
        // PlayerHeartbeatResponse subtracts this from its own time. There is one shared value, so
        // an answer is measured against the latest heartbeat sent.
        Tcp._lastRealtimeSinceStartup = Clock.RealNow;
    }

    public void sendPlayerLoginRequest()
    {
        var request = new PlayerLoginRequest
        {
            _msg =
            {
                uid = (uint)user.uid,
                key = Body.Bytes(user.session_key),
                deviceid = Body.Bytes(PlatformManager.Instance._deviceInfo.getDeviceId()),
            },
        };
        request._msg.receipts.AddRange(Receipts.Last);
        send(request);
    }

    /// <summary>
    /// The second argument builds a local answer of the same type as the server's, so both are
    /// applied by the same update.
    /// </summary>
    public void sendIndexRequest() => exchange(new IndexRequest(), () =>
    {
        Log.Info("模拟Index下行!");
        return new IndexResponse { _msg = IndexAlone.Values() };
    });
}
