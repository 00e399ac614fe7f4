/*
 * Plays the game at random from a seed and keeps what goes wrong. Run picks a move with Choose,
 * writes it down, and lets RestlessPlayer do it; a Fault thrown there goes to Report, which saves
 * the moves of the current stretch together with its beginning. A stretch ends with a quit, a kill
 * or a fault that leaves the player stuck, and the next one begins from the files the last one
 * left. The move must be in the list before it is done, or the trail would lack the step that
 * failed. Riches prepares the saves of the wealthier kinds.
 */
using System.Diagnostics;
using System.Globalization;
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Tools;

/// <summary>Presses what can be pressed, most of all what was pressed least.</summary>
sealed class Play(string kind, int seed, string folder)
{
    /// <summary>
    /// Moves, waits and the luck of each stretch are drawn from this one generator, so one draw
    /// more or less shifts all that follow for the same seed.
    /// </summary>
    readonly Random random = new(seed);
    readonly Dictionary<string, int> pressed = [];
    readonly Dictionary<string, int> found = [];
    readonly List<string> moves = [];
    readonly RestlessPlayer player = new(kind, Environment.GetEnvironmentVariable("MONKEY_WINDOW") != null ? RealWindow.Open(960, 540) : null);
    /// <summary>
    /// Belongs to the moves in the list: NewStretch sets the one and clears the other together, and
    /// Report saves both.
    /// </summary>
    Beginning from = null!;
    /// <summary>Of a hundred moves, those with arrows and Enter; some players use nothing else.</summary>
    readonly int walks = seed % 3 == 0 ? 70 : 8;

    static readonly string[] texts = ["a", "古志", "123456", "😀", "<b>x</b>", "   ", "\"'", "a very long name that never ends at all, does it", "[face1]", "0"];
    static readonly string[] keys = ["Left", "Right", "Up", "Down", "Enter", "Space", "W", "S", "A", "D", "R", "C", "Y", "Backspace", "Tab", "PageUp", "PageDown", "Left+Space", "Escape+Enter", "Right+Up", "Delete", "Home"];

    public static int Run(string kind, int seed, int count, string folder)
    {
        Directory.CreateDirectory(folder);
        return new Play(kind, seed, folder).Run(count);
    }

    /// <summary>
    /// Frames to wait after a move: 3 in 10 are 0 to 3, so that moves fall into running animations,
    /// 5 in 10 are 5 to 39, and 2 in 10 are 40 to 199.
    /// </summary>
    int Wait => random.Next(10) switch { < 3 => random.Next(4), < 8 => random.Next(5, 40), _ => random.Next(40, 200) };
    /// <summary>
    /// The invariant culture keeps a point in the words on any machine. The player reads the same
    /// rounded text that the trail keeps, 0.123 for 0.12345, so a replay has the same numbers.
    /// </summary>
    static string F(double x) => x.ToString("0.###", CultureInfo.InvariantCulture);

    void NewStretch(Dictionary<string, byte[]> files, DateTime date)
    {
        // Set before the player begins, because a Fault can already come from Begin and is then
        // reported with this beginning and no moves.
        from = new(kind, random.Next(1000), date, files);
        moves.Clear();
        player.Begin(from);
    }

    int Run(int count)
    {
        var watch = Stopwatch.StartNew();
        Screen.Resize(1136, 640);
        NewStretch([], new(2026, 12, 25, 4, 0, 0, DateTimeKind.Utc));
        if (kind is "rich" or "end" or "developer")
        {
            // Needs a started game, hence the empty stretch before it. Quit comes before the files
            // are read, and they are read before Begin empties the folder; the riches thus become
            // part of the next beginning and of its trails.
            Riches.Give(kind == "end");
            Loop.Quit();
            NewStretch(RestlessPlayer.Files(), player.Date);
        }
        bool isLong = Environment.GetEnvironmentVariable("MONKEY_LONG") != null;
        // A long run isn't ended by its length, so growth over many moves can show in the sizes.
        int lasts = isLong ? int.MaxValue : random.Next(100, 500);
        for (int i = 0; i < count; i++)
        {
            string move = moves.Count >= lasts ? $"{(random.Next(3) > 0 ? "quit" : "kill")}\t{random.Next(1000)}" : Choose();
            moves.Add(move);
            bool ends = move.StartsWith("quit") || move.StartsWith("kill");
            try
            {
                player.Do(move);
                // Visits home are counted among the faults under a key of their own. With the old
                // count at 3, 8 or 13, so on the 4th, 9th and 14th visit, the sizes are measured,
                // each time from the same place.
                if (move == "home" && found.GetValueOrDefault("homes") is var homes)
                {
                    found["homes"] = homes + 1;
                    if (homes % 5 == 3) Grown(i);
                }
            }
            catch (Fault fault)
            {
                if (Report(fault)) Console.WriteLine($"{kind} {seed} move {i}: {fault.Message}\n{(fault.Message.StartsWith("RESTART") ? player.Details : "")}");
                // After these two no further move would get anywhere. Other faults let the stretch
                // go on.
                ends |= fault.Message.StartsWith("STUCK") || fault.Message.StartsWith("TRAP");
            }
            if (!ends) continue;
            if (!isLong) lasts = random.Next(100, 500);
            // Starting can fail as well; the fault is reported and another start tried, with new
            // luck, until one succeeds. Flush comes first so that the files hold what is still
            // pending. An empty set of files means a new player.
            for (bool again = true; again;)
            {
                again = false;
                Preferences.Flush();
                try { NewStretch(random.Next(12) == 0 && kind is "new" or "lessons" && random.Next(3) == 0 ? [] : RestlessPlayer.Files(), player.Date); }
                catch (Fault fault)
                {
                    again = true;
                    Report(fault);
                    Console.WriteLine(fault.Message);
                }
            }
        }
        // Frames divided by 3600 are minutes at 60 frames a second.
        Console.WriteLine($"{kind} {seed}: {count} moves, {player.Frame / 3600} min of game time in {watch.Elapsed.TotalSeconds:0} s, {pressed.Count} controls; frames {RestlessPlayer.Framing.Elapsed.TotalSeconds:0} s, races {RestlessPlayer.Racing.Elapsed.TotalSeconds:0} s, {player.Restarts} restarts compared {player.Compared} values; warnings: {string.Join(" | ", player.Warnings)}");
        File.WriteAllLines(Path.Combine(folder, $"money-{kind}-{seed}.txt"), player.Purse.Causes.OrderBy(static c => c.Key).Select(static c => $"{c.Key}\t{c.Value.Times}\t{c.Value.Least}\t{c.Value.Most}"));
        File.WriteAllLines(Path.Combine(folder, $"pressed-{kind}-{seed}.txt"), pressed.OrderBy(static c => c.Key).Select(static c => $"{c.Key}\t{c.Value}"));
        return 0;
    }

    void Grown(int move) => File.AppendAllLines(Path.Combine(folder, $"sizes-{kind}-{seed}.txt"), [$"{move}\t{string.Join('\t', Eyes.Sizes().Select(static s => $"{s.Key}={s.Value}"))}"]);

    /// <summary>True for the first of its kind; its moves are kept.</summary>
    bool Report(Fault fault)
    {
        // Counted by signature, in which digits are replaced, so the same fault with other numbers
        // isn't saved twice. The growing count of kinds in the file name keeps two different
        // faults of one class, such as STUCK, apart.
        int times = found[fault.Signature] = found.GetValueOrDefault(fault.Signature) + 1;
        if (times > 1) return false;
        new Stretch(from, fault.Signature, moves).Save(Path.Combine(folder, $"{fault.Signature.Split(':')[0]}-{kind}-{seed}-{found.Count}.trail"));
        return true;
    }

    /// <summary>
    /// Gives a move as words with tabs between them, in the form that RestlessPlayer.Do reads.
    /// Special cases for races and online play come first, then the share of plain keys, then the
    /// dice; what falls through the switch presses a control.
    /// </summary>
    string Choose()
    {
        bool races = LogicSceneManager.Instance._type == ScenceType.Race;
        int dice = random.Next(1000);
        if (races && random.Next(100) < 8) return $"race\t{random.Next(5, 220)}";
        if (kind == "online" && random.Next(100) == 0) return $"server\t{(random.Next(2) == 0 ? "down" : "silent")}\t{random.Next(1, 2500)}";
        if (kind == "online" && !races && random.Next(100) < 12) return "room";
        // The first four keys are the arrows, so their place in the list matters.
        if (random.Next(100) < walks) return random.Next(3) == 0 ? $"key\tEnter\t2\t{Wait}" : $"key\t{keys[random.Next(4)]}\t{random.Next(1, 6)}\t{Wait}";
        switch (dice)
        {
            case < 60: return $"key\tEscape\t{random.Next(1, 4)}\t{Wait}";
            case < 110: return $"key\t{keys[random.Next(keys.Length)]}\t{random.Next(1, 20)}\t{Wait}";
            case < 150: return $"pad\t{Enum.GetNames<PadButton>()[random.Next(Enum.GetNames<PadButton>().Length)]}\t{random.Next(1, 10)}\t{Wait}";
            case < 160: return $"stick\t{F(random.NextDouble() * 2 - 1)}\t{F(random.NextDouble() * 2 - 1)}\t{random.Next(1, 60)}\t{Wait}";
            case < 190: return $"click\t{F(random.NextDouble())}\t{F(random.NextDouble())}\t{random.Next(1, 30)}\t{Wait}";
            case < 225: return $"drag\t{F(random.NextDouble())}\t{F(random.NextDouble())}\t{F(random.NextDouble() - 0.5)}\t{F(random.NextDouble() - 0.5)}\t{random.Next(1, 30)}\t{Wait}";
            case < 250: return $"scroll\t{F(random.NextDouble())}\t{F(random.NextDouble())}\t{random.Next(-5, 6)}\t{Wait}";
            case < 265: return $"type\t{texts[random.Next(texts.Length)]}\t{Wait}";
            // In hours: 1 in 8 goes back by up to 71, 3 in 8 go forward by up to 959, and half go
            // on by exactly a day.
            case < 272: return $"date\t{random.Next(8) switch { 0 => -random.Next(1, 72), < 4 => random.Next(1, 24 * 40), _ => 24 }}\t{Wait}";
            case < 280: return $"minimise\t{random.Next(1, 100)}";
            case < 290: return $"size\t{random.Next(500, 2600)}\t{random.Next(400, 1500)}\t{Wait}";
            case < 300: return $"wait\t{random.Next(1, 600)}";
            case < 312 when player.IsFree: return "home";
        }
        var all = Eyes.Reachable();
        if (all.Count == 0) return $"wait\t{random.Next(1, 60)}";
        double sum = 0;
        // Running sums of 1 / (1 + times pressed). Two controls pressed 0 and 3 times give 1 and
        // 1.25: a draw of 1.1 takes the second, and the first is taken in 4 of 5 draws.
        double[] weights = [.. all.Select(one => sum += 1.0 / (1 + pressed.GetValueOrDefault(one.Name)))];
        double at = random.NextDouble() * sum;
        string name = all[Math.Min(Array.FindIndex(weights, w => w >= at) is var i and >= 0 ? i : 0, all.Count - 1)].Name;
        pressed[name] = pressed.GetValueOrDefault(name) + 1;
        if (random.Next(16) == 0) return $"mash\t{name}\t{random.Next(0, 20)}\t{Wait}";
        return random.Next(8) == 0 ? $"twice\t{name}\t{random.Next(0, 20)}\t{Wait}" : $"press\t{name}\t{random.Next(1, 6)}\t{Wait}";
    }
}

/// <summary>Saves of players who have come far.</summary>
static class Riches
{
    public static void Give(bool all)
    {
        // Stages and role levels are written straight into the entities, so their saveData is
        // called by hand. Cars and roles go through the rules, and only where the player doesn't
        // have them yet.
        var state = EntityManager.Instance;
        var rules = BusinessManager.Instance;
        var wallet = state._userEntity._propMap;
        foreach (var (prop, count) in new[] { (PropType.GOLD, 300000), (PropType.DIAMOND, 3000), (PropType.MOD, 5000), (PropType.EXTRACT_SCROLL, 3), (PropType.WHEEL_SCROLL, 2), (PropType.CAR_SCROLL, 2) }) wallet[prop] = count;
        int stages = all ? state._stageEntity._stageInfoList.Count : 8;
        foreach (var stage in state._stageEntity._stageInfoList.Take(stages))
        {
            stage._isUnlock = true;
            for (byte star = 0; star < 3; star++) stage._gainStarMap[star] = all || star == 0;
        }
        DaoManager.Instance._stageDao.saveData();
        if (all)
        {
            for (short car = 0; car < 9; car++) if (!rules._mountBiz.isOwnOneCar(car)) rules._mountBiz.gainCar(car);
            for (byte role = 0; role < 4; role++) { if (!state._roleEntity._roleMap[role]._isUnLock) rules._roleBiz.gainRole(role); state._roleEntity._roleMap[role]._roleLevel = 20; }
            DaoManager.Instance._roleDao.saveData();
        }
        Loop.Run(10);
    }
}
