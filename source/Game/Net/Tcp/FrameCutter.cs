using System.Buffers.Binary;

namespace Overdrift.Game;

/// <summary>Makes frames of a stream again, whatever pieces it arrives in.</summary>
public sealed class FrameCutter
{
    public const int Head = 8;
    const int CodeAt = 4, LengthAt = 6;

    byte[] unread = new byte[1024];
    int count;

    public int Unread => count;

    public void Add(ReadOnlySpan<byte> bytes)
    {
        if (count + bytes.Length > unread.Length) Array.Resize(ref unread, Math.Max(count + bytes.Length, unread.Length * 2));
        bytes.CopyTo(unread.AsSpan(count));
        count += bytes.Length;
    }

    /// <summary>The next whole frame. Once it is false, what is left is the start of one.</summary>
    public bool Take(out ushort code, out byte[] body)
    {
        (code, body) = (0, []);
        if (count < Head) return false;
        code = BinaryPrimitives.ReadUInt16LittleEndian(unread.AsSpan(CodeAt));
        int end = Head + BinaryPrimitives.ReadUInt16LittleEndian(unread.AsSpan(LengthAt));
        if (count < end) return false;
        body = unread[Head..end];
        unread.AsSpan(end, count - end).CopyTo(unread);
        count -= end;
        return true;
    }
}
