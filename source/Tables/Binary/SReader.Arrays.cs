/*
 * Builds jagged arrays of bytes, shorts, ints and floats from a few generic helpers. Each public
 * method hands its element reader to the helper of the wanted depth; deeper Load helpers nest the
 * shallower ones, so each inner array carries its own count. The Read helpers take a dimension
 * byte first and choose the Load helper by it. Load and Read therefore expect different bytes, and
 * using one for the other shifts all that follows.
 */
namespace Overdrift.Tables;

/// <summary>
/// Counted arrays of up to four dimensions. "Load" reads counts and elements; "Read" first reads how many dimensions
/// the file stores and lifts a flatter value by wrapping it.
/// </summary>
public sealed partial class SReader
{
    public byte[] LoadByteArray() => Load(ReadByte);
    public byte[][] LoadByteArray2() => Load2(ReadByte);
    public byte[][][] LoadByteArray3() => Load3(ReadByte);
    public byte[][][][] LoadByteArray4() => Load4(ReadByte);
    public byte[] ReadByteArray() => Read1(ReadByte);
    public byte[][] ReadByteArray2() => Read2(ReadByte);
    public byte[][][] ReadByteArray3() => Read3(ReadByte);
    public byte[][][][] ReadByteArray4() => Read4(ReadByte);

    public short[] LoadShortArray() => Load(ReadShort);
    public short[][] LoadShortArray2() => Load2(ReadShort);
    public short[][][] LoadShortArray3() => Load3(ReadShort);
    public short[][][][] LoadShortArray4() => Load4(ReadShort);
    public short[] ReadShortArray() => Read1(ReadShort);
    public short[][] ReadShortArray2() => Read2(ReadShort);
    public short[][][] ReadShortArray3() => Read3(ReadShort);
    public short[][][][] ReadShortArray4() => Read4(ReadShort);

    public int[] LoadIntArray() => Load(ReadInt);
    public int[][] LoadIntArray2() => Load2(ReadInt);
    public int[][][] LoadIntArray3() => Load3(ReadInt);
    public int[][][][] LoadIntArray4() => Load4(ReadInt);
    public int[] ReadIntArray() => Read1(ReadInt);
    public int[][] ReadIntArray2() => Read2(ReadInt);
    public int[][][] ReadIntArray3() => Read3(ReadInt);
    public int[][][][] ReadIntArray4() => Read4(ReadInt);

    public float[] LoadFloatArray() => Load(ReadFloat);
    public float[][] LoadFloatArray2() => Load2(ReadFloat);
    public float[][][] LoadFloatArray3() => Load3(ReadFloat);
    public float[][][][] LoadFloatArray4() => Load4(ReadFloat);
    public float[] ReadFloatArray() => Read1(ReadFloat);
    public float[][] ReadFloatArray2() => Read2(ReadFloat);
    public float[][][] ReadFloatArray3() => Read3(ReadFloat);
    public float[][][][] ReadFloatArray4() => Read4(ReadFloat);

    /// <summary>
    /// The size is known only from the counts inside, so the array is read and dropped. The reader
    /// is returned for chaining.
    /// </summary>
    public SReader SkipIntArray()
    {
        ReadIntArray();
        return this;
    }

    T[] Load<T>(Func<T> read)
    {
        // The count is one byte, so a level holds at most 255 elements. Where the file has ended
        // the count reads as 0 and gives an empty array; elements missing after a count stay zero
        // or empty.
        var array = new T[ReadByte()];
        for (var i = 0; i < array.Length; i++) array[i] = read();
        return array;
    }

    /// <summary>
    /// The bytes 2, 1, 7, 2, 8, 9 give two rows, [7] and [8, 9].
    /// </summary>
    T[][] Load2<T>(Func<T> read) => Load(() => Load(read));
    T[][][] Load3<T>(Func<T> read) => Load(() => Load2(read));
    T[][][][] Load4<T>(Func<T> read) => Load(() => Load3(read));

    /// <summary>
    /// Any other dimension byte gives an empty array, and nothing after that byte is consumed.
    /// </summary>
    T[] Read1<T>(Func<T> read) => ReadByte() == 1 ? Load(read) : [];

    /// <summary>
    /// With 1 stored, the bytes 1, 2, 5, 6 become the single row [5, 6].
    /// </summary>
    T[][] Read2<T>(Func<T> read) => ReadByte() switch
    {
        2 => Load2(read),
        1 => [Load(read)],
        _ => [],
    };

    T[][][] Read3<T>(Func<T> read) => ReadByte() switch
    {
        3 => Load3(read),
        2 => [Load2(read)],
        1 => [[Load(read)]],
        _ => [],
    };

    /// <summary>
    /// Wrapping adds the missing dimensions on the outside: an element stored at [i][j] is found at
    /// [0][0][i][j].
    /// </summary>
    T[][][][] Read4<T>(Func<T> read) => ReadByte() switch
    {
        4 => Load4(read),
        3 => [Load3(read)],
        2 => [[Load2(read)]],
        1 => [[[Load(read)]]],
        _ => [],
    };
}
