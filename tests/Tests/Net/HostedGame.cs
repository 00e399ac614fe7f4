using Overdrift.GameServer;

namespace Overdrift.Tests;

/// <summary>A game beside the real server: its web side lets players in, its rooms, races and ladder answer.</summary>
public abstract class HostedGame : OnlineGame
{
    const string VoiceKey = "1234567890123456789";

    readonly OwnPort door = new(), web = new();
    Reception reception;

    protected Server Server { get; private set; }

    string address => $"http://127.0.0.1:{web.Number}/";

    protected override ServerSettings Servers
        => new() { Forms = address + Reception.Script, Web = address + Reception.WebPath, Voice = address + Reception.VoiceScript, VoiceKey = VoiceKey };

    protected HostedGame() => (Server, reception) = Open();

    (Server, Reception) Open()
    {
        var server = new Server(_ => { }, PlayerFiles.Folder, new() { Port = door.Number, WebPort = web.Number, VoiceKey = VoiceKey });
        return (server, new(server));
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
        door.Dispose();
        web.Dispose();
        base.Dispose();
    }
}
