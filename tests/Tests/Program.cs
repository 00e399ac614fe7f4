using System.Runtime.CompilerServices;

namespace Overdrift.Tests;

/// <summary>The test program run on its own, by tests that need more than one process.</summary>
static class Program
{
    /// <summary>Also a server that stands here before any game needs its tables.</summary>
    [ModuleInitializer]
    internal static void FindTables() => DataFiles.Read = Assets.Read;

    static void Main(string[] words)
    {
        if (words[0] == "save") Saver.Run(words[1]);
        else if (words[0] == "rooms") ManyRooms.Run(int.Parse(words[1]), int.Parse(words[2]), int.Parse(words[3])).Wait();
        else if (words[0] == "trouble") Troubles.Run(int.Parse(words[1]), int.Parse(words[2]), int.Parse(words[3]));
        else if (words[0] == "steady") SteadyPlayer.Run(words[1], int.Parse(words[2]), words[3], words[4], int.Parse(words[5]));
        else if (words[0] == "lan") LanPlayer.Run(int.Parse(words[1]), words[2], int.Parse(words[3]), int.Parse(words[4]), words[5], int.Parse(words[6]));
        else OnlinePlayer.Run(words[1], int.Parse(words[2]), words[3], int.Parse(words[4]), int.Parse(words[5]), words[6], int.Parse(words[7]));
    }
}
