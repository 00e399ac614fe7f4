/*
 * Wraps a memory stream that is either written or read, as the constructor decides: without
 * arguments it collects the bytes of a message, with an array it reads that from the start. A call
 * for the missing side throws. Strings and counted bytes rest on a count and then writeBytesArr()
 * or take(). toBytes() must come before close(), which drops the stream.
 */
using System.Buffers.Binary;
using System.Text;

namespace Overdrift.Game;

/// <summary>Bytes of one frame. Numbers are little-endian, floats big-endian.</summary>
public sealed partial class ByteBuffer
{
    MemoryStream? stream;
    BinaryWriter? writer;
    BinaryReader? reader;

    public ByteBuffer()
    {
        stream = new();
        writer = new(stream);
    }

    public ByteBuffer(byte[] bytes)
    {
        stream = new(bytes);
        reader = new(stream);
    }

    BinaryWriter Writer => writer ?? throw new InvalidOperationException("this buffer is for reading");
    BinaryReader Reader => reader ?? throw new InvalidOperationException("this buffer is for writing");

    public void writeByte(byte value) => Writer.Write(value);
    public void writeInt(int value) => Writer.Write(value);
    public void writeUInt(uint value) => Writer.Write(value);
    public void writeUShort(ushort value) => Writer.Write(value);
    public void writeLong(long value) => Writer.Write(value);
    public void writeUlong(ulong value) => Writer.Write(value);

    public void writeFloat(float value)
    {
        Span<byte> bytes = stackalloc byte[sizeof(float)];
        // BinaryWriter alone would put the lowest byte first; 1f goes out as 3F 80 00 00.
        BinaryPrimitives.WriteSingleBigEndian(bytes, value);
        Writer.Write(bytes);
    }

    public void writeDouble(double value)
    {
        Span<byte> bytes = stackalloc byte[sizeof(double)];
        BinaryPrimitives.WriteDoubleBigEndian(bytes, value);
        Writer.Write(bytes);
    }

    public void writeString(string text) => writeBytes(Encoding.UTF8.GetBytes(text));

    /// <summary>A count of 16 bits, then the bytes.</summary>
    public void writeBytes(byte[] bytes)
    {
        // A longer array would not fit the count: the cast below would turn 65537 into 1.
        if (bytes.Length > ushort.MaxValue) throw new ArgumentException($"{bytes.Length} bytes are too many for one message");
        writeUShort((ushort)bytes.Length);
        writeBytesArr(bytes);
    }

    public void writeBytesArr(byte[] bytes) => Writer.Write(bytes);

    public byte readByte() => Reader.ReadByte();
    public int readInt() => Reader.ReadInt32();
    /// <summary>
    /// Unsigned in spite of the name: FF FF reads as 65535.
    /// </summary>
    public ushort readShort() => Reader.ReadUInt16();
    public long readLong() => Reader.ReadInt64();
    public float readFloat() => BinaryPrimitives.ReadSingleBigEndian(take(sizeof(float)));
    public double readDouble() => BinaryPrimitives.ReadDoubleBigEndian(take(sizeof(double)));
    /// <summary>
    /// Reverses writeString, whose count has 16 bits; readBytes expects 32 and cannot read it.
    /// </summary>
    public string readString() => Encoding.UTF8.GetString(take(readShort()));

    /// <summary>A count of 32 bits, then the bytes.</summary>
    public byte[] readBytes() => take(readInt());

    byte[] take(int count)
    {
        // ReadBytes returns a shorter array at the end of the stream instead of failing, and a
        // count from readInt may be negative; both stop here.
        if (count < 0 || count > stream!.Length - stream.Position) throw new EndOfStreamException($"{count} bytes are not there");
        return Reader.ReadBytes(count);
    }

    /// <summary>All of it, whatever was read.</summary>
    public byte[] toBytes()
    {
        flush();
        return stream!.ToArray();
    }

    public void flush() => writer?.Flush();

    public void close()
    {
        // Disposing either one closes the stream too. A second call finds null and does nothing.
        writer?.Dispose();
        reader?.Dispose();
        (writer, reader, stream) = (null, null, null);
    }
}
