/*
 * Runs several rooms of game processes on one shared clock and counts the races whose result reads
 * the same for all players. Run starts one Play for each room, then prints the sum and the
 * server's log, and sets exit code 1 if any race differed. A player who gets stuck or leaves makes
 * Hear throw, which ends Run before the summary.
 */
using System.Diagnostics;
using static Overdrift.Tests.GameProcesses;

namespace Overdrift.Tests;

/// <summary>Rooms of friends that race at the same time, one race after the other.</summary>
static class ManyRooms
{
    public static async Task Run(int rooms, int races, int seats)
    {
        var (watch, log) = (Stopwatch.StartNew(), new List<string>());
        using var friends = new Friends(line => { lock (log) log.Add(line); });
        // Play starts its processes before it first awaits, so without Task.Run the rooms would
        // start one after the other.
        int[] finished = await Task.WhenAll(Enumerable.Range(1, rooms).Select(room => Task.Run(() => Play(friends, room, races, seats))));
        Console.WriteLine($"{finished.Sum()} of {rooms * races} races with {seats} players ended alike for all, {friends.Clock.Seconds:0} s of racing in {watch.Elapsed.TotalSeconds:0} s");
        lock (log) foreach (string line in log.Where(line => !line.EndsWith("has left"))) Console.WriteLine(line);
        if (finished.Sum() < rooms * races) Environment.ExitCode = 1;
    }

    static async Task<int> Play(Friends friends, int room, int races, int seats)
    {
        Process[] players = [.. Enumerable.Range(1, seats).Select(seat => friends.Start($"{room}-{seat}", seats, races))];
        players[0].StandardInput.WriteLine("new");
        string number = await Hear(players[0], "[1-9][0-9]{5}$");
        foreach (var player in players.Skip(1)) player.StandardInput.WriteLine(number);
        int alike = 0;
        for (int race = 0; race < races; race++)
        {
            // A result begins with rank 0, hence "0:". Each player's lines are read in order, so
            // race by race they belong together.
            string[] results = await Task.WhenAll(players.Select(player => Hear(player, "0:")));
            Console.WriteLine($"room {room}, race {race + 1}: {string.Join(" != ", results.Distinct())}");
            if (results.Distinct().Count() == 1) alike++;
        }
        await Task.WhenAll(players.Select(player => Hear(player, $"back in room {number} with {seats}$")));
        return alike;
    }
}
