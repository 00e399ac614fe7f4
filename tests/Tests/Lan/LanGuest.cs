using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Overdrift.Tests;

/// <summary>A player of the local network whose every byte the test chooses.</summary>
sealed class LanGuest : IDisposable
{
    readonly TcpClient line = new();
    readonly FrameCutter heard = new();
    public uint Uid { get; }

    public LanGuest(int port, uint uid, string name)
    {
        Uid = uid;
        line.Connect(IPAddress.Loopback, port);
        Say(Encoding.ASCII.GetBytes("Overdrift race 1"));
        // A byte in each call: frames may be cut anywhere.
        foreach (byte part in new PlayerConnectRequest { _msg = { uid = uid, uname = name } }.encode().toBytes()) Say([part]);
    }

    public void Say(byte[] call) => line.GetStream().Write([.. BitConverter.GetBytes(call.Length), .. call]);

    public void Drive(float time, float left, bool isHome = false, uint? uid = null, int waypoints = 0)
    {
        var car = new RaceDriveInfo { uid = uid ?? Uid, timestamp = time, speed = 50, remainDis = left, isFinish = isHome };
        for (int i = 0; i < waypoints; i++) car.wayPoint.Add(new() { uniqueId = 1 });
        Say(new RaceSynRequest { _msg = new() { syncInfo = car } }.encode().toBytes());
    }

    /// <summary>The next message of its kind; the others are passed over.</summary>
    public T Hear<T>(MsgCode code)
    {
        while (true)
        {
            while (heard.Take(out ushort next, out byte[] body))
                if (next == (ushort)code) return Body.Read<T>(body);
            Patience.Until(() => line.Available >= sizeof(int));
            var length = new byte[sizeof(int)];
            line.GetStream().ReadExactly(length);
            var call = new byte[BitConverter.ToInt32(length)];
            Patience.Until(() => line.Available >= call.Length);
            line.GetStream().ReadExactly(call);
            // The greeting is no frame.
            if (call is [0, ..]) heard.Add(call);
        }
    }

    /// <summary>The host wants nothing more of this one.</summary>
    public bool IsOut
    {
        get
        {
            try
            {
                while (line.Available > 0) line.GetStream().ReadExactly(new byte[line.Available]);
                return line.Client.Poll(0, SelectMode.SelectRead) && line.Available == 0;
            }
            catch (Exception e) when (e is SocketException or IOException) { return true; }
        }
    }

    public void Dispose() => line.Dispose();
}
