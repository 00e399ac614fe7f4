/*
 * Plays the platform's side of the conversation with the game. Say hands the launcher messages of
 * the form "kind;content", after which the tests look at the login, the events and the wallet. For
 * the other direction a proxy stands in for the SDK bridge and records each request, so the orders
 * sent to a wallet can be compared with the server's reply.
 */
using System.Reflection;
using static Overdrift.Game.ViewConstant;

namespace Overdrift.Tests;

/// <summary>What the game and its platform say to each other beside orders: logins and wallets.</summary>
public sealed class PlatformTests : LoadedGame
{
    /// <summary>Writes down what the game asks of its platform.</summary>
    public class Bridge : DispatchProxy
    {
        public readonly List<(string Request, object? Content)> Heard = [];

        /// <summary>
        /// Keeps the first argument alone, or null for a call without any. The null result suits
        /// methods that return nothing or a reference.
        /// </summary>
        protected override object? Invoke(MethodInfo? method, object?[]? arguments)
        {
            Heard.Add((method!.Name, arguments?.FirstOrDefault()));
            return null;
        }
    }

    /// <summary>
    /// The cast needs a loaded game, in which the loop's host is the Launcher.
    /// </summary>
    static void Say(string message) => ((Launcher)MainLoop.Instance.mono).receiveMsg(message);

    [Fact]
    public void A_login_is_kept_protected_until_the_platform_rejects_it()
    {
        Say("""9;{"_type":3,"_openId":"somebody","_token":"secret"}""");
        Assert.Equal(("somebody", "secret"), (State._userEntity._openId, State._userEntity._token));
        Restart();
        Assert.Equal(("somebody", "secret"), (State._userEntity._openId, State._userEntity._token));
        // Forces the login to disk, so that the missing token in the file cannot be due to a save
        // still pending.
        Preferences.Flush();
        Assert.DoesNotContain("secret", File.ReadAllText(PlayerFiles.PathOf("player.json")));

        // The kind may be a name as well as a number. This message has no _openId, and the known
        // one is kept while the token changes.
        Say("""LOGIN_CALLBACK;{"_type":1,"_token":"fresh"}""");
        Assert.Equal(("somebody", "fresh"), (State._userEntity._openId, State._userEntity._token));
        Say("""9;{"_type":2}""");
        // Restarting shows that the rejected login is gone from storage too, not just from memory.
        Restart();
        Assert.Equal(("", ""), (State._userEntity._openId, State._userEntity._token));
    }

    [Fact]
    public void A_wallet_gets_the_servers_order()
    {
        var bridge = DispatchProxy.Create<ISDKBridge, Bridge>();
        // Set by reflection on the shared manager, so the payment code finds the recording bridge
        // where it looks for the real one.
        typeof(PlatformManager).GetProperty(nameof(PlatformManager._sdkBridge))!.SetValue(PlatformManager.Instance, bridge);
        var product = Tables._payDao._payInfoList[3];
        // Both payment callbacks take the product from this bundle, as the reply itself does not
        // name one.
        var bundle = Bundle.Of((EventDataKey.PRODUCT_ID, product._productId));
        var reply = new PayRoot { orderId = "prepaid", nonceStr = "n", timeStamp = 17, sign = "s", alipayinfo = "info" };

        // Of the four calls two must send nothing: this one timed out despite a good reply, and
        // the next finished with ret = 3.
        Rules._payOffBiz.wechatPayCallBack(reply, bundle, Http.RequestState.TimedOut);
        Rules._payOffBiz.wechatPayCallBack(new() { ret = 3 }, bundle, Http.RequestState.Finish);
        Rules._payOffBiz.wechatPayCallBack(reply, bundle, Http.RequestState.Finish);
        Rules._payOffBiz.alipayCallBack(reply, bundle, Http.RequestState.Finish);
        // The cast also checks that nothing but orders reached the bridge.
        var orders = ((Bridge)(object)bridge).Heard.ConvertAll(heard => (PayDto)heard.Content!);
        Assert.Equal([((int)DtType.WECHAT_PAT, (byte)product._id), ((int)DtType.ALI_PAY, (byte)product._id)], orders.Select(order => (order._dtType, order._id)));
        // The number 17 arrives as text, and the package value is a fixed one that the reply does
        // not contain.
        Assert.Equal(("prepaid", "17", "Sign=WXPay", "s"), (orders[0]._prepayid, orders[0]._timeStamp, orders[0]._packageValue, orders[0]._sign));
        Assert.Equal("info", orders[1]._alipayinfo);
    }

    /// <summary>The answer closes the screen that asked, and grants nothing.</summary>
    [Fact]
    public void A_desktop_has_no_wallet()
    {
        int closed = 0;
        // Other events of the same view add 0, so the expected 1 means a single close.
        EventCenter.Instance.regEvent(ViewId.PAY_VIEW, e => closed += e._eventType == ViewEventConstant.PAY_VIEW_CLOSE ? 1 : 0);
        Say($"200;{Tables._payDao._payInfoList[0]._productId}");
        Loop.Run(1);
        Assert.Equal(1, closed);
        Assert.All(Wallet.Values, count => Assert.Equal(0, count));
    }
}
