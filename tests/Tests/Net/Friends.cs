/*
 * Runs a game server with its web reception inside the test and starts players as processes of
 * their own. All share one Clock: the server takes its time from it, and Tick lets the server work
 * before this place looks at the clock again.
 */
using System.Diagnostics;
using Overdrift.GameServer;

namespace Overdrift.Tests;

/// <summary>A game server and players on their own processes.</summary>
sealed class Friends : GameProcesses
{
    /// <summary>
    /// Held for the whole life of the object, so a reopened server stands at the same numbers.
    /// </summary>
    readonly OwnPort door = new(), web = new();
    readonly Action<string> log;
    Reception reception;

    public Friends(Action<string> log)
    {
        // Must come before Open, which hands the log to the server.
        this.log = log;
        (Server, reception) = Open();
        Clock.Join(OwnPlace);
    }

    public Server Server { get; private set; }

    (Server, Reception) Open()
    {
        var server = new Server(log, Folder, new() { Port = door.Number, WebPort = web.Number, Now = () => Clock.Seconds });
        return (server, new(server));
    }

    void Close()
    {
        reception.Dispose();
        Server.Dispose();
    }

    /// <summary>It knows only what it has written down.</summary>
    public void Restart(Action meanwhile)
    {
        // The change is made while no server is open; the new one then starts from the same folder
        // and ports.
        Close();
        meanwhile();
        (Server, reception) = Open();
    }

    /// <summary>Nobody runs ahead of the server.</summary>
    protected override void Tick()
    {
        // Server is null until the constructor has opened it, and a tick before that does nothing.
        if (Server == null) return;
        Server.Obey([]);
        Clock.Look(OwnPlace);
    }

    string forms => $"http://127.0.0.1:{web.Number}/{Reception.Script}";

    public Process Start(string name, int friends, int races = 1, int port = 0) => Start("meet", forms, $"{port}", name, $"{friends}", $"{races}");
    public Process StartSteady(string name, int port) => Start("steady", forms, $"{port}", name);

    public override void Dispose()
    {
        // The base goes first, then the server, and the ports last, as the server stands on them.
        base.Dispose();
        Close();
        door.Dispose();
        web.Dispose();
    }
}
