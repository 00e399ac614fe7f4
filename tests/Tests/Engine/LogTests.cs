/*
 * Checks the log's file and its listeners when the space runs out, when two logs share one file
 * and when the terminal fails. InFreshFolder points PlayerFiles.Folder at a temporary folder while
 * a test's body runs, so the body must dispose its LogFile objects before it returns.
 */
namespace Overdrift.Tests;

public class LogTests
{
    [Fact]
    public void The_file_keeps_everything_with_its_time_within_bounds() => InFreshFolder(static () =>
    {
        // With its time a line takes about 32 bytes, so a hundred of them exceed 2000 and go on in
        // a second file.
        using (new LogFile(mostBytes: 2000))
            for (int i = 0; i < 100; i++) Log.Info($"line {i}");
        Log.Info("afterwards");
        var files = Directory.GetFiles(PlayerFiles.Folder);
        Assert.Equal(2, files.Length);
        Assert.All(files, file => Assert.InRange(new FileInfo(file).Length, 1, 2100));
        Assert.Matches(@"^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d\.\d{3} line 99$", File.ReadLines(PlayerFiles.PathOf(LogFile.Name)).ElementAt(^2));
    });

    [Fact]
    public void A_game_that_is_started_twice_keeps_the_lines_of_both() => InFreshFolder(static () =>
    {
        // Both write to the same file and both hear the one message, hence two of each line.
        using (new LogFile())
        using (new LogFile()) Log.Info("line");
        Assert.Equal(["starts", "starts", "line", "line", "ends", "ends"], File.ReadLines(PlayerFiles.PathOf(LogFile.Name)).Select(line => line.Split(' ')[^1]));
    });

    static void InFreshFolder(Action test)
    {
        string usual = PlayerFiles.Folder;
        PlayerFiles.Folder = Directory.CreateTempSubdirectory("overdrift-").FullName;
        try { test(); }
        finally
        {
            // Deletes before the old value returns, since Folder still names the temporary one
            // here.
            Directory.Delete(PlayerFiles.Folder, true);
            PlayerFiles.Folder = usual;
        }
    }

    [Fact]
    public void A_warning_reaches_the_file_also_when_the_terminal_was_closed()
    {
        var (usual, told) = (Console.Error, "");
        void Listen(Log.Level level, string text, string trace) => told = text;
        Log.Written += Listen;
        Console.SetError(new ClosedTerminal());
        try { Log.Warning("no room"); }
        finally
        {
            // Put back even if Warning throws, as Console.Error belongs to the whole process.
            Console.SetError(usual);
            Log.Written -= Listen;
        }
        Assert.Equal("no room", told);
    }

    sealed class ClosedTerminal : StringWriter
    {
        public override void WriteLine(string? value) => throw new IOException("Input/output error");
    }
}
