/*
 * Checks purchases against a server that the test plays itself on a local TCP listener. Servers
 * opens the listener and names its port to the game; a test then connects the session, accepts the
 * socket and reads or writes frames by hand, or leaves that to Agree on a second thread. The tests
 * compare the saves of purchases made with and without a server, and follow the price while
 * answers are missing, late or doubled.
 */
using System.Net;
using System.Net.Sockets;
using static Overdrift.Game.ViewConstant;
using static Overdrift.Tables.ModConstant;
using static Overdrift.Tables.PayConstant;
using static Overdrift.Tables.UserConstant;
using static Overdrift.Tests.Patience;
using static Overdrift.Tests.Frames;

namespace Overdrift.Tests;

/// <summary>What is bought from a server ends as it does alone.</summary>
public sealed class PurchasesOnlineTests : OnlineGame
{
    const short Car = 3, Wheel = 2;
    static readonly string[] saves = [UserDao.KEY_PROP, MountDao.KEY_MOUNT_OWNCARS, "ModEntity", "PayEntity", "MODAchievement"];

    readonly TcpListener server = new(IPAddress.Loopback, 0);
    int answers;

    protected override ServerSettings Servers
    {
        // The system chooses the port, so it can be read only once the listener has started.
        get
        {
            server.Start();
            return new() { Game = "localhost", Port = ((IPEndPoint)server.LocalEndpoint).Port };
        }
    }

    public override void Dispose()
    {
        server.Dispose();
        base.Dispose();
    }

    /// <summary>
    /// Counts the answers that Buy waits for. A bought mod also has to be handed to buyModCallBack,
    /// with type and id from the event.
    /// </summary>
    void Hear(ViewEvent e)
    {
        answers++;
        if (e._eventType == ViewEventConstant.CAR_MODBUY_RESPONSE) Rules._modBiz.buyModCallBack((ModType)e._bundleData.GetInt("MODTYPE"), (short)e._bundleData.GetInt("MODID"));
    }

    /// <summary>A car, a wheel, gold and a card; each once it was paid.</summary>
    void Buy()
    {
        // Both runs start from the same full purse, or their saves could not be compared.
        foreach (var view in new[] { ViewId.GARAGE, ViewId.STORE }) EventCenter.Instance.regEvent(view, Hear);
        (Wallet[PropType.GOLD], Wallet[PropType.MOD], Wallet[PropType.DIAMOND]) = (100000, 100000, 100000);
        foreach (var buy in new Action[]
        {
            () => { if (Rules._mountBiz.buyCar(Car, BuyType.GOLD)) Session._carHandler.sendCarBuyReq(BuyType.GOLD, Car); },
            () => { if (Rules._modBiz.buyMod(ModType.WHEEL, Wheel, BuyType.MOD)) Session._carHandler.sendModBuyReq(BuyType.MOD, ModType.WHEEL, Wheel); },
            () => Session._shopMessageHandler.sendBuyPropReq((int)ProductId.GOLD_1),
            () => Session._shopMessageHandler.sendBuyPropReq((int)ProductId.WEEK_CARD),
        })
        {
            // Read before buying, so that an answer raised inside the call itself still counts.
            // One purchase is finished before the next starts, which keeps the order the same in
            // both runs.
            int before = answers;
            buy();
            Until(() => answers > before);
        }
    }

    static string[] Saved() => Array.ConvertAll(saves, key => Preferences.Text(key));

    [Fact]
    public void The_same_purchases_leave_the_same_saves()
    {
        DebugConfig.s_isConsoleGame = true;
        var fresh = Saved();
        Buy();
        var alone = Saved();
        Assert.NotEqual(fresh, alone);

        Restart(Preferences.Clear);
        NetworkManager.Instance.init();
        Session.connect("", 0);
        // AcceptSocket would block the test's thread, so a connection must be waiting first.
        Until(server.Pending);
        using var client = new NetworkStream(server.AcceptSocket(), ownsSocket: true);
        // Buy holds this thread until the answers come, so they have to be written on another.
        var serving = Task.Run(() => Agree(client));
        Until(() => Session._netTcpClient._isConnected);
        Buy();
        Assert.Equal(alone, Saved());

        // Nobody answers any more: what was paid comes back.
        Session.close();
        // The price leaves the purse here and has to be back once the request finds no connection.
        Assert.True(Rules._mountBiz.buyCar(4, BuyType.GOLD));
        Session._carHandler.sendCarBuyReq(BuyType.GOLD, 4);
        Session._shopMessageHandler.sendBuyPropReq((int)ProductId.MONTH_CARD);
        Assert.Equal(alone, Saved());
        // The closed session ends the stream, and with it the loop in Agree; the socket must
        // outlive that.
        Until(() => serving.IsCompleted);
    }

    [Fact]
    public void A_server_that_is_lost_has_sold_nothing()
    {
        const int price = 10;
        Tables._mountDao._cars[Car]._price = price;
        Wallet[PropType.GOLD] = 3 * price;
        Session.connect("", 0);
        Until(server.Pending);
        using (server.AcceptSocket())
        {
            Until(() => Session._netTcpClient._isConnected);
            // Nobody answers at once, and the player presses again.
            for (int i = 0; i < 2; i++)
            {
                Assert.True(Rules._mountBiz.buyCar(Car, BuyType.GOLD));
                Session._carHandler.sendCarBuyReq(BuyType.GOLD, Car);
            }
            // Two presses took one price: 30 - 10 = 20. Leaving the block closes the socket, and
            // the game must then restore the full 30.
            Assert.Equal(2 * price, Wallet[PropType.GOLD]);
        }
        Until(() => Wallet[PropType.GOLD] == 3 * price);
    }

    /// <summary>
    /// The price goes back after a minute, and the player may try again. Answers to both tries, in their order, + for yes:
    /// whichever come, the player has the card and has paid it once, or has the money.
    /// </summary>
    [Theory]
    [InlineData(false, "+", false), InlineData(false, "-", false)]
    [InlineData(true, "+", true), InlineData(true, "++", true), InlineData(true, "+-", true), InlineData(true, "-+", false)]
    public void A_second_try_is_a_real_one_and_a_late_answer_costs_nothing_more(bool asksAgain, string late, bool isBought)
    {
        int price = Rules._payBiz.getDimonNum(ProductId.WEEK_CARD), gift = Rules._payBiz.getWeekCardOnceProp()[PropType.GOLD];
        Wallet[PropType.DIAMOND] = 2 * price;
        Session.connect("", 0);
        Until(server.Pending);
        using var client = new NetworkStream(server.AcceptSocket(), ownsSocket: true);
        Until(() => Session._netTcpClient._isConnected);
        buy();
        Until(() => Wallet[PropType.DIAMOND] == 2 * price);
        if (asksAgain) buy();
        // These come after the refund and do not say which try they answer, so the first settles
        // the open one: with "-+" the second try is refunded by "-", and "+" finds nothing left to
        // buy.
        foreach (char answer in late) client.Write(Frame(3702, Body.Write(new BuyPropRespMsg { isSuccess = answer == '+', productId = (int)ProductId.WEEK_CARD })));
        // Sent last as a mark: once the time reads 99, the answers ahead of it have been handled.
        client.Write(Frame(1001, [8, 99]));
        Until(() => State._userEntity._serverTime == 99);
        Assert.Equal((isBought, isBought ? price : 2 * price, isBought ? gift : 0), (Rules._payBiz.isBuyWeekCard(), Wallet[PropType.DIAMOND], Wallet[PropType.GOLD]));

        void buy()
        {
            Session._shopMessageHandler.sendBuyPropReq((int)ProductId.WEEK_CARD);
            Assert.Equal(price, Wallet[PropType.DIAMOND]);
            // Each try must really reach the server; other frames on the way are skipped.
            while (client.ReadFrame().Code != MsgCode.C2S_MSG_BUY_PROP_REQ) { }
        }
    }

    [Fact]
    public void A_slow_server_is_asked_once()
    {
        Wallet[PropType.DIAMOND] = 1000;
        Session.connect("", 0);
        Until(server.Pending);
        using var client = new NetworkStream(server.AcceptSocket(), ownsSocket: true);
        Until(() => Session._netTcpClient._isConnected);
        // The month card serves as the end mark: the stream keeps its order, so a second request
        // for the week card would have been read before it.
        foreach (var card in new[] { ProductId.WEEK_CARD, ProductId.WEEK_CARD, ProductId.MONTH_CARD }) Session._shopMessageHandler.sendBuyPropReq((int)card);
        var asked = new List<int>();
        while (!asked.Contains((int)ProductId.MONTH_CARD))
            if (client.ReadFrame() is (MsgCode.C2S_MSG_BUY_PROP_REQ, var body)) asked.Add(Body.Read<BuyPropReqMsg>(body).productId);
        Assert.Equal([(int)ProductId.WEEK_CARD, (int)ProductId.MONTH_CARD], asked);
    }

    /// <summary>A server that sells everything.</summary>
    static void Agree(NetworkStream client)
    {
        // A frame has 8 bytes of head, with the message code at offset 4 and the body's length at
        // offset 6, both 16 bits wide.
        var head = new byte[8];
        // A stream that ends before a full head ends the loop without an error; one that ends
        // inside a body throws.
        while (client.ReadAtLeast(head, head.Length, throwOnEndOfStream: false) == head.Length)
        {
            var body = new byte[BitConverter.ToUInt16(head, 6)];
            client.ReadExactly(body);
            byte[]? answer = (MsgCode)BitConverter.ToUInt16(head, 4) switch
            {
                MsgCode.C2S_CAR_BUYCAR_REQ => Frame(3302, Body.Write(new CarBuyRespMsg { isSuccess = true, carId = Body.Read<CarBuyReqMsg>(body).carId })),
                MsgCode.C2S_CAR_BUYMOD_REQ when Body.Read<ModBuyReqMsg>(body) is var part
                    => Frame(3306, Body.Write(new ModBuyRespMsg { isSuccess = true, modId = part.modId, modType = part.modType })),
                MsgCode.C2S_MSG_BUY_PROP_REQ => Frame(3702, Body.Write(new BuyPropRespMsg { isSuccess = true, productId = Body.Read<BuyPropReqMsg>(body).productId })),
                _ => null,
            };
            if (answer != null) client.Write(answer);
        }
    }
}
