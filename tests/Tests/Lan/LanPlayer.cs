using System.Text.Json;
using static Overdrift.Game.ViewConstant;

namespace Overdrift.Tests;

/// <summary>Races without a server: from the lobby's buttons for developers to the result, and on to the next race.</summary>
sealed class LanPlayer(SharedClock clock, int slot) : PlayerProcess(clock, slot)
{
    /// <summary>Reaches everybody on this machine and nobody else.</summary>
    public const string Everybody = "127.255.255.255";

    /// <summary>The network's port, the player's name, how many guests they host (none: they look for a host), races, the clock, and the own place on it.</summary>
    public static void Run(int port, string name, int guests, int races, string clockFile, int slot) => Run(clockFile, name, clock =>
    {
        PlayerFiles.Write("lan.json", [.. System.Text.Encoding.UTF8.Preamble, .. JsonSerializer.SerializeToUtf8Bytes(new { address = Everybody, port })]);
        DebugConfig.ShowsTools = true;
        Launcher.StartInLobby();
        // It comes by itself.
        var player = new LanPlayer(clock, slot);
        player.Until(static () => Views.hasView(ViewId.SIGNIN));
        player.Until(static () => !BackKey.goBack() && !Views.hasView(ViewId.SIGNIN));
        (User._name, User.uid) = (name, slot);
        player.Play(guests, races);
    });

    void Play(int guests, int races)
    {
        Press("LANPVP");
        if (guests > 0) Host(guests);
        else Find();
        for (int race = 1; race <= races; race++)
        {
            if (race > 1) GoOn(guests > 0);
            if (guests > 0) Press("LANModel/PVP");
            Race();
        }
        Leave();
        Console.WriteLine("in the lobby");
    }

    /// <summary>Guests still read the result when the host calls them to the next race.</summary>
    void GoOn(bool isHost)
    {
        if (isHost)
        {
            Leave();
            Press("LANPVP");
        }
        else Until(() => !LifeCycleManager.Instance._isRacing);
    }

    static string Typed(string field) => Shown("LANModel/" + field)!.Get<InputField>()!.text;

    void Host(int guests)
    {
        Shown("LANModel/HostNameInput")!.Get<InputField>()!.text = $"{User._name}的比赛";
        Press("LANModel/CreateHost");
        Console.WriteLine("hosts");
        Await(() => HostController.Instance.Guests == guests);
    }

    void Find()
    {
        Press("LANModel/RefreshHost");
        Await(() => Typed("ConnectInput") != "");
        Console.WriteLine($"found {Typed("ConnectInput")}");
        Ask();
        Press("LANModel/ConnectHost");
        Await(() => DebugConfig.s_isHostMode);
    }
}
