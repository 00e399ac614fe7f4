/*
 * Keeps an account of the player's wallet and belongings between moves. Changed hears of each
 * change in the wallet and notes it with the calling game methods; Look then finds what changed
 * unheard and what was lost, and Unpaid compares all goods with the last accepted state. Begin
 * must follow every start of the game, since a start brings new entities. The counts in last are
 * the common ground of Changed and Look, so that no change is noted twice.
 */
using System.Diagnostics;
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Tools;

/// <summary>Watches money and goods: who changed what, and whether something was got for it.</summary>
sealed class Purse
{
    /// <summary>
    /// Only a fall in these counts as paying; other things in the wallet are noted but ask for
    /// nothing in return.
    /// </summary>
    static readonly PropType[] money = [PropType.GOLD, PropType.DIAMOND, PropType.MOD, PropType.EXTRACT_SCROLL, PropType.WHEEL_SCROLL, PropType.CAR_SCROLL, PropType.ROOM_CARD];
    Wallet? watched;
    Dictionary<PropType, int> last = [];
    HashSet<string> owned = [];
    SortedDictionary<string, string> goods = [];

    /// <summary>Cause, thing and direction, with how often and how much.</summary>
    public Dictionary<string, (int Times, long Least, long Most)> Causes { get; } = [];
    /// <summary>
    /// Changes such as GOLD-500 since goods was last accepted; they become the text of a MONEY
    /// fault.
    /// </summary>
    public List<string> Recent { get; } = [];
    /// <summary>How often money went.</summary>
    public int Spent { get; private set; }

    static EntityManager state => EntityManager.Instance;

    /// <summary>
    /// Look hooks the new wallet and fills owned. As owned is empty before that, nothing is
    /// reported lost. Causes stays, so it sums up the whole run.
    /// </summary>
    public void Begin()
    {
        (watched, last, owned) = (null, [], []);
        goods = Goods();
        Look();
    }

    /// <summary>
    /// A new wallet is taken as it stands: its counts become last, and the difference from the old
    /// wallet isn't noted.
    /// </summary>
    public void Hook()
    {
        if (state._userEntity?._propMap is not { } wallet || wallet == watched) return;
        watched = wallet;
        last = new(wallet);
        wallet.Changed += Changed;
    }

    void Changed()
    {
        // An earlier wallet may still call this handler; only the current one counts.
        if (watched != state._userEntity._propMap) return;
        // The nearest caller comes first, up to six different methods, without the wallet's own.
        string cause = string.Join(" < ", new StackTrace().GetFrames().Skip(1).Select(static f => f.GetMethod()!)
            .Where(static m => m.DeclaringType?.Namespace == "Overdrift.Game" && m.DeclaringType != typeof(Wallet)).Select(static m => $"{m.DeclaringType!.Name}.{m.Name}").Distinct().Take(6));
        foreach (var (prop, count) in watched)
        {
            int before = last.GetValueOrDefault(prop);
            if (count == before) continue;
            Note(prop, count - before, cause);
            last[prop] = count;
        }
    }

    void Note(PropType prop, long by, string cause)
    {
        string key = $"{prop}{(by > 0 ? "+" : "-")}\t{cause}";
        // Amounts keep their sign: losses of 500 and 200 give a Least of -500 and a Most of -200.
        var (times, least, most) = Causes.GetValueOrDefault(key, (0, long.MaxValue, long.MinValue));
        Causes[key] = (times + 1, Math.Min(least, by), Math.Max(most, by));
        Recent.Add($"{prop}{by:+#;-#}");
        if (by < 0 && money.Contains(prop)) Spent++;
    }

    /// <summary>What was lost since the last look.</summary>
    public IEnumerable<string> Look()
    {
        // The result is a finished list and not a lazy one, so callers that ignore it still bring
        // the purse up to date.
        Hook();
        var lost = new List<string>();
        if (watched != null)
            foreach (var (prop, count) in watched)
                if (count != last.GetValueOrDefault(prop))
                {
                    Note(prop, count - last.GetValueOrDefault(prop), "nobody said why");
                    last[prop] = count;
                }
        if (watched != null)
            foreach (var (prop, count) in watched) if (count < 0) lost.Add($"{prop} is below zero");
        var now = Owned();
        lost.AddRange(owned.Where(thing => !now.Contains(thing)).Select(static thing => $"lost {thing}"));
        owned = now;
        return lost;
    }

    /// <summary>
    /// Each level is a thing of its own, so a driver who falls from level 5 to 3 loses levels 4 and
    /// 5. Before the entities exist the set is empty.
    /// </summary>
    static HashSet<string> Owned()
    {
        var all = new HashSet<string>();
        if (state._mountEntity == null) return all;
        foreach (short car in state._mountEntity._carOwnDic.Keys) all.Add($"car {car}");
        foreach (var (type, parts) in state._modEntity._ownMod) foreach (short part in parts) all.Add($"part {type} {part}");
        foreach (var (id, role) in state._roleEntity._roleMap)
            if (role._isUnLock) for (int level = 1; level <= role._roleLevel; level++) all.Add($"driver {id} level {level}");
        foreach (var stage in state._stageEntity._stageInfoList)
        {
            if (stage._isUnlock) all.Add($"stage {stage._stageId}");
            foreach (var (star, gained) in stage._gainStarMap) if (gained) all.Add($"star {stage._stageId}.{star}");
        }
        for (int level = 1; level <= state._userEntity._licenseLevel; level++) all.Add($"licence {level}");
        return all;
    }

    /// <summary>
    /// The place in this array becomes the first part of each path. The wallet must stay at index
    /// 5, or Key no longer finds the money.
    /// </summary>
    static SortedDictionary<string, string> Goods() => state._mountEntity == null ? [] : Eyes.Read(new object[]
        { state._mountEntity._carOwnDic, state._mountEntity._mountInfoDic, state._modEntity._ownMod, state._roleEntity._roleMap, state._payEntity, state._userEntity._propMap });

    /// <summary>Money that went since the last time though nothing was got for it; null when all is well.</summary>
    public string? Unpaid()
    {
        var now = Goods();
        var before = goods;
        string text = string.Join(" ", Recent);
        var fallen = money.Where(prop => Value(now, prop) < Value(before, prop)).ToArray();
        if (fallen.Length == 0)
        {
            goods = now;
            Recent.Clear();
            return null;
        }
        // Any other line that is new or changed counts as something got, even another kind of
        // money: gold that falls while MOD rises is a purchase.
        bool got = now.Any(entry => !fallen.Any(prop => entry.Key == Key(prop)) && before.GetValueOrDefault(entry.Key) != entry.Value);
        // The old goods stay in place here, so a second call after some frames still sees the same
        // payment and accepts it if the goods have come by then.
        if (!got) return text;
        goods = now;
        Recent.Clear();
        return null;
    }

    /// <summary>
    /// Accepts the loss, or the same fault would come again after each later move.
    /// </summary>
    public void Forgive()
    {
        goods = Goods();
        Recent.Clear();
    }

    static string Key(PropType prop) => $"[5][{prop}]";
    static int Value(SortedDictionary<string, string> all, PropType prop) => int.Parse(all.GetValueOrDefault(Key(prop), "0"));
}
