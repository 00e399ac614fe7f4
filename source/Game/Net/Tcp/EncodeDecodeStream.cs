/*
 * Translates between values or arrays and big-endian bytes in a ByteBuffer. Reading is steered by
 * an Index_ constant or by the element type of the array to fill, writing by the runtime type of
 * the value. A read that fails is logged and yields null, which ByteBuffer's Get methods turn into
 * a default. PutMessageLength goes last, when head and body are in the buffer: with WritePos 20 it
 * stores 12 in the first two bytes.
 */
using System.Buffers.Binary;

namespace Overdrift.Game;

/// <summary>Values one by one, highest byte first, without type or count: the reader knows what comes. Older room and item messages are written so.</summary>
public static class EncodeDecodeStream
{
    /// <summary>
    /// An array's number is that of its element plus 1. GetObject reads the single values except
    /// Index_Char; the other numbers give null.
    /// </summary>
    public const int
        Index_Boolean = 0, Index_BooleanArray = 1, Index_Char = 2, Index_CharArray = 3, Index_Byte = 4, Index_ByteArray = 5,
        Index_UInt16 = 6, Index_UInt16Array = 7, Index_Int16 = 8, Index_Int16Array = 9, Index_UInt32 = 10, Index_UInt32Array = 11,
        Index_Int32 = 12, Index_Int32Array = 13, Index_UInt64 = 14, Index_UInt64Array = 15, Index_Int64 = 16, Index_Int64Array = 17,
        Index_Single = 18, Index_SingleArray = 19, Index_Double = 20, Index_DoubleArray = 21, PrimitiveCount = 22;

    /// <summary>Nothing for an index that is no single value.</summary>
    public static object? GetObject(ByteBuffer buffer, int index) => guard(() => index switch
    {
        Index_Boolean => buffer.GetBytes(1)[0] != 0,
        Index_Byte => buffer.GetBytes(1)[0],
        Index_UInt16 => BinaryPrimitives.ReadUInt16BigEndian(buffer.GetBytes(2)),
        Index_Int16 => BinaryPrimitives.ReadInt16BigEndian(buffer.GetBytes(2)),
        Index_UInt32 => BinaryPrimitives.ReadUInt32BigEndian(buffer.GetBytes(4)),
        Index_Int32 => BinaryPrimitives.ReadInt32BigEndian(buffer.GetBytes(4)),
        Index_UInt64 => BinaryPrimitives.ReadUInt64BigEndian(buffer.GetBytes(8)),
        Index_Int64 => BinaryPrimitives.ReadInt64BigEndian(buffer.GetBytes(8)),
        Index_Single => BinaryPrimitives.ReadSingleBigEndian(buffer.GetBytes(4)),
        Index_Double => BinaryPrimitives.ReadDoubleBigEndian(buffer.GetBytes(8)),
        _ => (object?)null,
    });

    /// <summary>Fills the array.</summary>
    public static Array? GetObject(ByteBuffer buffer, Array? array)
    {
        // A byte array is taken in one piece, others element by element. An element that cannot be
        // read becomes 0 or false, since SetValue stores the default for null. The caller's array
        // sets how many are read.
        if (array == null) Log.Warning("obj==null");
        else if (array is byte[] bytes) guard(() => buffer.GetBytes(bytes, bytes.Length));
        else if (indexOf(array.GetType().GetElementType()!) is { } index)
            for (int i = 0; i < array.Length; i++) array.SetValue(GetObject(buffer, index), i);
        else Log.Warning($"EncodeDecodeStream::decode 未知数据类型({array})");
        return array;
    }

    public static void PutObject(ByteBuffer buffer, object? value)
    {
        // Arrays are written flat, with one call for each element, so nested ones work too. Null
        // and unknown types add no bytes and are only logged.
        if (value == null) Log.Warning("refObj==null");
        else if (value is byte[] bytes) buffer.PutBytes(bytes);
        else if (value is Array array)
            foreach (object element in array) PutObject(buffer, element);
        else if (bytesOf(value) is { } one) buffer.PutBytes(one);
        else Log.Warning($"EncodeDecodeStream::PutObject 未知数据类型({value})");
    }

    /// <summary>Older frames begin with the length of their body.</summary>
    public static void PutMessageLength(ByteBuffer buffer)
        => BinaryPrimitives.WriteUInt16BigEndian(buffer.Data, (ushort)(buffer.WritePos - FrameCutter.Head));

    // The bytes of a number, from the lowest on. Each takes the next wider type, and so signed and unsigned ones.
    public static byte short0(int value) => (byte)value;
    /// <summary>
    /// The cast keeps the lowest eight bits after the shift: short1(0x1234) is 0x12, and short1(-2)
    /// is 0xFF because the shift carries the sign.
    /// </summary>
    public static byte short1(int value) => (byte)(value >> 8);
    public static byte int0(long value) => (byte)value;
    public static byte int1(long value) => (byte)(value >> 8);
    public static byte int2(long value) => (byte)(value >> 16);
    public static byte int3(long value) => (byte)(value >> 24);
    public static byte long0(Int128 value) => (byte)value;
    public static byte long1(Int128 value) => (byte)(value >> 8);
    public static byte long2(Int128 value) => (byte)(value >> 16);
    public static byte long3(Int128 value) => (byte)(value >> 24);
    public static byte long4(Int128 value) => (byte)(value >> 32);
    public static byte long5(Int128 value) => (byte)(value >> 40);
    public static byte long6(Int128 value) => (byte)(value >> 48);
    public static byte long7(Int128 value) => (byte)(value >> 56);

    /// <summary>
    /// Byte is missing because GetObject handles byte arrays before it asks here. Char has no entry
    /// either, and ends in the caller's warning.
    /// </summary>
    static int? indexOf(Type type) => Type.GetTypeCode(type) switch
    {
        TypeCode.Boolean => Index_Boolean,
        TypeCode.UInt16 => Index_UInt16,
        TypeCode.Int16 => Index_Int16,
        TypeCode.UInt32 => Index_UInt32,
        TypeCode.Int32 => Index_Int32,
        TypeCode.UInt64 => Index_UInt64,
        TypeCode.Int64 => Index_Int64,
        TypeCode.Single => Index_Single,
        TypeCode.Double => Index_Double,
        _ => null,
    };

    static byte[]? bytesOf(object value)
    {
        // The boxed type sets the width: a short gives two bytes, an int four, so a cast at the
        // caller changes what is written.
        byte[]? bytes = value switch
        {
            bool v => [(byte)(v ? 1 : 0)],
            byte v => [v],
            ushort v => BitConverter.GetBytes(v),
            short v => BitConverter.GetBytes(v),
            uint v => BitConverter.GetBytes(v),
            int v => BitConverter.GetBytes(v),
            ulong v => BitConverter.GetBytes(v),
            long v => BitConverter.GetBytes(v),
            float v => BitConverter.GetBytes(v),
            double v => BitConverter.GetBytes(v),
            _ => null,
        };
        // BitConverter follows the machine's order. On a little-endian one the int 1 comes as 01
        // 00 00 00 and is turned into 00 00 00 01.
        if (BitConverter.IsLittleEndian && bytes != null) Array.Reverse(bytes);
        return bytes;
    }

    static object? guard(Func<object?> read)
    {
        // When too few bytes are there, copyOut throws before readPos is assigned, so the next
        // read starts at the same place.
        try { return read(); }
        catch (Exception e)
        {
            Log.Warning($"EncodeDecodeStream::decode Exception!!! ( {e.Message} )");
            return null;
        }
    }
}
