using System.Net;
using System.Net.Sockets;
using System.Text.Json;

namespace Overdrift.Game;

/// <summary>Short notes that anybody in the local network may send or hear. Those that cannot be read are passed over.</summary>
sealed class LanNotes : IDisposable
{
    const int Longest = 1400, MostAtOnce = 64;
    static readonly JsonSerializerOptions format = new() { RespectNullableAnnotations = true };

    readonly Socket socket = new(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp) { EnableBroadcast = true };
    readonly byte[] read = new byte[Longest];

    /// <param name="port">0 for whoever only asks.</param>
    public LanNotes(int port)
    {
        if (port != 0) socket.SetSocketOption(SocketOptionLevel.Socket, SocketOptionName.ReuseAddress, true);
        try { socket.Bind(new IPEndPoint(IPAddress.Any, port)); }
        catch (SocketException)
        {
            Dispose();
            throw;
        }
    }

    /// <summary>A network that is down hears nothing.</summary>
    public void Send<T>(T note, IPEndPoint to)
    {
        try { socket.SendTo(JsonSerializer.SerializeToUtf8Bytes(note, format), to); }
        catch (SocketException e) { Log.Info($"nobody can be asked over one network: {e.SocketErrorCode}"); }
    }

    /// <summary>What has come since the last call.</summary>
    public IEnumerable<(T Note, IPEndPoint From)> Take<T>() where T : class
    {
        for (int i = 0; i < MostAtOnce && socket.Poll(0, SelectMode.SelectRead); i++)
            if (next<T>() is { } note) yield return note;
    }

    (T, IPEndPoint)? next<T>() where T : class
    {
        EndPoint from = new IPEndPoint(IPAddress.Any, 0);
        try
        {
            int count = socket.ReceiveFrom(read, ref from);
            return JsonSerializer.Deserialize<T>(read.AsSpan(0, count), format) is { } note ? (note, (IPEndPoint)from) : null;
        }
        // Too long, no note at all, or the answer to one that never arrived.
        catch (Exception e) when (e is SocketException or JsonException) { return null; }
    }

    public void Dispose() => socket.Dispose();
}
