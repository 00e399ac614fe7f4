using System.Diagnostics;
using Overdrift.GameServer;

namespace Overdrift.Tests;

/// <summary>A game server and players on their own processes.</summary>
sealed class Friends : GameProcesses
{
    readonly Reception reception;

    public Friends(Action<string> log)
    {
        Server = new(log, Folder, new() { Port = 0, WebPort = 0, Now = () => Clock.Seconds });
        reception = new(Server);
        Clock.Join(OwnPlace);
    }

    public Server Server { get; }

    /// <summary>Nobody runs ahead of the server.</summary>
    protected override void Tick()
    {
        if (Server == null) return;
        Server.Obey([]);
        Clock.Look(OwnPlace);
    }

    public Process Start(string name, int friends, int races = 1, int port = 0)
        => Start("meet", reception.Address + Reception.Script, $"{port}", name, $"{friends}", $"{races}");

    public override void Dispose()
    {
        base.Dispose();
        reception.Dispose();
        Server.Dispose();
    }
}
