/*
 * Command line entry for random play: sets up the culture, the components and a player folder of
 * this process, then hands the words to Play or Stretch. Unknown words return 1. The finally block
 * ends the server and deletes the folder even when a run throws.
 */
using System.Globalization;
using System.Runtime.InteropServices;

namespace Overdrift.Tools;

/// <summary>A player who presses at random; tests/restless tells how he is called.</summary>
static class Restless
{
    public static int Run(string[] words)
    {
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        TemplateReader.AddComponents(typeof(GalleryScene).Assembly);
        // The process number keeps runs side by side apart, which matters because this folder is
        // emptied at each beginning.
        PlayerFiles.Folder = Path.Combine(Path.GetTempPath(), $"monkey-{Environment.ProcessId}");
        Console.SetError(TextWriter.Null);
        // Left alone, the server would go on for ever.
        using var ended = PosixSignalRegistration.Create(PosixSignal.SIGTERM, static _ => PlayServer.Close());
        try
        {
            return words switch
            {
                ["play", var kind, var seed, var moves, var folder] => Play.Run(kind, int.Parse(seed), int.Parse(moves), folder),
                ["again", var file] => Stretch.Again(file),
                ["again", var file, var pictures] => Stretch.Again(file, pictures),
                ["shrink", var file, var seconds] => Stretch.Shrink(file, float.Parse(seconds)),
                _ => 1,
            };
        }
        finally
        {
            PlayServer.Close();
            Preferences.Open(null);
            if (Directory.Exists(PlayerFiles.Folder)) Directory.Delete(PlayerFiles.Folder, true);
        }
    }
}
