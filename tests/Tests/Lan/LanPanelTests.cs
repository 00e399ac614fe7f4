using System.Net;
using System.Net.Sockets;
using System.Text.Json;

namespace Overdrift.Tests;

/// <summary>The lobby's buttons for races without a server.</summary>
public sealed class LanPanelTests : LobbyGame
{
    readonly UdpClient host = new(new IPEndPoint(IPAddress.Loopback, 0));

    public LanPanelTests()
    {
        PlayerFiles.Write("lan.json", JsonSerializer.SerializeToUtf8Bytes(new { address = "127.0.0.1", port = ((IPEndPoint)host.Client.LocalEndPoint!).Port }));
        DebugConfig.ShowsTools = true;
        Enter();
        Clear();
    }

    public override void Dispose()
    {
        DebugConfig.ShowsTools = false;
        host.Dispose();
        base.Dispose();
    }

    static InputField Typed => Shown("LANModel/ConnectInput")!.Get<InputField>()!;

    void Search(params string[] names)
    {
        Press("LANModel/RefreshHost");
        Patience.Until(() => host.Available > 0);
        IPEndPoint? from = null;
        host.Receive(ref from);
        foreach (string name in names) host.Send(JsonSerializer.SerializeToUtf8Bytes(new HostRecord { Type = "battle", Id = Guid.NewGuid(), GameName = name, ConnectedPlayers = 1, PlayerLimit = 4, Port = 1 }), from);
        Patience.Until(() => names.SequenceEqual(HostPRC.Instance._hostMap.Keys));
    }

    /// <summary>The field still names a host who has left.</summary>
    [Fact]
    public void After_one_host_another_is_joined()
    {
        Press("LANPVP");
        Press("LANModel/ConnectHost");
        Assert.Contains(CommonViewManager.Instance._tipViewList, tip => tip.Text == "请先搜索主机");
        Search("Ann");
        Assert.Equal("Ann", Typed.text);
        Search("Bob", "Cat");
        Assert.Equal("Bob", Typed.text);
        Typed.text = "Cat";
        Search("Bob", "Cat");
        Assert.Equal("Cat", Typed.text);
    }
}
