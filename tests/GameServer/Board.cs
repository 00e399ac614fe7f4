namespace Overdrift.GameServer;

/// <summary>The ladder's web side. It knows nobody for certain, and so says only what stands on every list.</summary>
static class Board
{
    const string Good = "10000", NoName = "-10001", Taken = "-10003";

    public static Fields Answer(string question, Fields asked, List<Account> all) => question switch
    {
        "PlayersNickName" => new Fields().Put(1, Judge(asked.Text(2), all)),
        "PlayersArchive" => new Fields().Put(1, "").Put(2, Good).Put(3, ""),
        "ladderTopList" => Ladder.Best(all),
        "seasonConfig" => Ladder.Calendar().Put(6, ""),
        // Awards come over the game server's own line, to those who have logged in there.
        "RewardCheck" => new Fields().Put(2, asked.Text(1)).Put(3, 0),
        "rewardConfirm" => new Fields().Put(1, asked.Text(1)).Put(2, 0).Put(3, asked.Number(3)).Put(4, 1),
        "seasonResult" => new Fields().Put(2, "").Put(3, ""),
        "noticeMsg" or "DailyLogin" or "userLog" => new Fields(),
        _ => throw new InvalidDataException("nobody answers this"),
    };

    static string Judge(string name, List<Account> all) => name.Trim() == "" ? NoName : all.Exists(player => player.Name == name) ? Taken : Good;
}
