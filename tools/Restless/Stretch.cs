/*
 * Replays recorded play from a text file to see whether its fault comes back, and cuts the
 * recording down to fewer moves that still bring it. Again and Shrink both load a file and hand
 * its moves to Run, which starts a new player each time. Again reports one replay, while Shrink
 * replays ever shorter lists and saves the result beside the input.
 */
using System.Diagnostics;
using System.Text.Json;

namespace Overdrift.Tools;

/// <summary>A stretch of play in a file: where it began, which fault ended it, and its moves.</summary>
sealed record Stretch(Beginning From, string Signature, List<string> Moves)
{
    public void Save(string file) => File.WriteAllLines(file, [JsonSerializer.Serialize(From), Signature, .. Moves]);

    static Stretch Load(string file)
    {
        string[] lines = File.ReadAllLines(file);
        return new(JsonSerializer.Deserialize<Beginning>(lines[0])!, lines[1], [.. lines.Skip(2)]);
    }

    /// <summary>The first fault of these moves, or the wanted one.</summary>
    static (int At, Fault? Fault, RestlessPlayer Player) Run(Beginning from, List<string> moves, string wanted, Action<int>? draw = null, Action<int>? after = null)
    {
        var player = new RestlessPlayer(from.Kind, draw);
        Screen.Resize(1136, 640);
        // Stays -1 if Begin itself faults, so at + 1 is the number of moves used: 0 there, 4 for a
        // fault in moves[3].
        int at = -1;
        try { player.Begin(from); }
        catch (Fault fault) { return (at, fault, player); }
        for (at = 0; at < moves.Count; at++)
        {
            // An empty wanted accepts any fault. Otherwise a fault with another signature is
            // swallowed and play goes on to the next move. The finally also runs for the move that
            // ends the replay.
            try { player.Do(moves[at]); }
            catch (Fault fault) when (wanted == "" || fault.Signature == wanted) { return (at, fault, player); }
            catch (Fault) { }
            finally { after?.Invoke(at); }
        }
        return (at, null, player);
    }

    /// <summary>With a folder: in the real window, with a picture after each move.</summary>
    public static int Again(string file, string? folder = null)
    {
        var trail = Load(file);
        Action<int>? draw = null;
        Action<int> after = move => Console.WriteLine($"{trail.Moves[move]}\n      {RestlessPlayer.Where()}; {string.Join(' ', Eyes.Reachable().Select(static one => one.Control.Node.Name).Distinct().Take(12))}");
        if (folder != null)
        {
            draw = RealWindow.Open(1280, 720);
            // The lambda captures the variable after, not its value, so calling after inside it
            // would recurse without end.
            var tell = after;
            after = move =>
            {
                tell(move);
                RealWindow.TakePicture(Path.Combine(folder, $"{move}.png"));
            };
        }
        var (at, fault, player) = Run(trail.From, trail.Moves, trail.Signature, draw, after);
        Console.WriteLine($"{at + 1}/{trail.Moves.Count} {fault?.Message ?? "nothing happened"}\n{player.Details}");
        return fault == null ? 0 : 1;
    }

    /// <summary>Leaves out what the fault doesn't need.</summary>
    public static int Shrink(string file, float seconds)
    {
        var trail = Load(file);
        var watch = Stopwatch.StartNew();
        var (at, fault, _) = Run(trail.From, trail.Moves, trail.Signature);
        if (fault == null)
        {
            Console.WriteLine($"{file}: doesn't happen again");
            return 1;
        }
        var moves = trail.Moves.Take(at + 1).ToList();
        // Block sizes halve down to 1, then 0 ends the loop: 10 moves give 5, 2, 1. Time is
        // checked only between replays, and what was reached by then is still saved.
        for (int size = Math.Max(1, moves.Count / 2); size >= 1 && watch.Elapsed.TotalSeconds < seconds; size = size == 1 ? 0 : size / 2)
            for (int start = moves.Count - size; start > -size && watch.Elapsed.TotalSeconds < seconds; start -= size)
            {
                // Blocks go from the end to the front, and the last may be partial: with 7 moves
                // and size 3, start is 4, 1, -2, and -2 drops only move 0.
                int first = Math.Max(0, start);
                var less = moves.Take(first).Concat(moves.Skip(start + size)).ToList();
                if (less.Count == moves.Count) continue;
                var (end, again, _) = Run(trail.From, less, trail.Signature);
                if (again != null) moves = less.Take(end + 1).ToList();
                // A kept cut may end far earlier than before, so start is pulled back to the new
                // end.
                start = Math.Min(start, moves.Count);
            }
        (trail with { Moves = moves }).Save(file + ".short");
        Console.WriteLine($"{file}: {moves.Count} moves\n   {trail.Signature}\n   {string.Join("\n   ", moves)}");
        return 0;
    }
}
