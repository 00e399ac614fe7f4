/*
 * Keeps values in a growing byte array with its own read and write positions. The Put methods go
 * through EncodeDecodeStream.PutObject to PutBytes, the Get methods through GetObject to GetBytes,
 * so the width and order of the bytes are settled there, and reader and writer must name the same
 * types in the same order. Nothing here touches the stream in the other half of the class: what
 * PutInt stores does not appear in toBytes().
 */
using System.Numerics;
using System.Text;
using static Overdrift.Game.EncodeDecodeStream;

namespace Overdrift.Game;

/// <summary>The same buffer as a ring of bytes, for <see cref="EncodeDecodeStream"/>.</summary>
public sealed partial class ByteBuffer
{
    /// <summary>
    /// Taking bytes moves readPos alone. dataSize counts what was put and not trimmed, whether read
    /// or not, and together with freeSize it makes up capacity.
    /// </summary>
    int capacity, freeSize, readPos, dataSize, writePos;
    byte[] data = [];
    bool autoExpand = true;

    public int Capacity => capacity;
    public byte[] Data => data;
    public int FreeSize => freeSize;
    public int ReadPos => readPos;
    public int DataSize => dataSize;
    public int WritePos => writePos;

    public void Reset() => (freeSize, readPos, dataSize, writePos) = (capacity, 0, 0, 0);
    public void enableAutoExpand() => autoExpand = true;

    public bool GetBool() => get<bool>(Index_Boolean);
    public byte GetByte() => get<byte>(Index_Byte);
    public ushort GetUInt16() => get<ushort>(Index_UInt16);
    public short GetInt16() => get<short>(Index_Int16);
    public uint GetUInt() => get<uint>(Index_UInt32);
    public int GetInt() => get<int>(Index_Int32);
    public ulong GetULong() => get<ulong>(Index_UInt64);
    public long GetLong() => get<long>(Index_Int64);
    public float GetFloat() => get<float>(Index_Single);
    public double GetDouble() => get<double>(Index_Double);
    public void GetBoolArray(bool[] values) => GetObject(this, values);
    public void GetIntArray(int[] values) => GetObject(this, values);
    public void GetLongArray(long[] values) => GetObject(this, values);
    public Vector3 GetVector3() => new(GetFloat(), GetFloat(), GetFloat());

    /// <summary>
    /// The count is of UTF-8 bytes; zero, a negative one or one that cannot be read gives an empty
    /// string.
    /// </summary>
    public string GetString() => GetInt16() is > 0 and var count ? Encoding.UTF8.GetString(GetBytes(count)) : "";

    /// <summary>The value's default when it cannot be read.</summary>
    T get<T>(int index) where T : struct => GetObject(this, index) as T? ?? default;

    public void PutBool(bool value) => PutObject(this, value);
    public void PutByte(byte value) => PutObject(this, value);
    public void PutUShort(ushort value) => PutObject(this, value);
    public void PutShort(short value) => PutObject(this, value);
    public void PutUInt(uint value) => PutObject(this, value);
    public void PutInt(int value) => PutObject(this, value);
    public void PutULong(ulong value) => PutObject(this, value);
    public void PutLong(long value) => PutObject(this, value);
    public void PutFloat(float value) => PutObject(this, value);
    public void PutDouble(double value) => PutObject(this, value);
    /// <summary>
    /// Writes the elements without a count, so the reader must bring an array of the same length.
    /// </summary>
    public void PutIntArray(int[] values) => PutObject(this, values);
    public void PutLongArray(long[] values) => PutObject(this, values);

    public void PutVector3(Vector3 value)
    {
        PutFloat(value.X);
        PutFloat(value.Y);
        PutFloat(value.Z);
    }

    public void PutString(string? text)
    {
        // Null is written as an empty text. The count is of bytes, not characters: "é" gives 00 02
        // C3 A9.
        byte[] bytes = Encoding.UTF8.GetBytes(text ?? "");
        PutShort((short)bytes.Length);
        PutBytes(bytes);
    }

    public byte[] GetBytes(int count)
    {
        var bytes = new byte[count];
        GetBytes(bytes, count);
        return bytes;
    }

    /// <summary>How many were taken; −1 when the target is too short.</summary>
    public int GetBytes(byte[] target, int count)
    {
        if (count == 0) return 0;
        if (target.Length < count) return -1;
        readPos = copyOut(target, count);
        return count;
    }

    /// <summary>Looks without taking; −1 when there is less, −2 when the target is too short.</summary>
    public int ReadOnly(byte[] target, int count)
    {
        if (count == 0) return 0;
        if (dataSize < count) return -1;
        if (target.Length < count) return -2;
        copyOut(target, count);
        return count;
    }

    /// <summary>Returns the place behind the last byte; the ring goes on at its start.</summary>
    int copyOut(byte[] target, int count)
    {
        // Also stops a read from a buffer without any capacity, where the modulo below would
        // divide by zero.
        if (count > capacity) throw new EndOfStreamException($"{count} bytes are not there");
        // With capacity 8, readPos 6 and count 4, two bytes come from places 6 and 7, two from 0
        // and 1, and the result is 2.
        int first = Math.Min(count, capacity - readPos);
        Array.Copy(data, readPos, target, 0, first);
        Array.Copy(data, 0, target, first, count - first);
        return (readPos + count) % capacity;
    }

    public int PutBytes(byte[] bytes) => PutBytes(bytes, bytes.Length);

    public int PutBytes(byte[] bytes, int count)
    {
        if (count == 0) return 0;
        externCapacity(count);
        if (freeSize < count) return -1;
        // With autoExpand on there is now room for everything behind writePos, and the second copy
        // moves nothing; with it off, the rest goes to the start.
        int first = Math.Min(count, capacity - writePos);
        Array.Copy(bytes, 0, data, writePos, first);
        Array.Copy(bytes, first, data, 0, count - first);
        writePos = first < count ? count - first : writePos + first;
        dataSize += count;
        freeSize -= count;
        return count;
    }

    /// <summary>Drops the oldest bytes.</summary>
    public void TrimData(int offset)
    {
        if (dataSize < offset)
        {
            Log.Warning($"offset:{offset},data:{dataSize}");
            return;
        }
        // Counts from index 0, not from readPos. With 10 bytes, readPos 6 and offset 4, six bytes
        // move down and readPos becomes 2.
        Array.Copy(data, offset, data, 0, dataSize - offset);
        dataSize -= offset;
        writePos -= offset;
        readPos = Math.Max(readPos - offset, 0);
        freeSize += offset;
    }

    void externCapacity(int length)
    {
        // Room is measured behind writePos, not by freeSize. A new buffer's first PutInt makes 0 +
        // 2 * 4 = 8 bytes, the second fills them, and the third makes 16.
        if (!autoExpand || capacity - writePos >= length) return;
        var larger = new byte[capacity + 2 * length];
        Array.Copy(data, larger, dataSize);
        (data, capacity, freeSize) = (larger, larger.Length, larger.Length - dataSize);
        Log.Info("ByteBuffer容量不足，扩展空间");
    }
}
