using System.Net.Sockets;
using Overdrift.GameServer;

namespace Overdrift.Tests;

/// <summary>A player on the game server whose every message the test chooses.</summary>
sealed class WireGuest : IDisposable
{
    readonly TcpClient line;
    readonly uint uid;

    public WireGuest(Server server, string name)
    {
        (uid, _, string key) = server.Register(name, "a key that only " + name + " has")!.Value;
        line = new("127.0.0.1", server.Port);
        Send(new PlayerLoginRequest { _msg = { uid = uid, key = Body.Bytes(key) } });
    }

    public void Send(ProtocolMessage message) => line.GetStream().Write(message.encode().toBytes());

    public void Drive(float time, float left, bool isHome = false)
        => Send(new RaceSynRequest { _msg = new() { syncInfo = new() { uid = uid, timestamp = time, speed = 50, remainDis = left, isFinish = isHome } } });

    public (MsgCode Code, byte[] Body) Next() => line.GetStream().ReadFrame();

    /// <summary>The next message of its kind; the others are passed over.</summary>
    public T Hear<T>(MsgCode code)
    {
        while (true)
            if (Next() is var (next, body) && next == code) return Body.Read<T>(body);
    }

    /// <summary>How many messages come up to this one.</summary>
    public int CountUntil(MsgCode code)
    {
        for (int count = 1; ; count++)
            if (Next().Code == code) return count;
    }

    public void Dispose() => line.Dispose();
}
