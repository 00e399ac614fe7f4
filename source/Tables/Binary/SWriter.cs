/*
 * Collects big-endian fields in an array that doubles when full. Each write asks Grow for room and
 * fills the span it gets; GetData then copies out the finished bytes. Fields carry no marks, so a
 * reader has to ask for them in the order of the writes.
 */
using System.Buffers.Binary;
using System.Text;

namespace Overdrift.Tables;

/// <summary>A growing buffer of big-endian fields.</summary>
public sealed class SWriter
{
    byte[] m_data;
    /// <summary>
    /// Bytes in use; the array behind it is usually longer.
    /// </summary>
    int m_length;

    SWriter(int cacheSize) => m_data = new byte[cacheSize];

    public int length => m_length;

    public static SWriter Create(int cacheSize) => new(Math.Max(1, cacheSize));

    public void WriteByte(byte value) => Grow(1)[0] = value;
    public void WriteBool(bool value) => WriteByte(value ? (byte)1 : (byte)0);
    public void WriteShort(short value) => BinaryPrimitives.WriteInt16BigEndian(Grow(2), value);
    public void WriteInt(int value) => BinaryPrimitives.WriteInt32BigEndian(Grow(4), value);
    public void WriteLong(long value) => BinaryPrimitives.WriteInt64BigEndian(Grow(8), value);
    public void WriteFloat(float value) => BinaryPrimitives.WriteSingleBigEndian(Grow(4), value);
    public void WriteBytes(byte[] bytes) => bytes.CopyTo(Grow(bytes.Length));

    /// <summary>Readers take a count above <see cref="short.MaxValue"/> as negative: keep texts shorter.</summary>
    public void WriteString(string? text)
    {
        // Null is written like the empty text, as the two length bytes 00 00.
        var bytes = Encoding.UTF8.GetBytes(text ?? "");
        WriteShort((short)bytes.Length);
        WriteBytes(bytes);
    }

    /// <summary>Gives where the array starts, as do its siblings.</summary>
    public int WriteIntArray(int[]? array) => WriteArray(array, WriteInt);
    public int WriteFloatArray(float[]? array) => WriteArray(array, WriteFloat);
    /// <summary>
    /// The inner start is dropped; only that of the outer array is returned.
    /// </summary>
    public int WriteIntArray2(int[][]? array) => WriteArray(array, inner => WriteIntArray(inner));
    public int WriteFloatArray2(float[][]? array) => WriteArray(array, inner => WriteFloatArray(inner));

    /// <summary>
    /// A range of an array is a copy, so later writes do not change what was handed out.
    /// </summary>
    public byte[] GetData() => m_data[..m_length];

    public void Close()
    {
        m_data = [];
        m_length = 0;
    }

    int WriteArray<T>(T[]? array, Action<T> write)
    {
        // At length 10, the ints 7 and 8 put their count at 10 to 13 and the elements at 14 to 21,
        // and 10 is returned. A null array is written as count 0.
        var start = m_length;
        WriteInt(array?.Length ?? 0);
        foreach (var element in array ?? []) write(element);
        return start;
    }

    /// <summary>
    /// The span must be filled before the next call, because a resize moves the data to a new
    /// array.
    /// </summary>
    Span<byte> Grow(int count)
    {
        var needed = m_length + count;
        if (needed > m_data.Length)
        {
            // Close leaves an empty array, and doubling 0 would never reach the needed size. From
            // 4 bytes with 3 used, asking for 4 more needs 7 and gives 8.
            var capacity = Math.Max(1, m_data.Length);
            while (capacity < needed) capacity *= 2;
            Array.Resize(ref m_data, capacity);
        }
        m_length = needed;
        return m_data.AsSpan(needed - count, count);
    }
}
