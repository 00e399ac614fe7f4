/*
 * Pairs the heartbeat with its answer, which renews the known server time and gives the round trip
 * measured from the moment of sending.
 */
namespace Overdrift.Game;

public sealed class PlayerHeartbeatRequest() : RequestMessage<msg_heart_test>(MsgCode.C2S_MSG_HEART);

public sealed class PlayerHeartbeatResponse() : ResponseMessage<msg_heart_rep>(MsgCode.S2C_MSG_HEART)
{
    protected override void decodeBody(ByteBuffer buffer)
    {
        // Has to come first, because it fills _msg.
        base.decodeBody(buffer);
        EntityManager.Instance._userEntity._serverTime = _msg.svr_time;
    }

    /// <summary>The room shows how long the way to the server is.</summary>
    public override bool update()
    {
        // Turns seconds into milliseconds: 0.085 becomes 85.
        float milliseconds = (float)((Clock.RealNow - Tcp._lastRealtimeSinceStartup) * 1000);
        EventCenter.Instance.send(ViewConstant.ViewId.ROOM_VIEW, ViewEventConstant.PUT_HEART_BEAT_TO_ROOM_VIEW, (EventDataKey.ROOM_HEARTBEAT, milliseconds));
        return false;
    }
}
