/*
 * Plays one ladder match through the game's own ladder handler against a server and its web side
 * in the same process. The base constructor asks for Servers before this constructor's body runs,
 * so that property may use address, a field initializer, but not reception. Logging in comes last,
 * as it needs the web side to answer.
 */
using Overdrift.GameServer;
using static Overdrift.Tables.UserConstant;
using static Overdrift.Tests.Frames;

namespace Overdrift.Tests;

/// <summary>A ladder match on the game server, from the season to the prize.</summary>
public sealed class LadderOnlineTests : OnlineGame
{
    readonly Server server = new(_ => { });
    readonly string address = WebServer.FreeAddress();
    readonly Reception reception;

    protected override ServerSettings Servers => new() { Forms = address + Reception.Script };

    public LadderOnlineTests()
    {
        reception = new(server, address);
        OnlinePlayer.LogIn("Ann");
    }

    public override void Dispose()
    {
        // The reception was built on the server, so it goes first.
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
        // The same race is handed in twice, and the second time must pay nothing.
        ladder.settleAccounts(race);
        Until(() => State._ladderEntity._integral == 20);
        // Asked after both settlements, so its answer gives a second payment time to show before
        // the wallet is compared.
        ladder.seasonInfo();
        State._ladderEntity._seasonId = "";
        Until(() => State._ladderEntity._seasonId != "");
        Assert.Equal((gold + 700, parts + 70, 20), (Wallet[PropType.GOLD], Wallet[PropType.MOD], State._ladderEntity._integral));
    }
}
