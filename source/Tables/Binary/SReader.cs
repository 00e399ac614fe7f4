/*
 * Walks through a byte array with one shared position, m_index. Creating from a path also reads
 * the header; creating from bytes does not, so that caller decides whether to call ReadCommon.
 * Each read ends in Take, which checks the room, advances and hands out a view of the bytes.
 * Because records carry no lengths, a reader must consume or skip each field in file order, and
 * IsCutOff tells afterwards whether the file ran out on the way.
 */
using System.Buffers.Binary;
using System.Numerics;
using System.Text;

namespace Overdrift.Tables;

/// <summary>
/// Reads a table file held in memory: version, description, record count, then records without lengths.
/// A field that does not fit in what is left reads as zero or empty and moves nothing.
/// </summary>
public sealed partial class SReader
{
    byte[] m_data;
    int m_index;

    SReader(byte[] data) => m_data = data;

    public int Version { get; private set; }
    public string Desc { get; private set; } = "";
    public int RecordCount { get; private set; }
    /// <summary>A field was asked for that the file has no room for.</summary>
    public bool IsCutOff { get; private set; }

    public byte[] Bytes => m_data;
    public int index => m_index;
    public int length => m_data.Length;

    public static SReader? Create(string filePath)
    {
        var data = DataFiles.Read(filePath);
        if (data == null) DataFiles.LogError("Can't get data of file:" + filePath);
        // A missing file is logged, then passes as null through Create and the conditional call,
        // so the caller gets null.
        return Create(data)?.ReadCommon();
    }

    public static SReader? Create(byte[]? data) => data == null ? null : new SReader(data);

    /// <summary>
    /// Has to run with the position at the start, since it takes whatever comes next as the header.
    /// </summary>
    public SReader ReadCommon()
    {
        Version = ReadInt();
        Desc = ReadString();
        RecordCount = ReadInt();
        return this;
    }

    /// <summary>
    /// Afterwards length is 0, and number reads give zero.
    /// </summary>
    public void Close()
    {
        m_data = [];
        m_index = 0;
    }

    /// <summary>
    /// Goes back before the header, so ReadCommon or equal skips must come before the first record.
    /// </summary>
    public void Reset() => m_index = 0;

    /// <summary>
    /// Subtracting from the length, instead of adding to the position, keeps a huge size from
    /// overflowing into a false yes.
    /// </summary>
    public bool CheckSize(int size) => size <= m_data.Length - m_index;

    public byte ReadByte() => Take(1) is [var value] ? value : (byte)0;
    /// <summary>
    /// Bytes above 127 turn negative: 255 becomes -1.
    /// </summary>
    public sbyte ReadSByte() => (sbyte)ReadByte();
    public bool ReadBoolean() => ReadByte() != 0;
    public short ReadShort() => Take(2) is { IsEmpty: false } field ? BinaryPrimitives.ReadInt16BigEndian(field) : (short)0;
    public int ReadInt() => Take(4) is { IsEmpty: false } field ? BinaryPrimitives.ReadInt32BigEndian(field) : 0;
    public long ReadLong() => Take(8) is { IsEmpty: false } field ? BinaryPrimitives.ReadInt64BigEndian(field) : 0;
    public float ReadFloat() => Take(4) is { IsEmpty: false } field ? BinaryPrimitives.ReadSingleBigEndian(field) : 0;

    /// <summary>A byte count, then UTF-8. A count that is negative or larger than what is left gives the empty text.</summary>
    public string ReadString() => Encoding.UTF8.GetString(Take(ReadShort()));

    public byte readByte() => ReadByte();
    public bool readBoolean() => ReadBoolean();
    public short readShort() => ReadShort();
    public int readInt() => ReadInt();
    public long readLong() => ReadLong();
    public float readFloat() => ReadFloat();
    public string readString() => ReadString();
    /// <summary>
    /// Enumerations are stored in one byte, so only values from 0 to 255 can be read. A number
    /// without a member is still returned as a value of that type.
    /// </summary>
    public object readEnum(Type enumType) => Enum.ToObject(enumType, ReadByte());

    public SReader SkipShort() => Skip(2);
    public SReader SkipInt() => Skip(4);
    public SReader SkipLong() => Skip(8);
    public SReader SkipFloat() => Skip(4);
    /// <summary>
    /// The argument is evaluated first: the two-byte length is consumed, then that many bytes are
    /// skipped.
    /// </summary>
    public SReader SkipString() => Skip(ReadShort());
    public void SkipBytes(int count) => Take(count);

    /// <summary>
    /// On false neither buffer nor position has changed. A buffer larger than size keeps its
    /// remaining bytes.
    /// </summary>
    public bool ReadBytes(int size, byte[] buffer)
    {
        if (size < 0 || buffer.Length < size || !CheckSize(size)) return false;
        Take(size).CopyTo(buffer);
        return true;
    }

    /// <summary>Always <paramref name="count"/> bytes; all zero when the file has fewer left.</summary>
    public byte[] ReadBytes(int count)
    {
        // A new array is all zero, which is the result when Take returns nothing. A negative count
        // throws here.
        var bytes = new byte[count];
        Take(count).CopyTo(bytes);
        return bytes;
    }

    /// <summary>
    /// Each byte becomes one int: a count of 3 consumes 3 bytes, not 12.
    /// </summary>
    public int[] ReadInts(int count) => Array.ConvertAll(ReadBytes(count), value => (int)value);

    /// <summary>
    /// The vector is stored as a counted float array; missing components become 0, and floats
    /// beyond the second are consumed but dropped.
    /// </summary>
    public Vector2 LoadVector2() => LoadFloatArray() switch
    {
        [] => default,
        [var x] => new(x, 0),
        [var x, var y, ..] => new(x, y),
    };

    public Vector3 LoadVector3() => LoadFloatArray() switch
    {
        [] => default,
        [var x] => new(x, 0, 0),
        [var x, var y] => new(x, y, 0),
        [var x, var y, var z, ..] => new(x, y, z),
    };

    /// <summary>
    /// The leading byte is the dimension count, as for arrays; only 1 is followed by a vector here.
    /// </summary>
    public Vector2 ReadVector2() => ReadByte() == 1 ? LoadVector2() : default;
    public Vector3 ReadVector3() => ReadByte() == 1 ? LoadVector3() : default;

    /// <summary>
    /// Dimension 1 is a single vector, and 2 is a count followed by that many counted float arrays.
    /// With 0 stored, the flag decides between an empty list and one vector of ones.
    /// </summary>
    public List<Vector3> ReadVector3List(bool ensureAtLeastOneElement) => ReadByte() switch
    {
        0 when ensureAtLeastOneElement => [Vector3.One],
        1 => [LoadVector3()],
        2 => [.. Load(LoadVector3)],
        _ => [],
    };

    SReader Skip(int count)
    {
        Take(count);
        return this;
    }

    ReadOnlySpan<byte> Take(int count)
    {
        // Only a positive count that does not fit marks the file as cut off; an empty text or a
        // negative length does not.
        if (count > 0 && !CheckSize(count)) IsCutOff = true;
        if (count <= 0 || !CheckSize(count)) return default;
        m_index += count;
        // The position has already moved, so the field begins count bytes before it.
        return m_data.AsSpan(m_index - count, count);
    }
}
