using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;
using System.Threading.Channels;

namespace Overdrift.Game;

/// <summary>A line between two games of the local network, on threads of its own. It carries whole calls, each behind its length.</summary>
sealed class LanLink
{
    /// <summary>What waits is kept in memory, for whoever may call. A race's longest news, of all its cars, has half as many bytes.</summary>
    const int MostWaiting = 1024, LongestCall = 1 << 12;
    /// <summary>Both ends give signs of life, also while their games load; who gives none has vanished.</summary>
    static readonly TimeSpan beat = TimeSpan.FromSeconds(5), silence = TimeSpan.FromSeconds(30);
    static readonly TimeSpan patience = TimeSpan.FromSeconds(10), farewell = TimeSpan.FromMilliseconds(200);

    readonly Channel<byte[]> arrived = Channel.CreateBounded<byte[]>(MostWaiting), leaving = Channel.CreateBounded<byte[]>(MostWaiting);

    /// <summary>Calls a host.</summary>
    public LanLink(IPEndPoint host) : this(new Socket(host.AddressFamily, SocketType.Stream, ProtocolType.Tcp), host) { }

    /// <summary>Somebody has called.</summary>
    public LanLink(Socket caller) : this(caller, null) { }

    LanLink(Socket socket, IPEndPoint? host) => _ = Task.Run(() => run(socket, host));

    /// <summary>The line is gone, and all that came over it was taken.</summary>
    public bool IsOver => arrived.Reader.Completion.IsCompleted;
    public int Waiting => arrived.Reader.Count;
    public bool Take(out byte[] call) => arrived.Reader.TryRead(out call!);

    /// <summary>Whoever does not take their calls is not waited for.</summary>
    public void Send(byte[] call)
    {
        if (!leaving.Writer.TryWrite(call)) Close();
    }

    /// <summary>What was sent still gets a moment to arrive.</summary>
    public void Close() => leaving.Writer.TryComplete();

    async Task run(Socket socket, IPEndPoint? host)
    {
        using var end = new CancellationTokenSource();
        try
        {
            using (socket)
            {
                socket.NoDelay = true;
                if (host != null) await connect(socket, host);
                using var beats = new Timer(_ => leaving.Writer.TryWrite([]), null, beat, beat);
                Task reading = read(socket, end.Token), writing = write(socket, end.Token);
                if (await Task.WhenAny(reading, writing) == writing) await Task.WhenAny(reading, Task.Delay(farewell));
                end.Cancel();
            }
        }
        catch (Exception e) when (e is SocketException or OperationCanceledException) { Log.Info($"no way to the host: {e.Message}"); }
        leaving.Writer.TryComplete();
        arrived.Writer.TryComplete();
    }

    static async Task connect(Socket socket, IPEndPoint host)
    {
        using var limit = new CancellationTokenSource(patience);
        await socket.ConnectAsync(host, limit.Token);
    }

    /// <summary>Until the other end closes, falls silent or talks nonsense.</summary>
    async Task read(Socket socket, CancellationToken end)
    {
        var head = new byte[sizeof(int)];
        while (await fill(socket, head, end))
        {
            int length = BinaryPrimitives.ReadInt32LittleEndian(head);
            if (length is < 0 or > LongestCall) return;
            var call = new byte[length];
            if (!await fill(socket, call, end)) return;
            if (length > 0) await arrived.Writer.WriteAsync(call, end);
        }
    }

    static async Task<bool> fill(Socket socket, byte[] part, CancellationToken end)
    {
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(end);
        limit.CancelAfter(silence);
        for (int filled = 0, count; filled < part.Length; filled += count)
            if ((count = await socket.ReceiveAsync(part.AsMemory(filled), limit.Token)) == 0) return false;
        return true;
    }

    async Task write(Socket socket, CancellationToken end)
    {
        await foreach (byte[] call in leaving.Reader.ReadAllAsync(end))
        {
            var bytes = new byte[sizeof(int) + call.Length];
            BinaryPrimitives.WriteInt32LittleEndian(bytes, call.Length);
            call.CopyTo(bytes, sizeof(int));
            for (int sent = 0; sent < bytes.Length;) sent += await socket.SendAsync(bytes.AsMemory(sent), end);
        }
        socket.Shutdown(SocketShutdown.Send);
    }
}
