/*
 * Works the lobby's panel for races without a server against a UDP socket that plays the hosts.
 * The constructor writes the socket's port to lan.json and turns the tools on before it enters the
 * lobby again. Search presses the refresh button, answers the request with one HostRecord for each
 * name, and waits until the game shows the outcome.
 */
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

    void Search(params string[] names) => Search(1, names);

    /// <summary>
    /// With more than one player a host counts as joined already, so the tip is awaited. Otherwise
    /// the list must hold the names in the order sent.
    /// </summary>
    void Search(int players, params string[] names)
    {
        Press("LANModel/RefreshHost");
        Patience.Until(() => host.Available > 0);
        IPEndPoint? from = null;
        host.Receive(ref from);
        foreach (string name in names) host.Send(JsonSerializer.SerializeToUtf8Bytes(new HostRecord { Type = "battle", Id = Guid.NewGuid(), GameName = name, ConnectedPlayers = players, PlayerLimit = 4, Port = 1 }), from);
        Patience.Until(() => players > 1 ? Says("找到的主机已有人加入，请主机重新创建") : names.SequenceEqual(HostPRC.Instance._hostMap.Keys));
    }

    static bool Says(string text) => CommonViewManager.Instance._tipViewList.Exists(tip => tip.Text == text);

    [Fact]
    public void Whoever_comes_late_reads_why_no_host_is_listed()
    {
        Press("LANPVP");
        Search(2, "Ann");
    }

    /// <summary>The field still names a host who has left.</summary>
    [Fact]
    public void After_one_host_another_is_joined()
    {
        Press("LANPVP");
        Press("LANModel/ConnectHost");
        Assert.True(Says("请先搜索主机"));
        Search("Ann");
        Assert.Equal("Ann", Typed.text);
        // Ann no longer answers, so the first name takes the field; Cat, typed by hand and still
        // answering, stays.
        Search("Bob", "Cat");
        Assert.Equal("Bob", Typed.text);
        Typed.text = "Cat";
        Search("Bob", "Cat");
        Assert.Equal("Cat", Typed.text);
    }
}
