using Overdrift.GameServer;

namespace Overdrift.Tests;

/// <summary>A game beside the real server: its web side lets players in, its rooms, races and ladder answer.</summary>
public abstract class HostedGame : OnlineGame
{
    const string VoiceKey = "1234567890123456789";

    readonly string address = WebServer.FreeAddress();
    Reception reception;

    protected Server Server { get; private set; }

    protected override ServerSettings Servers
        => new() { Forms = address + Reception.Script, Web = address + Reception.WebPath, Voice = address + Reception.VoiceScript, VoiceKey = VoiceKey };

    protected HostedGame() => (Server, reception) = Open();

    (Server, Reception) Open()
    {
        var server = new Server(_ => { }, PlayerFiles.Folder, new() { Port = 0, VoiceKey = VoiceKey });
        return (server, new(server, address));
    }

    /// <summary>It knows only what it has written down. Nobody is logged in.</summary>
    protected void RestartServer()
    {
        Close();
        (Server, reception) = Open();
        State._userEntity._serverTime = 0;
    }

    void Close()
    {
        reception.Dispose();
        Server.Dispose();
    }

    public override void Dispose()
    {
        Close();
        base.Dispose();
    }
}
