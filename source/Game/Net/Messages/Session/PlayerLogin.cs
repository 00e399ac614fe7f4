/*
 * Sends the login and acts on its answer. The answer closes the wait view first; only result 1
 * then starts what needs a session, and any other goes to the room business as a refusal.
 */
namespace Overdrift.Game;

public sealed class PlayerLoginRequest() : RequestMessage<msg_login_req>(MsgCode.C2S_MSG_LOGIN, NetTipType.Common);

public sealed class PlayerLoginResponse() : ResponseMessage<msg_login_rep>(MsgCode.S2C_MSG_LOGIN_REP)
{
    const int Welcome = 1;

    /// <summary>The login screen lets the player in.</summary>
    public override bool update()
    {
        CommonViewManager.Instance.showWaitViewDelay(false, "");
        if (_msg.result == Welcome)
        {
            BusinessManager.Instance._roomBiz.loggedIn();
            NetworkManager.Instance._tcp!._loginHandler.sendPlayerHeartbeatRequest();
            NetworkManager.Instance._tcp._ladderHandler.settleAgain();
            EventCenter.Instance.send(ViewConstant.ViewId.AUTH_VIEW, 0);
            // A race with others paused when the connection was lost.
            if (LifeCycleManager.Instance._isRacing) NotificationCenter.getInstance().notify(Event.NET_RESUME_RACE, null);
        }
        else
        {
            Log.Info("Tcp服务器登陆失败");
            BusinessManager.Instance._roomBiz.Refused();
        }
        // False on both paths: the answer acts once and asks for no further frame.
        return false;
    }
}
