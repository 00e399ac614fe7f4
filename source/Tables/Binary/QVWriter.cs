/*
 * Writes the big-endian format that QVReader reads, straight to a stream. Create opens the stream
 * and init writes version and description; the caller must write the record count as an int next,
 * since the reader expects it there, then the fields of each record. Nothing marks where a field
 * or record ends, so the order of calls is the format. The writer owns its stream, and close
 * disposes it.
 */
using System.Buffers.Binary;
using System.Numerics;
using System.Text;

namespace Overdrift.Tables;

public interface IWriter
{
    void write(byte value);
    void write(short value);
    void write(int value);
    void write(uint value);
    void write(long value);
    void write(ulong value);
    void write(float value);
    void write(string value);
    void write(Vector3 value);
    void write(Vector2 value);
    void close();
}

/// <summary>Writes track data. The header is written at once; the caller goes on with the record count and the records.</summary>
public sealed class QVWriter : IWriter
{
    const int DefaultVersion = 100;
    const string DefaultDescription = "QVWriter";

    /// <summary>
    /// Null before init and after close; the write methods then do nothing, and writeBuffer returns
    /// false.
    /// </summary>
    Stream? m_stream;

    public static QVWriter? Create(string path) => Create(path, DefaultVersion, DefaultDescription);

    public static QVWriter? Create(string path, int ver, string? des)
    {
        var writer = new QVWriter();
        // A stream that is null or cannot be written to makes init fail, and the caller gets null.
        if (writer.init(DataFiles.Write(path), ver, des ?? DefaultDescription)) return writer;
        writer.close();
        return null;
    }

    public bool init(Stream? stream, int ver, string des)
    {
        if (stream is not { CanWrite: true }) return false;
        m_stream = stream;
        write(ver);
        write(des);
        return true;
    }

    /// <summary>Writes the bytes last to first: a number of this machine's order lands in the file's.</summary>
    public bool writeBuffer(byte[] bytes, int size)
    {
        if (m_stream == null) return false;
        // On a little-endian machine the int 100 is held as 64 00 00 00 and goes out as 00 00 00
        // 64.
        for (var i = size - 1; i >= 0; i--) m_stream.WriteByte(bytes[i]);
        return true;
    }

    public void write(byte value) => m_stream?.WriteByte(value);

    public void write(short value)
    {
        Span<byte> field = stackalloc byte[2];
        BinaryPrimitives.WriteInt16BigEndian(field, value);
        m_stream?.Write(field);
    }

    public void write(int value)
    {
        Span<byte> field = stackalloc byte[4];
        BinaryPrimitives.WriteInt32BigEndian(field, value);
        m_stream?.Write(field);
    }

    public void write(long value)
    {
        Span<byte> field = stackalloc byte[8];
        BinaryPrimitives.WriteInt64BigEndian(field, value);
        m_stream?.Write(field);
    }

    /// <summary>
    /// The cast keeps the bit pattern: 4294967295 goes out as FF FF FF FF, and readUint casts it
    /// back.
    /// </summary>
    public void write(uint value) => write((int)value);
    public void write(ulong value) => write((long)value);
    /// <summary>
    /// The float's bits are sent as an int, so 1 becomes 3F 80 00 00.
    /// </summary>
    public void write(float value) => write(BitConverter.SingleToInt32Bits(value));

    public void write(string value)
    {
        var bytes = Encoding.UTF8.GetBytes(value);
        // The prefix counts UTF-8 bytes, not characters: two Chinese characters of three bytes
        // each give 6.
        write((short)bytes.Length);
        m_stream?.Write(bytes);
    }

    public void write(Vector3 value)
    {
        write(value.X);
        write(value.Y);
        write(value.Z);
    }

    public void write(Vector2 value)
    {
        write(value.X);
        write(value.Y);
    }

    /// <summary>
    /// Clearing the field makes a second close harmless.
    /// </summary>
    public void close()
    {
        m_stream?.Dispose();
        m_stream = null;
    }
}
