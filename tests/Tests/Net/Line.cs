/*
 * Stands between a player and the game server and passes bytes both ways, so that a test can cut,
 * silence or break the connection. Serve accepts players, Join connects each to the server, and
 * two Pass loops carry the bytes until either side ends. Cut closes the sockets in ends, which
 * makes the waiting loops throw and finish.
 */
using System.Net;
using System.Net.Sockets;

namespace Overdrift.Tests;

/// <summary>A player's line to the game server, which can be cut.</summary>
sealed class Line : IDisposable
{
    readonly TcpListener entry = new(IPAddress.Loopback, 0);
    readonly List<Socket> ends = [];
    readonly int server;

    public Line(int server)
    {
        this.server = server;
        entry.Start();
        _ = Serve();
    }

    /// <summary>
    /// The system picks the port, so it is known only after Start.
    /// </summary>
    public int Port => ((IPEndPoint)entry.LocalEndpoint).Port;

    public void Cut()
    {
        lock (ends)
        {
            IsCut = true;
            ends.ForEach(end => end.Dispose());
            ends.Clear();
        }
    }

    public bool IsCut { get; private set; }
    /// <summary>
    /// Lets new connections in again. Those that were cut stay closed, so the player has to connect
    /// anew.
    /// </summary>
    public void Mend() => IsCut = false;

    /// <summary>Nothing gets through, and nobody hears why. All of it comes later.</summary>
    public bool IsSilent { get; set; }

    /// <summary>Breaks when this is on its way to the player: the server has sent it, and it never arrives.</summary>
    public MsgCode? BreaksAt { get; set; }

    async Task Serve()
    {
        try
        {
            while (true)
            {
                var player = await entry.AcceptSocketAsync();
                if (IsCut) player.Dispose();
                else _ = Join(player);
            }
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException) { }
    }

    /// <summary>A server that is away takes nobody.</summary>
    async Task Join(Socket player)
    {
        var host = new Socket(SocketType.Stream, ProtocolType.Tcp);
        (player.NoDelay, host.NoDelay) = (true, true);
        // Noted before connecting, so that a cut meanwhile closes both. If connecting fails, the
        // two loops below end at their first receive and close what is left.
        lock (ends) ends.AddRange([player, host]);
        try { await host.ConnectAsync(IPAddress.Loopback, server); }
        catch (Exception e) when (e is SocketException or ObjectDisposedException) { player.Dispose(); }
        _ = Pass(player, host);
        _ = Pass(host, player);
    }

    async Task Pass(Socket from, Socket to)
    {
        byte[] part = new byte[8192];
        try
        {
            for (int count; (count = await from.ReceiveAsync(part)) > 0;)
            {
                while (IsSilent) await Task.Delay(1);
                // Cut disposes of the receiver, so the send below throws and this whole part is
                // lost. With BreaksAt null no code matches.
                if (codes(part.AsMemory(0, count)).Any(code => code == BreaksAt)) Cut();
                for (int sent = 0; sent < count;) sent += await to.SendAsync(part.AsMemory(sent, count - sent));
            }
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException) { }
        from.Dispose();
        to.Dispose();
    }

    /// <summary>Servers send whole frames.</summary>
    static IEnumerable<MsgCode> codes(ReadOnlyMemory<byte> frames)
    {
        const int head = 8;
        while (frames.Length >= head)
        {
            // The code is at byte 4 and the body's length at byte 6. A head with 232, 3, 4, 0
            // there is code 1000 with 4 bytes, so the next frame starts at 12. Min ends the walk
            // when a frame reaches beyond this part.
            yield return (MsgCode)BitConverter.ToUInt16(frames.Span[4..]);
            frames = frames[Math.Min(head + BitConverter.ToUInt16(frames.Span[6..]), frames.Length)..];
        }
    }

    public void Dispose()
    {
        entry.Dispose();
        Cut();
    }
}
