/*
 * Chooses a job by the command line, playing from a seed, repeating a file or shrinking one, and
 * returns its exit code, or 1 when the arguments fit none.
 */
using System.Globalization;
using Overdrift.Monkey;

// tests/restless tells how it is called.
CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
TemplateReader.AddComponents(typeof(Overdrift.Gallery.GalleryScene).Assembly);
// The process number keeps runs side by side out of each other's folder.
PlayerFiles.Folder = Path.Combine(Path.GetTempPath(), $"monkey-{Environment.ProcessId}");
Console.SetError(TextWriter.Null);
try
{
    return args switch
    {
        ["--play", var kind, var seed, var moves, var folder] => Play.Run(kind, int.Parse(seed), int.Parse(moves), folder),
        ["--again", var file] => Stretch.Again(file),
        ["--again", var file, var pictures] => Stretch.Again(file, pictures),
        ["--shrink", var file, var seconds] => Stretch.Shrink(file, float.Parse(seconds)),
        _ => 1,
    };
}
finally
{
    PlayServer.Close();
    Preferences.Open(null);
    if (Directory.Exists(PlayerFiles.Folder)) Directory.Delete(PlayerFiles.Folder, true);
}
