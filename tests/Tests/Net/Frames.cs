using System.Net.Sockets;

namespace Overdrift.Tests;

/// <summary>What the game and its server say to each other, as it goes over the line.</summary>
static class Frames
{
    public static byte[] Frame(ushort code, byte[] body)
    {
        var buffer = new ByteBuffer();
        buffer.writeInt(0);
        buffer.writeUShort(code);
        buffer.writeBytes(body);
        return buffer.toBytes();
    }

    /// <summary>The next one that arrives.</summary>
    public static (MsgCode Code, byte[] Body) ReadFrame(this NetworkStream line)
    {
        line.ReadTimeout = (int)Patience.Limit.TotalMilliseconds;
        var head = new byte[8];
        line.ReadExactly(head);
        var body = new byte[BitConverter.ToUInt16(head, 6)];
        line.ReadExactly(body);
        return ((MsgCode)BitConverter.ToUInt16(head, 4), body);
    }
}
