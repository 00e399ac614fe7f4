namespace Overdrift.Game;

/// <summary>Services that the platform gives the game: login, payment, sharing, quitting. Answers come back as messages.</summary>
public interface ISDKBridge
{
    void loginAuth();
    void login();
    void loginCallback(LoginCallbackDto dto);
    void quitApp();
    void pay(PayDto dto);
    void payCallback(PayCallbackDto dto);
    void moreGame();
    string getMsg(BaseDto dto);
    void ADShow(ADDto dto);
    void ADCallBack(ADCallbackDto dto);
    void shared(SharedDto dto);
    void sharedCallback(SharedCallbackDto dto);
    void sharePic(SharePicDto dto);
    void offlinePayCallback(PayCallbackDto dto);
    void offLinePay(PayDto dto);
}
