/*
 * Decodes big-endian track files from a copy held in memory. Create fetches the bytes and init
 * reads the header in its fixed order of version, description and record count; the caller then
 * reads the fields of each record in the order they were written. All reads go through Take, which
 * alone moves m_index, so a field that does not fit leaves the position where it was.
 */
using System.Buffers.Binary;
using System.Numerics;
using System.Text;

namespace Overdrift.Tables;

public interface IReader
{
    int readInt();
    uint readUint();
    byte readByte();
    long readLong();
    ulong readUlong();
    short readShort();
    float readFloat();
    Vector3 readVec3();
    Vector2 readVec2();
    string readString();
    void close();
}

/// <summary>Reads track data: waypoints, item places and ghosts. Fields beyond the end read as zero or empty.</summary>
public sealed class QVReader : IReader
{
    byte[] data = [];
    int m_index;
    /// <summary>
    /// Stays -1 until init has read a header.
    /// </summary>
    int recordCount = -1;
    int version;
    string describe = "";

    public int RecordCount => recordCount;
    public int Version => version;
    public string Describe => describe;

    /// <summary>Bytes not read yet: what a record count has to fit into.</summary>
    public int Remaining => data.Length - m_index;

    /// <summary>
    /// Gives null both for a missing file and for one whose header could not be loaded.
    /// </summary>
    public static QVReader? Create(string path)
    {
        var bytes = DataFiles.Read(path);
        if (bytes == null) return null;
        var reader = new QVReader();
        if (reader.init(new MemoryStream(bytes))) return reader;
        reader.close();
        return null;
    }

    public bool init(Stream? stream)
    {
        if (stream == null) return false;
        try
        {
            // Length throws NotSupportedException on a stream that cannot seek, and ReadExactly
            // throws an IOException when fewer bytes come than Length promised; both end in false
            // below.
            data = new byte[stream.Length];
            stream.ReadExactly(data);
        }
        catch (Exception failure) when (failure is IOException or NotSupportedException or ObjectDisposedException)
        {
            DataFiles.LogInfo(failure.Message);
            return false;
        }
        m_index = 0;
        version = readInt();
        describe = readString();
        // A record takes a byte at least: a damaged count asks for no more than the file can hold.
        recordCount = Math.Min(readInt(), Remaining);
        return true;
    }

    /// <summary>
    /// Copies a field with its bytes turned round: 00 00 00 64 in the file arrives as 64 00 00 00,
    /// the order of a little-endian machine. A field that does not fit gives false and moves
    /// nothing.
    /// </summary>
    public bool readBuffer(byte[] destination, int size)
    {
        if (size <= 0) return true;
        if (size > Remaining) return false;
        var field = destination.AsSpan(0, size);
        Take(size).CopyTo(field);
        field.Reverse();
        return true;
    }

    public byte readByte() => Take(1) is [var value] ? value : (byte)0;
    public short readShort() => Take(2) is { IsEmpty: false } field ? BinaryPrimitives.ReadInt16BigEndian(field) : (short)0;
    public int readInt() => Take(4) is { IsEmpty: false } field ? BinaryPrimitives.ReadInt32BigEndian(field) : 0;
    public uint readUint() => (uint)readInt();
    public long readLong() => Take(8) is { IsEmpty: false } field ? BinaryPrimitives.ReadInt64BigEndian(field) : 0;
    public ulong readUlong() => (ulong)readLong();
    public float readFloat() => Take(4) is { IsEmpty: false } field ? BinaryPrimitives.ReadSingleBigEndian(field) : 0;
    /// <summary>
    /// Arguments are evaluated from left to right, which is what keeps X, Y and Z in file order.
    /// </summary>
    public Vector3 readVec3() => new(readFloat(), readFloat(), readFloat());
    public Vector2 readVec2() => new(readFloat(), readFloat());
    public string readString() => Encoding.UTF8.GetString(Take(readShort()));

    public void close()
    {
        data = [];
        m_index = 0;
    }

    ReadOnlySpan<byte> Take(int count)
    {
        // With three bytes left, readInt gets an empty span and returns 0, and a readShort after
        // it still succeeds.
        if (count <= 0 || count > Remaining) return default;
        m_index += count;
        return data.AsSpan(m_index - count, count);
    }
}
