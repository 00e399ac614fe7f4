using System.Net.Sockets;
using System.Threading.Channels;

namespace Overdrift.GameServer;

/// <summary>Whoever has connected. Who talks nonsense, or does not listen, is shown the door.</summary>
sealed class Guest : IDisposable
{
    const int Head = 8, MostWaiting = 4096;
    /// <summary>The game says something every ten seconds.</summary>
    static readonly TimeSpan patience = TimeSpan.FromMinutes(1);

    /// <summary>Frames that a guest may send in a second; a racing game sends far fewer. Seconds of them may come at once.</summary>
    const double MostASecond = 200, AtOnce = 2;
    static readonly TimeSpan pause = TimeSpan.FromMilliseconds(20);

    readonly Socket socket;
    readonly Channel<byte[]> leaving = Channel.CreateBounded<byte[]>(MostWaiting);
    readonly CancellationTokenSource end = new();

    public Guest(Socket socket)
    {
        (this.socket, socket.NoDelay) = (socket, true);
        _ = Write();
    }

    /// <summary>Nobody until the login.</summary>
    public Account? Account { get; set; }
    public Room? Room { get; set; }

    public void Send(Code code, Fields? body = null)
    {
        byte[] bytes = body?.ToBytes() ?? [];
        if (bytes.Length > ushort.MaxValue) throw new InvalidDataException("has more to say than fits");
        byte[] frame = [0, 0, 0, 0, (byte)code, (byte)((int)code >> 8), (byte)bytes.Length, (byte)(bytes.Length >> 8), .. bytes];
        if (!leaving.Writer.TryWrite(frame)) end.Cancel();
    }

    async Task Write()
    {
        try
        {
            await foreach (byte[] frame in leaving.Reader.ReadAllAsync(end.Token)) await socket.SendAsync(frame, end.Token);
        }
        catch (Exception e) when (e is SocketException or OperationCanceledException or ObjectDisposedException) { end.Cancel(); }
    }

    double due;

    /// <summary>Whoever says too much waits: the others in the room would have to hear all of it.</summary>
    public async Task CalmDown(Func<double> now)
    {
        due = Math.Max(due, now()) + 1 / MostASecond;
        while (due - now() > AtOnce) await Task.Delay(pause, end.Token);
    }

    /// <summary>The next frame; throws when there is none.</summary>
    public async Task<(Code Code, byte[] Body)> Read()
    {
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(end.Token);
        limit.CancelAfter(patience);
        byte[] head = await Read(Head, limit.Token);
        if (BitConverter.ToInt32(head) != 0) throw new InvalidDataException("this is no frame");
        return ((Code)BitConverter.ToUInt16(head, 4), await Read(BitConverter.ToUInt16(head, 6), limit.Token));
    }

    async Task<byte[]> Read(int count, CancellationToken limit)
    {
        var bytes = new byte[count];
        for (int filled = 0, part; filled < count; filled += part)
            if ((part = await socket.ReceiveAsync(bytes.AsMemory(filled), limit)) == 0) throw new EndOfStreamException("has left");
        return bytes;
    }

    public void Dispose()
    {
        end.Cancel();
        socket.Dispose();
    }
}
