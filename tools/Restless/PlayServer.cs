using System.Diagnostics;
using System.Text.Json;

namespace Overdrift.Tools;

/// <summary>A game server of this run's own; it can go away or fall silent for a while.</summary>
static class PlayServer
{
    static readonly string folder = Path.Combine(Path.GetTempPath(), $"monkey-server-{Environment.ProcessId}");
    /// <summary>Two players meet on the server of the first.</summary>
    static readonly string? shared = Environment.GetEnvironmentVariable("MONKEY_PORT");
    static readonly int port = shared != null ? int.Parse(shared) : 20000 + Environment.ProcessId % 10000 * 2;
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

    public static void Open()
    {
        string web = $"http://127.0.0.1:{port + 1}/";
        PlayerFiles.Write("servers.json", JsonSerializer.SerializeToUtf8Bytes(new { forms = web + "api/flashapi.php", web = web + "web/", channels = web + "channels" }));
        if (process == null && !isGuest) Start();
    }

    static void Start()
    {
        Directory.CreateDirectory(folder);
        File.WriteAllText(Path.Combine(folder, "server.json"), JsonSerializer.Serialize(new { port, webPort = port + 1 }));
        process = Process.Start(new ProcessStartInfo("dotnet", [Environment.GetEnvironmentVariable("MONKEY_SERVER")!, folder]) { RedirectStandardInput = true, RedirectStandardOutput = true })!;
        process.BeginOutputReadLine();
        Thread.Sleep(1500);
    }

    public static void Trouble(string what, Action meanwhile)
    {
        if (process == null) return;
        if (what == "down")
        {
            process.Kill();
            process.WaitForExit();
            meanwhile();
            Start();
            return;
        }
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
