using System.Net;
using System.Net.Sockets;

namespace Overdrift.Tests;

/// <summary>A player's line to the game server, which can be cut.</summary>
sealed class Line : IDisposable
{
    readonly TcpListener entry = new(IPAddress.Loopback, 0);
    readonly List<Socket> ends = [];
    readonly int server;
    bool isCut;

    public Line(int server)
    {
        this.server = server;
        entry.Start();
        _ = Serve();
    }

    public int Port => ((IPEndPoint)entry.LocalEndpoint).Port;

    public void Cut()
    {
        lock (ends)
        {
            isCut = true;
            ends.ForEach(end => end.Dispose());
            ends.Clear();
        }
    }

    public void Mend() => isCut = false;

    async Task Serve()
    {
        try
        {
            while (true)
            {
                var (player, host) = (await entry.AcceptSocketAsync(), new Socket(SocketType.Stream, ProtocolType.Tcp));
                (player.NoDelay, host.NoDelay) = (true, true);
                if (isCut) player.Dispose();
                else
                {
                    await host.ConnectAsync(IPAddress.Loopback, server);
                    lock (ends) ends.AddRange([player, host]);
                    _ = Pass(player, host);
                    _ = Pass(host, player);
                }
            }
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException) { }
    }

    static async Task Pass(Socket from, Socket to)
    {
        byte[] part = new byte[8192];
        try
        {
            for (int count; (count = await from.ReceiveAsync(part)) > 0;)
                for (int sent = 0; sent < count;) sent += await to.SendAsync(part.AsMemory(sent, count - sent));
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException) { }
        from.Dispose();
        to.Dispose();
    }

    public void Dispose()
    {
        entry.Dispose();
        Cut();
    }
}
