namespace Overdrift.Tests;

/// <summary>The test program run on its own, by tests that need more than one process.</summary>
static class Program
{
    static void Main(string[] words)
    {
        if (words[0] == "save") Saver.Run(words[1]);
        else OnlinePlayer.Run(words[1], words[2]);
    }
}
