using Overdrift.GameServer;
using static Overdrift.Tests.Patience;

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

    /// <summary>As the login screen does it, up to the game server's welcome.</summary>
    /// <param name="line">To the game server, should it not be the straight one. It may break before the welcome.</param>
    private protected static void LogIn(string name, Line? line = null)
    {
        // What an earlier line still brings is no welcome.
        Session.close();
        State._userEntity._serverTime = 0;
        GetVersionPostRoot? version = null;
        ProtocolControllerManager.Instance._commonProtocolController.GetLoginTypeFun((reply, _) => version = reply);
        Until(() => version != null);
        (HttpProtocolId.game_Url, HttpProtocolId.socket_Port) = (version!.ip, line?.Port ?? version.port);
        ProtocolControllerManager.Instance._loginProtocolController.loginTourist(name, (reply, _) =>
        {
            Rules._userBiz.updateUser(reply!);
            Session.connect("", 0);
        });
        Until(() => State._userEntity._serverTime != 0 || line is { IsCut: true });
    }

    (Server, Reception) Open()
    {
        var server = new Server(_ => { }, PlayerFiles.Folder, new() { Port = door.Number, WebPort = web.Number, VoiceKey = VoiceKey });
        return (server, new(server));
    }

    /// <summary>It knows only what it has written down. Nobody is logged in.</summary>
    /// <param name="meanwhile">May have its way with that.</param>
    protected void RestartServer(Func<string, string>? meanwhile = null)
    {
        Close();
        string accounts = PlayerFiles.PathOf("accounts.json");
        if (meanwhile != null) File.WriteAllText(accounts, meanwhile(File.ReadAllText(accounts)));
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
