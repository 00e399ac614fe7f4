using System.Text.Json.Nodes;

namespace Overdrift.Game;

/// <summary>Requests of one area of the web servers, and what is done with their answers.</summary>
public abstract class BaseProtocolController : LoopBaseObject
{
    /// <summary>Methods of the form posts.</summary>
    protected const string
        YanZhengMa = "GameMember.getValid", NewPlayerRegist = "GameMember.registerUser", PlayerLoginIn = "GameMember.login",
        ForgetPassWord = "GameMember.forgetPwd", OtherLogin = "GameMember.otherLogin",
        ShopPrice = "GameOrder.getGoodPrice", BuyGoodsItem = "GameOrder.prepay", GetVersion = "GameTools.GetVersion";

    protected BaseProtocolController() => http._responseDelegate += httpResponseDelegate;

    /// <summary>Hears no answer from now on.</summary>
    public void destroy() => http._responseDelegate -= httpResponseDelegate;

    protected static Http http => NetworkManager.Instance._http;
    protected static IDeviceInfo device => PlatformManager.Instance._deviceInfo;

    /// <summary>Hears every answer and takes those that are its own.</summary>
    public virtual void httpResponseDelegate(HttpResponse response) { }

    protected static CommonRequest post(string method, NetTipType type, JsonObject param)
        => new() { type = type, data = new() { ["method"] = method, ["param"] = param } };
}
