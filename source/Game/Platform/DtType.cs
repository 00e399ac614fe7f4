namespace Overdrift.Game;

/// <summary>Kinds of messages between the game and the platform.</summary>
public enum DtType
{
    UNKNOWN, QUIT_APP, PAY, PAY_CALLBACK, MORE_GAME, LOGIN, QUIT_APP_CALLBACK, AD, ADCallBack, LOGIN_CALLBACK,
    SHARED, SHARED_CALLBACK, WECHAT_PAT, ALI_PAY, OFFLINE_PAYCALLBACK, SHARE_PICTURE,
    PAY_CODE = 200,
}
