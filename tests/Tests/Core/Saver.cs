/*
 * Prints the stored count, then endlessly saves the next one twice, as a number and as the start
 * of a text of random length.
 */
using System.Globalization;

namespace Overdrift.Tests;

/// <summary>Saves without end until somebody kills it.</summary>
static class Saver
{
    public static void Run(string folder)
    {
        PlayerFiles.Folder = folder;
        Preferences.Open("player.json");
        int count = PlayerPrefsHelper.GetInt("count");
        Console.WriteLine(count);
        for (var random = new Random(count); ;)
        {
            count++;
            PlayerPrefsHelper.SaveInt("count", count);
            PlayerPrefsHelper.SaveString("twin", count.ToString(CultureInfo.InvariantCulture) + new string('x', random.Next(200_000)));
            Loop.Run(1);
            // About one pass in four flushes explicitly, so a kill can fall between two flushes.
            if (random.Next(4) == 0) Preferences.Flush();
        }
    }
}
