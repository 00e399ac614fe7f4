/*
 * Compiles a content folder into the game's files and answers with exit code 0 or 1. Main settles
 * culture and paths; Build then deletes damaged files, runs the steps of StepsFor, at most three
 * at once, and writes the checksums last. The removal must come before the steps, because Step.Run
 * makes its files anew when it finds one missing.
 */
using System.Diagnostics;
using System.Globalization;

namespace Overdrift.Content;

/// <summary>Turns what designers and artists edit into what the game loads. Only what changed is made anew.</summary>
static class Program
{
    static int Main(string[] words)
    {
        // Steps also run on pool threads, which take the default. In another culture a number put
        // into text, as in the layers of WordSprites, could get a decimal comma and break the SVG.
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        if (words is not [var source, var target])
        {
            Console.Error.WriteLine("overdrift-content CONTENT TARGET   compiles the content folder into the game's files");
            return 1;
        }
        try
        {
            return Build(Path.GetFullPath(source), Path.GetFullPath(target)) ? 0 : 1;
        }
        // What fails in one of the parallel steps comes wrapped.
        catch (Exception e) when (e.GetBaseException() is IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine($"The content cannot be written: {e.GetBaseException().Message}");
            return 1;
        }
    }

    /// <summary>
    /// Steps run side by side, so none may rely on what another writes. Their names must differ,
    /// since Step.Run keeps its memory under them.
    /// </summary>
    static IEnumerable<Step> StepsFor(string source)
    {
        string In(string folder) => Path.Combine(source, folder);
        // Step.Run watches only the folders listed here: the compiler gets the whole source
        // folder, but a change elsewhere in it does not make the tables anew.
        yield return new("Tables", [In("Tables"), In("Models"), In("Tracks"), In("Sprites"), In("Sounds"), In("Ghost")], (target, log) => TableCompiler.Compile(source, target, log));
        yield return Step.Copy(In("Templates"), "*", "Templates");
        yield return Step.Copy(In("Models"), "*.glb", "Models");
        yield return new("Sprites", [In("Sprites"), In("Tracks")], (target, log) => SpriteCompiler.Compile(In("Sprites"), target, log, In("Tracks")));
        yield return Step.Copy(In("Ghost"), "*.qv", "Ghost");
        yield return Step.Copy(In("Pictures"), "*.jpg", "Textures");
        yield return Step.Copy(In("Sounds"), "*.ogg", "Sounds");
        foreach (var step in TrackCompiler.Steps(In("Tracks"))) yield return step;
    }

    /// <summary>Whatever is missing is made anew.</summary>
    static int RemoveDamaged(string target)
    {
        string[] damaged = Checksums.FindDamaged(target);
        foreach (string file in damaged) File.Delete(Path.Combine(target, file));
        if (damaged.Length > 0) Console.WriteLine($"Damaged files of the game are made anew: {string.Join(", ", damaged)}");
        return damaged.Length;
    }

    static bool Build(string source, string target)
    {
        var watch = Stopwatch.StartNew();
        Directory.CreateDirectory(Path.Combine(target, ".made"));
        int damaged = RemoveDamaged(target);
        int made = 0, failed = 0;
        Parallel.ForEach(StepsFor(source), new ParallelOptions { MaxDegreeOfParallelism = 3 }, step =>
        {
            var result = step.Run(target, line => Console.Error.WriteLine(line));
            if (result == Step.Result.Made) Interlocked.Increment(ref made);
            if (result == Step.Result.Failed) Interlocked.Increment(ref failed);
        });
        // Waits for all steps, so that the sums fit the files now in place. A failed step leaves
        // its old files alone, so failures by themselves need no new list.
        if (made > 0 || damaged > 0 || !File.Exists(Path.Combine(target, Checksums.List))) Checksums.Write(target);
        if (made > 0) Console.WriteLine($"Content: {made} parts made in {watch.Elapsed.TotalSeconds:0.0} s");
        if (failed > 0) Console.Error.WriteLine("The content has mistakes: nothing that depends on them was changed.");
        return failed == 0;
    }
}
