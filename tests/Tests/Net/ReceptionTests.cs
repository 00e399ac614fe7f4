/*
 * Checks the HTTP side of the game server against crowds, unfinished requests, and oversized or
 * foreign forms, and checks the addresses it gives out. Each test starts a Reception on the shared
 * server or on one of its own. Knock opens raw connections that may stop in the middle of a
 * request, Rest waits for such a line to end, and the HttpClient asks for Channels to show that
 * others are still served.
 */
using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;
using System.Text;
using Overdrift.GameServer;

namespace Overdrift.Tests;

/// <summary>The game server's web side keeps its door open, whoever stands there.</summary>
public sealed class ReceptionTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("overdrift-").FullName;
    readonly OwnPort port = new();
    readonly HttpClient web = new() { Timeout = Patience.Limit };
    readonly Server server;

    /// <summary>
    /// The field initializers have run by now, so the port's number can go into the settings.
    /// </summary>
    public ReceptionTests() => server = new(_ => { }, folder, new() { Port = 0, WebPort = port.Number });

    public void Dispose()
    {
        web.Dispose();
        server.Dispose();
        port.Dispose();
        Directory.Delete(folder, true);
    }

    string Channels => $"http://127.0.0.1:{port.Number}/{Reception.ChannelScript}";

    /// <summary>
    /// Sends the text as it is, apart from CRLF line ends. Without an empty line at its end the
    /// head stays unfinished, which some tests need.
    /// </summary>
    TcpClient Knock(string head)
    {
        var line = new TcpClient("127.0.0.1", port.Number) { ReceiveTimeout = (int)Patience.Limit.TotalMilliseconds };
        line.GetStream().Write(Encoding.ASCII.GetBytes(head.ReplaceLineEndings("\r\n")));
        return line;
    }

    /// <summary>Their games try again and again while the server is away.</summary>
    [Fact]
    public async Task It_opens_while_players_knock()
    {
        using var end = new CancellationTokenSource();
        var players = Enumerable.Range(0, 8).Select(_ => Task.Run(() =>
        {
            while (!end.IsCancellationRequested)
                try { using var line = Knock("GET / HTTP/1.1\nHost: 127.0.0.1\n\n"); }
                catch (SocketException) { }
                catch (IOException) { }
        })).ToArray();
        // Ten times the web side opens and closes on the same port while 8 tasks keep connecting.
        // In between they find nobody, hence the swallowed exceptions.
        for (int i = 0; i < 10; i++)
        {
            using var reception = new Reception(server);
            Assert.Equal("{}", await web.GetStringAsync(Channels));
        }
        end.Cancel();
        await Task.WhenAll(players);
    }

    [Fact]
    public async Task Forms_that_never_end_hold_up_nobody()
    {
        using var reception = new Reception(server, Timeout.InfiniteTimeSpan);
        // Even ones stop inside the head; odd ones promise 1000 bytes and send 4. No time limit is
        // set, so waiting alone frees no place.
        var forms = Enumerable.Range(0, 100).Select(i => Knock($"POST /{Reception.Script} HTTP/1.1\nHost: 127.0.0.1\n" + (i % 2 == 0 ? "" : "Content-Length: 1000\n\nwin_"))).ToList();
        Assert.Equal("{}", await web.GetStringAsync(Channels));
        // Whoever was let in first had to go.
        Assert.Equal(0, await await Task.WhenAny(forms.Select(Rest)));
        forms.ForEach(static form => form.Dispose());
    }

    [Fact]
    public async Task Whoever_dawdles_loses_the_line()
    {
        using var reception = new Reception(server, TimeSpan.FromSeconds(0.2));
        // These stop before the request line, within it, and within the body.
        foreach (string start in new[] { "", "GET / HT", $"POST /{Reception.Script} HTTP/1.1\nHost: 127.0.0.1\nContent-Length: 1000\n\nwin_" })
        {
            using var line = Knock(start);
            Assert.Equal(0, await Rest(line));
        }
    }

    /// <summary>What still comes before the line ends.</summary>
    static async Task<int> Rest(TcpClient line)
    {
        // Zero means that the server closed the line, and a reset counts as the same, while other
        // errors reach the test. A byte of an answer would give 1.
        try { return await line.GetStream().ReadAsync(new byte[1]); }
        catch (IOException e) when (e.InnerException is SocketException { SocketErrorCode: SocketError.ConnectionReset }) { return 0; }
    }

    [Theory]
    [InlineData("127.0.0.1", 100, HttpStatusCode.OK)]
    [InlineData("127.0.0.1", 2_000_000, HttpStatusCode.RequestEntityTooLarge)]
    [InlineData("a-page-elsewhere.example", 100, HttpStatusCode.BadRequest)]
    public async Task Forms_have_an_end_and_come_from_this_machine(string host, int length, HttpStatusCode status)
    {
        using var reception = new Reception(server);
        // ExpectContinue sends the head alone first, so a refusal can come back before the
        // 2,000,000 characters are on their way.
        using var form = new HttpRequestMessage(HttpMethod.Post, reception.Address + Reception.Script) { Content = new StringContent("win_param={\"a\":\"" + new string('x', length) + "\"}") };
        (form.Headers.Host, form.Headers.ExpectContinue) = (host, true);
        Assert.Equal(status, (await web.SendAsync(form)).StatusCode);
    }

    /// <summary>By the address that the server prints, and by the one that its version answer names.</summary>
    [Theory]
    [InlineData("127.0.0.1"), InlineData("::1")]
    public async Task Players_reach_the_address_that_they_are_given(string listen)
    {
        if (!NetworkInterface.GetAllNetworkInterfaces().Any(own => own.GetIPProperties().UnicastAddresses.Any(place => $"{place.Address}" == listen))) return;   // a machine without IPv6
        // The ports are left to the system, so the test has to take them from the reception and
        // from its version answer.
        using var host = new Server(_ => { }, folder, new() { Listen = listen, Port = 0, WebPort = 0 });
        using var reception = new Reception(host);
        using var answer = await web.PostAsync(reception.Address + Reception.Script, new FormUrlEncodedContent([new("win_param", """{"method":"GameTools.GetVersion"}""")]));
        var version = System.Text.Json.JsonDocument.Parse(await answer.Content.ReadAsStringAsync()).RootElement;
        // A name with several addresses would leave open which one a player gets.
        var address = Assert.Single(await Dns.GetHostAddressesAsync(version.GetProperty("ip").GetString()!));
        using var line = new TcpClient(address.AddressFamily);
        // The connection is the check: it throws when nobody listens there.
        await line.ConnectAsync(address, version.GetProperty("port").GetInt32());
    }
}
