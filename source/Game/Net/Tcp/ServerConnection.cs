/*
 * Carries frames between the server's socket and two bounded queues, so the game's thread need not
 * wait for the network. The constructor starts run, which goes through connect to talk, where read
 * and write work side by side until one ends; the Loss passes back up to run and becomes the
 * closing notice. NetTcpClient takes results in dispatch and hands frames to sendPacket. Drop
 * cancels stop, which the waits share; their exceptions then get past the isFault filters and end
 * quietly in run.
 */
using System.Net;
using System.Net.Sockets;
using System.Threading.Channels;

namespace Overdrift.Game;

/// <summary>
/// One connection, from the look-up of the server's name to its end, on threads of its own. What arrives waits in a
/// queue that ends with one notice of the loss; whoever drops the connection hears no more of it.
/// </summary>
sealed class ServerConnection
{
    /// <summary>Frames on their way in or out. A server that sends more waits; one that takes no more has lost us.</summary>
    const int MostWaiting = 1024;
    const int ReadSize = 512;
    /// <summary>
    /// For each address in turn: three that stay silent take up to 30 seconds.
    /// </summary>
    static readonly TimeSpan patience = TimeSpan.FromSeconds(10);
    /// <summary>A server that is there answers each sign of life; one that fell silent may be gone without a word.</summary>
    static readonly TimeSpan silence = TimeSpan.FromMinutes(1);

    readonly Channel<NetReceiveResult> arrived = Channel.CreateBounded<NetReceiveResult>(MostWaiting);
    readonly Channel<byte[]> leaving = Channel.CreateBounded<byte[]>(MostWaiting);
    readonly CancellationTokenSource stop = new();
    /// <summary>
    /// Written by the connection's task and by Drop, read by the game's thread, hence volatile.
    /// </summary>
    volatile bool isUp;

    public ServerConnection(string host, int port) => _ = Task.Run(() => run(host, port));

    public bool IsUp => isUp;
    public int Waiting => arrived.Reader.Count;
    public bool Take(out NetReceiveResult result) => arrived.Reader.TryRead(out result);

    public void sendPacket(byte[] frame)
    {
        // TryWrite fails at once on a full queue. Completing it lets write send what is queued,
        // then end with StartWrite.
        if (!leaving.Writer.TryWrite(frame)) leaving.Writer.TryComplete();
    }

    public void Drop()
    {
        isUp = false;
        stop.Cancel();
    }

    async Task run(string host, int port)
    {
        Loss loss;
        try { loss = await connect(host, port); }
        catch (Exception) when (stop.IsCancellationRequested) { return; }
        if (loss.Step == Step.LookUp) Log.Warning($"Failed to Open : {loss.Text}");
        // Cleared before the notice, so whoever takes the notice already finds IsUp false. A
        // refused connection reads "DisconnectError : ConnectionRefused,ErrorStep:4".
        isUp = false;
        if (!stop.IsCancellationRequested)
            await announce(MsgCode.MSGCODE_CLIENT_NET_ERROR_RESP, $"DisconnectError : {loss.Text},ErrorStep:{(int)loss.Step}");
    }

    async Task<Loss> connect(string host, int port)
    {
        IPAddress[] addresses;
        try { addresses = host == "" ? throw new SocketException((int)SocketError.HostNotFound) : await Dns.GetHostAddressesAsync(host, stop.Token); }
        catch (Exception e) when (isFault(e)) { return new(Step.LookUp, e); }
        Log.Info("1.GetHostAddressesCallback");
        Log.Info("3.isConnected:False");

        // Stands only if the look-up gave no address; otherwise the last address that failed is
        // reported.
        var loss = new Loss(Step.Connect, new SocketException((int)SocketError.HostNotFound));
        foreach (var address in addresses)
        {
            using var socket = new Socket(address.AddressFamily, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
            try
            {
                using var limit = CancellationTokenSource.CreateLinkedTokenSource(stop.Token);
                limit.CancelAfter(patience);
                await socket.ConnectAsync(address, port, limit.Token);
            }
            catch (Exception e) when (isFault(e)) { loss = new(Step.Connect, e); }
            Log.Info("ConnectCallback");
            Log.Info($"4.isConnected:{socket.Connected}");
            // The await keeps the socket open: without it, using would dispose of it while talk
            // still runs.
            if (socket.Connected) return await talk(socket);
        }
        return loss;
    }

    async Task<Loss> talk(Socket socket)
    {
        isUp = true;
        Log.Info("5.================================isConnected");
        // Queued before read starts, so the news of success precedes every frame.
        await announce(MsgCode.MSGCODE_CLIENT_NET_SUCCESS_RESP, "");
        var loss = await await Task.WhenAny(read(socket), write(socket));
        // If read ended first, write may be waiting for a frame and would not notice the closed
        // socket; completing the queue ends it.
        leaving.Writer.TryComplete();
        return loss;
    }

    async Task<Loss> read(Socket socket)
    {
        var (part, frames) = (new byte[ReadSize], new FrameCutter());
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(stop.Token);
        try
        {
            while (true)
            {
                // Starts the minute afresh for each receive. Running out counts as a Read loss,
                // "no answer in time".
                limit.CancelAfter(silence);
                int count = await socket.ReceiveAsync(part, limit.Token);
                if (count == 0)
                {
                    Log.Info("=======================Net read = 0");
                    return new(Step.ServerClosed, null);
                }
                // Waiting for room in a full queue is not the server's silence, and a limit once
                // cancelled could not be used again.
                limit.CancelAfter(Timeout.InfiniteTimeSpan);
                frames.Add(part.AsSpan(0, count));
                // One receive may hold several frames or only a piece of one, so all complete ones
                // are taken before the next.
                while (frames.Take(out ushort code, out byte[] body))
                    if (Tcp.isAccepted((MsgCode)code)) await arrived.Writer.WriteAsync(new(code, body, ""), stop.Token);
            }
        }
        catch (Exception e) when (isFault(e)) { return new(Step.Read, e); }
    }

    async Task<Loss> write(Socket socket)
    {
        try
        {
            // A send may take only part: of 600 bytes the first may take 400, the next starts at
            // 400.
            await foreach (byte[] frame in leaving.Reader.ReadAllAsync(stop.Token))
                for (int sent = 0; sent < frame.Length;) sent += await socket.SendAsync(frame.AsMemory(sent), stop.Token);
            return new(Step.StartWrite, new SocketException((int)SocketError.NoBufferSpaceAvailable));
        }
        catch (Exception e) when (isFault(e)) { return new(Step.Write, e); }
    }

    async Task announce(MsgCode code, string text)
    {
        try { await arrived.Writer.WriteAsync(new(code, text), stop.Token); }
        catch (OperationCanceledException) { }
    }

    /// <summary>Being dropped is none.</summary>
    bool isFault(Exception e) => !stop.IsCancellationRequested && e is SocketException or OperationCanceledException or ObjectDisposedException or ArgumentException;

    /// <summary>Where a connection can break.</summary>
    enum Step { LookUp = 1, StartWrite = 2, Write = 3, Connect = 4, Read = 5, ServerClosed = 7 }

    /// <summary>Its text names no address.</summary>
    sealed record Loss(Step Step, Exception? Fault)
    {
        public string Text => Fault switch { null => "", SocketException e => e.SocketErrorCode.ToString(), _ => "no answer in time" };
    }
}
