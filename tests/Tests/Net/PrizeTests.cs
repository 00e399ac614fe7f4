/*
 * Checks that a prize paid by the server reaches the player once when the connection, the server,
 * the game or its saves fail in between. The theory takes the prizes in turn on one account: it
 * measures Held, logs in through a Line that breaks at the prize's message, earns the prize,
 * brings on the trouble, then logs in twice and compares Held with the old amount plus Worth. The
 * two facts instead tamper with the saved receipts and the server's accounts.
 */
using System.Text.RegularExpressions;
using static Overdrift.Tables.UserConstant;
using static Overdrift.Tests.Patience;

namespace Overdrift.Tests;

/// <summary>What the game server pays comes once, whatever breaks on its way.</summary>
public sealed class PrizeTests : HostedGame
{
    const short Car = 5;

    public enum Prize { Race, Goal, Card, Gift, Season }
    /// <summary>What is started anew besides the line; or the game has booked the prize, and is killed before that is saved.</summary>
    public enum Trouble { Line, Server, Game, Save }

    static MsgCode answerOf(Prize prize) => prize switch
    {
        Prize.Race => MsgCode.S2C_LADDER_SETTLE_REP,
        Prize.Season => MsgCode.S2C_AWARD_MAIL_REP,
        Prize.Goal => MsgCode.S2C_ACHIEVEMENT_RECEIVE_REP,
        Prize.Card => MsgCode.S2C_MSG_RECEIVE_CARD_RESP,
        _ => MsgCode.S2C_SEND_CAR_REP,
    };

    /// <summary>Up to the moment when the server has it on its way.</summary>
    void Earn(Prize prize)
    {
        // Season has no case: its prize comes with the login itself, once the accounts have been
        // rewritten.
        switch (prize)
        {
            case Prize.Race:
                Session._ladderHandler.matchOpponent();
                Until(() => State._ladderEntity._fast != null);
                Session._ladderHandler.settleAccounts(new() { _rank = { new() { _id = $"{State._userEntity.uid}", _time = 81 } } });
                break;
            case Prize.Goal:
                State._achievementEntity._itemMap[1]._state = AchievementConstant.State.DRAW;
                Session._achievementHandle.seneAchievementReceiveReq(1, (int)AchievementConstant.AchievementType.ITEM);
                break;
            case Prize.Card:
                // Paying for the card pays out as well, so Worth adds the one-time sum to the
                // daily one.
                Rules._payBiz.paySuccess(PayConstant.ProductId.WEEK_CARD);
                Session._shopMessageHandler.sendReceiveCardReq(CardType.THREE_DAY);
                break;
            case Prize.Gift: Assert.Contains("gets car", Server.Obey(["gift", "Ann", $"{Car}"])); break;
        }
    }

    /// <summary>In gold, diamonds and mod points, and 1 for a car.</summary>
    static int Worth(Prize prize) => prize switch
    {
        Prize.Race => 1100,
        Prize.Season => 3000,
        Prize.Goal => Tables._achievementDao.Rows(AchievementConstant.AchievementType.ITEM)[1]._rewardDic.Values.Sum(),
        Prize.Card => Rules._payBiz.getWeekCardOnceProp().Values.Sum() + Rules._payBiz.getWeekCardDailyProp().Values.Sum(),
        _ => 1,
    };

    /// <summary>
    /// A car adds 1, so one number covers all the prizes, and currency that is paid twice shows as
    /// too large a sum.
    /// </summary>
    static int Held => Wallet[PropType.GOLD] + Wallet[PropType.DIAMOND] + Wallet[PropType.MOD] + (Rules._mountBiz.isOwnOneCar(Car) ? 1 : 0);

    [Theory]
    [InlineData(Trouble.Line), InlineData(Trouble.Server), InlineData(Trouble.Game), InlineData(Trouble.Save)]
    public void A_prize_comes_once_though_the_line_broke_before_it_had_arrived(Trouble trouble)
    {
        LogIn("Ann");
        foreach (var prize in Enum.GetValues<Prize>())
        {
            Session.close();
            // Score and season are rewritten in the accounts that the server starts with, so that
            // the next login brings the award.
            if (prize == Prize.Season) RestartServer(static accounts => Regex.Replace(accounts, "\"Score\":[0-9]+,\"Season\":\"[0-9]+\"", "\"Score\":300,\"Season\":\"202001\""));
            // Taken ahead of the login, since the season's prize comes with it.
            int before = Held;
            using (var line = new Line(Server.Port) { BreaksAt = answerOf(prize) })
            {
                ComeBack(line);
                Earn(prize);
                // Without a frame: the game would try to come back by itself meanwhile.
                Assert.True(SpinWait.SpinUntil(() => line.IsCut, Limit));
                Session.close();
            }
            if (trouble == Trouble.Server) RestartServer();
            if (trouble == Trouble.Game) Restart();
            Preferences.Flush();
            // A copy from before the prize is booked, flushed first so that the file is up to
            // date.
            byte[] saves = File.ReadAllBytes(PlayerFiles.PathOf(Launcher.Saves!));
            for (int i = 0; i < 2; i++)
            {
                ComeBack();
                // The second round proves that another login pays nothing more. The prize stands
                // in both tuples so that a failure names it.
                Assert.Equal((prize, before + Worth(prize)), (prize, Held));
                if (trouble != Trouble.Save || i > 0) continue;
                // Brings back the old file, as if the game had died before saving. The flush comes
                // first, or pending writes could later cover the old bytes. The next round must
                // find the prize paid again.
                Restart(() =>
                {
                    Preferences.Flush();
                    File.WriteAllBytes(PlayerFiles.PathOf(Launcher.Saves!), saves);
                });
                Assert.NotEqual(before + Worth(prize), Held);
            }
        }
    }

    /// <summary>Each server hears at the login how far the others' books are.</summary>
    [Fact]
    public void A_receipt_that_another_server_forged_keeps_no_prize_away()
    {
        LogIn("Ann");
        Earn(Prize.Gift);
        Until(() => Rules._mountBiz.isOwnOneCar(Car));
        // Each receipt now claims the highest number there is; a server that believed it would
        // hold back car 6.
        receipts = receipts.ToDictionary(static book => book.Key, static _ => uint.MaxValue);
        Session.close();
        ComeBack();
        Server.Obey(["gift", "Ann", $"{Car + 1}"]);
        Until(static () => Rules._mountBiz.isOwnOneCar(Car + 1));
    }

    [Fact]
    public void However_many_books_other_servers_open_no_prize_comes_twice()
    {
        LogIn("Ann");
        int before = Held;
        Earn(Prize.Race);
        Until(() => Held == before + Worth(Prize.Race));
        for (uint book = 1; receipts.Count < 1000; book++) receipts = new(receipts) { [book] = 1 };
        string own = "";
        // Keeps the accounts as they were in own, and starts the server with book 5000 as if it
        // were another one.
        RestartServer(accounts => Regex.Replace(own = accounts, "\"Book\":[0-9]+", "\"Book\":5000"));
        ComeBack();
        Earn(Prize.Gift);
        Until(() => Rules._mountBiz.isOwnOneCar(Car));
        // Back to the first book, whose race prize has long been received: 1100 for the race and 1
        // for the car must be all, with the receipts still at 1000.
        RestartServer(_ => own);
        for (int i = 0; i < 2; i++) ComeBack();
        Assert.Equal((1000, before + Worth(Prize.Race) + Worth(Prize.Gift)), (receipts.Count, Held));
    }

    /// <summary>The last number in each server's book.</summary>
    static Dictionary<uint, uint> receipts
    {
        get => PlayerPrefsHelper.Get<Dictionary<uint, uint>>("Receipts")!;
        set => PlayerPrefsHelper.Save("Receipts", value);
    }

    static void ComeBack(Line? line = null) => LogIn("Ann", line);
}
