using System.Net;
using System.Net.Sockets;

namespace Overdrift.Tools;

/// <summary>A port that the system has given, and gives to nobody else while its server is away.</summary>
public sealed class OwnPort : IDisposable
{
    readonly Socket kept = new(SocketType.Stream, ProtocolType.Tcp);

    public OwnPort() => kept.Bind(new IPEndPoint(IPAddress.Loopback, 0));

    public int Number => ((IPEndPoint)kept.LocalEndPoint!).Port;

    public void Dispose() => kept.Dispose();
}
