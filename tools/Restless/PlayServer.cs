/*
 * Runs a game server as a child process for online play, with its own folder and ports, and writes
 * the addresses the game reads. Open starts it once, Trouble takes it away or freezes it while the
 * player goes on, and Close ends it. A guest starts none and uses the port it is given; the two
 * runs pass the room number through a file.
 */
using System.Diagnostics;
using System.Text.Json;

namespace Overdrift.Tools;

/// <summary>A game server of this run's own; it can go away or fall silent for a while.</summary>
static class PlayServer
{
    static readonly string folder = Path.Combine(Path.GetTempPath(), $"monkey-server-{Environment.ProcessId}");
    /// <summary>Two players meet on the server of the first.</summary>
    static readonly string? shared = Environment.GetEnvironmentVariable("MONKEY_PORT");
    /// <summary>
    /// Static fields are set in the order they stand in, so these must come after shared and before
    /// the ports. With a given port, the web port is the next number.
    /// </summary>
    static readonly OwnPort? door = shared == null ? new() : null, web = shared == null ? new() : null;
    static readonly int port = door?.Number ?? int.Parse(shared!), webPort = web?.Number ?? port + 1;
    /// <summary>
    /// Named by the port and not by the process, so both runs find the same file.
    /// </summary>
    static string RoomFile => Path.Combine(Path.GetTempPath(), $"monkey-room-{port}");
    static bool isGuest => Environment.GetEnvironmentVariable("MONKEY_GUEST") != null;

    /// <summary>Of the room that somebody opened last.</summary>
    public static string Room
    {
        get => File.Exists(RoomFile) ? File.ReadAllText(RoomFile) : "";
        set => File.WriteAllText(RoomFile, value);
    }
    static Process? process;

    public static string Name => $"Mo{Environment.ProcessId % 1000}";

    /// <summary>
    /// Called at every new beginning, because the player's folder was emptied and servers.json with
    /// it. The server itself is kept.
    /// </summary>
    public static void Open()
    {
        string address = $"http://127.0.0.1:{webPort}/";
        PlayerFiles.Write("servers.json", JsonSerializer.SerializeToUtf8Bytes(new { forms = address + "api/flashapi.php", web = address + "web/", channels = address + "channels" }));
        if (process == null && !isGuest) Start();
    }

    static void Start()
    {
        Directory.CreateDirectory(folder);
        File.WriteAllText(Path.Combine(folder, "server.json"), JsonSerializer.Serialize(new { port, webPort }));
        process = Process.Start(new ProcessStartInfo("dotnet", [Environment.GetEnvironmentVariable("MONKEY_SERVER")!, folder]) { RedirectStandardInput = true, RedirectStandardOutput = true })!;
        // Waits for the first line the server writes; null means it ended without one. The rest is
        // read in the background, or a full pipe would block the server.
        if (process.StandardOutput.ReadLine() == null) throw new InvalidOperationException($"the game server doesn't start at ports {port} and {webPort}");
        _ = process.StandardOutput.ReadToEndAsync();
    }

    public static void Trouble(string what, Action meanwhile)
    {
        // A guest has no process of its own, and then the time meanwhile isn't played either.
        if (process == null) return;
        if (what == "down")
        {
            process.Kill();
            // The old process must be gone before the new one asks for the same ports.
            process.WaitForExit();
            meanwhile();
            Start();
            return;
        }
        // A stopped process keeps its connections open but answers nothing until it is continued.
        using (var stop = Process.Start("kill", ["-STOP", $"{process.Id}"])) stop.WaitForExit();
        meanwhile();
        using (var go = Process.Start("kill", ["-CONT", $"{process.Id}"])) go.WaitForExit();
    }

    public static void Close()
    {
        process?.Kill();
        process = null;
        if (Directory.Exists(folder)) Directory.Delete(folder, true);
    }
}
