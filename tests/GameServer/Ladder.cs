/*
 * Answers the ladder's requests and keeps score, season and race list in the player's account.
 * Match picks opponents and remembers their ids in the account; Settle needs those ids to find the
 * player's row, then clears them, so a match pays once. NewSeason closes the month before, and
 * Calendar, Grade and Best serve other callers too. Nothing is stored in this class but the grade
 * table, loaded at first use.
 */
using System.Globalization;
using System.Text;
using Overdrift.Tables;

namespace Overdrift.GameServer;

/// <summary>Matches against the cars of others, and what a place in them is worth.</summary>
static class Ladder
{
    const int Opponents = 5, Track = 1, Listed = 50, Face = 1, LongestCar = 300;
    /// <summary>
    /// Indexed by place from 0, with a row for each of the five opponents and the player.
    /// </summary>
    static readonly (int Gold, int Parts, int Score)[] places = [(1000, 100, 30), (700, 70, 20), (500, 50, 10), (300, 30, 0), (200, 20, -10), (100, 10, -20)];

    /// <summary>Nothing for what is no matter of the ladder.</summary>
    public static Fields? Answer(Account asking, Code code, Fields asked, IEnumerable<Account> all) => code switch
    {
        Code.AskSeason => Season(asking),
        Code.Match => Match(asking, asked.Number(1), asked.Text(3), all),
        Code.Settle => Settle(asking, asked.List(1)),
        Code.AskRaces => Races(asking),
        Code.AskBest => Best(all),
        Code.AskAwards => new Fields().Put(1, Awards),
        _ => null,
    };

    /// <summary>A line for each place, as the game shows pictures in texts.</summary>
    static string Awards => string.Join('\n', places.Select((award, place) => string.Create(CultureInfo.InvariantCulture,
        $"<color=#FFC21A>第 {place + 1} 名</color>　<quad name=i-gold size=30 width=1 /> {award.Gold}　<quad name=i-modpoint size=30 width=1 /> {award.Parts}　<color=#B4C2E6>积分</color> {award.Score:+0;-0;0}")));

    static Fields Races(Account asking)
    {
        var answer = new Fields();
        // Each race is already an encoded message, and as bytes it looks on the wire just like a
        // nested one.
        foreach (byte[] race in asking.Races) answer.Put(1, race);
        return answer;
    }

    /// <summary>
    /// Grade takes the last row whose minimum is reached, so the rows have to rise by _min.
    /// </summary>
    static readonly Lazy<List<SmallGradeData>> grades = new(static () => TableFile.Load<SmallGradeData>("Item/ladder_short.qv"));

    /// <summary>As the game numbers them.</summary>
    public static int Grade(Account of) => grades.Value.FindLast(grade => grade._min <= of.Score)?._grade ?? 0;

    /// <summary>
    /// Seasons are calendar months in UTC, whatever the machine's time zone.
    /// </summary>
    static DateTime SeasonStart => new(DateTime.UtcNow.Year, DateTime.UtcNow.Month, 1);

    static Fields Season(Account asking)
        => Calendar().Put(4, asking.Score).Put(5, 1);

    public static Fields Calendar() => new Fields().Put(1, ThisSeason).Put(2, $"{SeasonStart:yyyy.MM.dd}").Put(3, $"{SeasonStart.AddMonths(1).AddDays(-1):yyyy.MM.dd}");

    static string ThisSeason => $"{SeasonStart:yyyyMM}";

    /// <summary>
    /// To be asked before NewSeason, which halves the score and pays without looking for itself.
    /// </summary>
    public static bool IsUpToDate(Account asking) => asking.Season == ThisSeason;

    /// <summary>The award for the last one, to a player who comes for the first time in this one. Half of the score goes on.</summary>
    public static Fields? NewSeason(Account asking)
    {
        const int gold = 1, goldForPoint = 10;
        var (before, isFirst) = (asking.Score, asking.Season == "");
        // Set before the early return, so that a newcomer or a player without points is up to date
        // too.
        asking.Season = ThisSeason;
        if (isFirst || before == 0) return null;
        // Whole numbers: 45 points pay 450 gold and leave 22.
        asking.Score /= 2;
        return asking.Pay(Code.SeasonAward, new Fields().Put(1, new Fields().Put(1, gold).Put(2, before * goldForPoint)).Put(2, before).Put(3, asking.Score)
            .Put(4, Encoding.UTF8.GetBytes($"上赛季积分 {before}，奖励已经送到")));
    }

    /// <summary>Those nearest in score; where players are few, the asking one meets their own car.</summary>
    static Fields Match(Account asking, ulong carId, string car, IEnumerable<Account> all)
    {
        // Checked before it is stored, because the text is handed on to other players in Match and
        // Best.
        if (car.Length > LongestCar) throw new InvalidDataException("drives no such car");
        (asking.MatchCar, asking.LadderCar) = (carId, car);
        var others = all.Where(other => other != asking && other.LadderCar != "").OrderBy(other => Math.Abs(other.Score - asking.Score)).Take(Opponents)
            .Select(other => (other.Uid, other.Score, Car: other.LadderCar, other.Name)).ToList();
        // Fills up to five with the asking player's own car and score; with two real opponents,
        // strangers 1 to 3 are added.
        for (uint stranger = 1; others.Count < Opponents; stranger++) others.Add((stranger, asking.Score, car, $"影子 {stranger}"));
        // Settle tells the player's row from the others by these ids.
        asking.Match = [.. others.Select(other => other.Uid)];
        return new Fields().PutAll(1, others.Select(other => new Fields().Put(1, (int)other.Uid).Put(2, "").Put(3, other.Score).Put(4, other.Car).Put(5, other.Name)))
            .Put(2, Fastest(all)).Put(3, Track);
    }

    /// <summary>Of all races that are remembered; 0 before the first.</summary>
    static string Fastest(IEnumerable<Account> all)
        => all.SelectMany(static player => player.Races).Select(static race => Fields.Read(race).Text(5)).MinBy(static time => float.Parse(time, CultureInfo.InvariantCulture)) ?? "0";

    /// <summary>Once for each match. The row that is no opponent's is the player's.</summary>
    static Fields Settle(Account asking, IEnumerable<Fields> rows)
    {
        const int uid = 1, isFinished = 2, time = 3;
        var race = rows.ToList();
        bool isOpen = asking.Match != null;
        // The row's index is the place, so the rows have to come in finishing order. A player who
        // is missing or has not finished gets -1, and with it no reward and no entry in the list.
        int place = !isOpen ? -1 : race.FindIndex(row => !asking.Match!.Contains((uint)row.Number(uid)) && row.Number(isFinished) == 1);
        // Cleared whatever the outcome: a second Settle finds no open match and gets zeros,
        // without Pay.
        asking.Match = null;
        var (gold, parts, score) = place >= 0 && place < places.Length ? places[place] : default;
        // Keeps the total from falling below 0: with 15 points, sixth place costs 15 and not 20.
        score = Math.Max(score, -asking.Score);
        asking.Score += score;
        if (place >= 0)
        {
            // The newest comes first. The time is written with the invariant culture because
            // Fastest parses it that way.
            asking.Races.Insert(0, new Fields().Put(1, Track).Put(2, place + 1).Put(3, score).Put(4, asking.MatchCar)
                .Put(5, race[place].Fraction(time).ToString("0.00", CultureInfo.InvariantCulture)).Put(6, $"{DateTime.UtcNow:yyyy.MM.dd}").ToBytes());
            // One is added at a time, so removing index 50 is enough to hold the list at 50.
            if (asking.Races.Count > Listed) asking.Races.RemoveAt(Listed);
        }
        var answer = new Fields().Put(1, gold).Put(2, 0).Put(3, parts).Put(4, score).Put(5, asking.Score);
        return isOpen ? asking.Pay(Code.Settle + 1, answer) : answer;
    }

    /// <summary>Everybody who has driven a match.</summary>
    public static Fields Best(IEnumerable<Account> all) => new Fields().PutAll(1, all
        .Where(player => player.LadderCar != "").OrderByDescending(player => player.Score).Take(Listed).Select((player, place) => new Fields()
            .Put(1, $"{player.Uid}").Put(2, Face).Put(4, player.Score).Put(8, player.LadderCar).Put(10, player.Name).Put(11, place + 1)));
}
