/*
 * Puts a group of players, each a process of its own behind its own line to the server, through
 * random troubles for a given time. Run starts them and then goes round: wait, restart whoever has
 * exited, choose a trouble, let it last, put it right. What the games print is counted as results
 * or faults by handlers on other threads, hence the interlocked counters and the lock around the
 * console. Any fault makes the exit code 1.
 */
using System.Diagnostics;

namespace Overdrift.Tests;

/// <summary>Friends race in rooms while lines break, games end and the server goes away. Nobody may be stuck.</summary>
static class Troubles
{
    /// <summary>
    /// The values serve as indexes into the counts and are drawn by number. A new one needs its
    /// case in the switch, or it is counted without anything happening.
    /// </summary>
    enum Trouble { Cut, Silence, Quit, Server }

    public static void Run(int players, int seed, int minutes)
    {
        using var friends = new Friends(static _ => { });
        var random = new Random(seed);
        var lines = Enumerable.Range(0, players).Select(_ => new Line(friends.Server.Port)).ToArray();
        var games = new Process?[players];
        var (results, faults, troubles) = (0, 0, new int[Enum.GetValues<Trouble>().Length]);

        void say(string text)
        {
            lock (lines) Console.WriteLine($"{friends.Clock.Seconds,6:0} {text}");
        }
        void start(int player)
        {
            string name = $"{(char)('A' + player)}";
            var game = games[player] = friends.StartSteady(name, lines[player].Port);
            // Hooked up before reading begins, so that no line is missed. Data is null when the
            // game's output ends.
            game.OutputDataReceived += (_, line) =>
            {
                if (line.Data is not { } text || text == "") return;
                if (text.StartsWith("result")) Interlocked.Increment(ref results);
                else if (text.StartsWith("STUCK") || text.StartsWith("ERROR")) Interlocked.Increment(ref faults);
                else return;
                say($"{name}: {text}");
            };
            game.BeginOutputReadLine();
        }
        // Measures time on the friends' clock and not on the machine's.
        void wait(double seconds)
        {
            for (double end = friends.Clock.Seconds + seconds; friends.Clock.Seconds < end; Thread.Sleep(2)) { }
        }

        for (int player = 0; player < players; player++) start(player);
        double end = friends.Clock.Seconds + 60 * minutes;
        while (friends.Clock.Seconds < end)
        {
            wait(random.Next(5, 90));
            // Whoever was stuck has only one way left.
            for (int player = 0; player < players; player++)
                if (games[player]!.HasExited) start(player);
            // One trouble in three is long, 20 to 89 seconds; the others last 1 to 19.
            var (trouble, whose, lasts) = ((Trouble)random.Next(troubles.Length), random.Next(players), random.Next(3) == 0 ? random.Next(20, 90) : random.Next(1, 20));
            troubles[(int)trouble]++;
            say($"{trouble} of {(char)('A' + whose)} for {lasts} s");
            switch (trouble)
            {
                case Trouble.Cut:
                    lines[whose].Cut();
                    wait(lasts);
                    lines[whose].Mend();
                    break;
                case Trouble.Silence:
                    lines[whose].IsSilent = true;
                    wait(lasts);
                    lines[whose].IsSilent = false;
                    break;
                case Trouble.Quit:
                    games[whose]!.Kill();
                    wait(lasts);
                    start(whose);
                    break;
                case Trouble.Server:
                    friends.Restart(() => wait(lasts));
                    break;
            }
        }
        say($"{results} results seen, {string.Join(", ", troubles.Select((count, kind) => $"{count} x {(Trouble)kind}"))}, {faults} faults");
        if (faults > 0) Environment.ExitCode = 1;
        foreach (var line in lines) line.Dispose();
    }
}
