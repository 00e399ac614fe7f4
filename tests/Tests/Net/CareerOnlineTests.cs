using System.Net.Sockets;
using Overdrift.GameServer;
using static Overdrift.Tables.UserConstant;
using static Overdrift.Tests.Patience;

namespace Overdrift.Tests;

/// <summary>A career on the game server: ladder matches from the season to the prize, and purchases.</summary>
public sealed class CareerOnlineTests : OnlineGame
{
    readonly Server server = new(_ => { });
    readonly string address = WebServer.FreeAddress();
    readonly Reception reception;

    protected override ServerSettings Servers => new() { Forms = address + Reception.Script };

    public CareerOnlineTests()
    {
        reception = new(server, address);
        OnlinePlayer.LogIn("Ann");
    }

    public override void Dispose()
    {
        reception.Dispose();
        server.Dispose();
        base.Dispose();
    }

    [Fact]
    public void A_match_is_paid_once_by_its_place()
    {
        var ladder = Session._ladderHandler;
        ladder.seasonInfo();
        Until(() => State._ladderEntity._seasonId != "");
        ladder.matchOpponent();
        Until(() => State._ladderEntity._fast == "99");

        var race = new ItemEndData { _rank = { new() { _id = "1", _time = 80 }, new() { _id = "4000", _time = 81 }, new() { _id = "2", _time = -1 } } };
        int gold = Wallet[PropType.GOLD], parts = Wallet[PropType.MOD];
        ladder.settleAccounts(race);
        ladder.settleAccounts(race);
        Until(() => State._ladderEntity._integral == 20);
        ladder.seasonInfo();
        State._ladderEntity._seasonId = "";
        Until(() => State._ladderEntity._seasonId != "");
        Assert.Equal((gold + 700, parts + 70, 20), (Wallet[PropType.GOLD], Wallet[PropType.MOD], State._ladderEntity._integral));

        ladder.recent();
        ladder.topList();
        Until(() => State._ladderEntity._recount.Count > 0 && State._ladderEntity._topListList.Count > 0);
        Assert.Equal((2, 20f, 81f), Assert.Single(State._ladderEntity._recount) is var past ? (past._rank, past._getGrade, past._time) : default);
        Assert.Equal(("Ann", 20), Assert.Single(State._ladderEntity._topListList) is var best ? (best._name, best._integral) : default);
    }

    [Fact]
    public void What_was_bought_arrives_and_a_card_pays_three_days()
    {
        const short car = 3;
        Session._carHandler.sendCarBuyReq(PayConstant.BuyType.GOLD, car);
        Until(() => Rules._mountBiz.isOwnOneCar(car));

        Wallet[PropType.DIAMOND] = Rules._payBiz.getDimonNum(PayConstant.ProductId.WEEK_CARD);
        Session._shopMessageHandler.sendBuyPropReq((int)PayConstant.ProductId.WEEK_CARD);
        Until(Rules._payBiz.isBuyWeekCard);
        for (int day = 1; day <= 3; day++)
        {
            int gold = Wallet[PropType.GOLD];
            Session._shopMessageHandler.sendReceiveCardReq(CardType.THREE_DAY);
            Until(() => Wallet[PropType.GOLD] > gold);
            Assert.Equal(day < 3, Rules._payBiz.isBuyWeekCard());
        }
    }

    [Fact]
    public void Who_loses_the_connection_before_a_race_has_left_the_room()
    {
        Session._roomHandler.createRoom();
        Until(Rules._roomBiz.isInRoom);
        Session.connect("", 0);
        Until(() => !Rules._roomBiz.isInRoom());
    }

    [Fact]
    public void Who_logs_in_elsewhere_is_logged_out_here()
    {
        var (uid, key) = server.Register("Ann");
        using var other = new TcpClient("127.0.0.1", server.Port);
        other.GetStream().Write(new PlayerLoginRequest { _msg = { uid = uid, key = Body.Bytes(key) } }.encode().toBytes());
        Until(() => LifeCycleManager.Instance._isDisconnectNet);
        Loop.Run(300);
        Assert.False(Session._netTcpClient._isConnected);
    }
}
