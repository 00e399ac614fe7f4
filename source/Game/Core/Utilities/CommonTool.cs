using System.Buffers.Binary;
using System.Text;

namespace Overdrift.Game;

/// <summary>Bytes to numbers and texts and back; numbers have their lowest byte first.</summary>
public static class CommonTool
{
    /// <summary>32 lower-case hexadecimal digits.</summary>
    public static string MD5(string s) => s == null ? "" : Convert.ToHexStringLower(System.Security.Cryptography.MD5.HashData(Encoding.UTF8.GetBytes(s)));

    public static byte[] FloatToByte(float[] values)
    {
        var bytes = new byte[values.Length * 4];
        for (int i = 0; i < values.Length; i++) BinaryPrimitives.WriteSingleLittleEndian(bytes.AsSpan(i * 4), values[i]);
        return bytes;
    }

    public static float[] byteToFloat(byte[] bytes)
    {
        var values = new float[bytes.Length / 4];
        for (int i = 0; i < values.Length; i++) values[i] = BinaryPrimitives.ReadSingleLittleEndian(bytes.AsSpan(i * 4));
        return values;
    }

    public static int lBytesToInt(byte[] bytes) => BinaryPrimitives.ReadInt32LittleEndian(bytes);

    /// <summary>All zeros when the source does not reach that far.</summary>
    public static byte[] getPartOfBytes(byte[] bytes, int begin, int size)
    {
        var part = new byte[size];
        if (begin >= 0 && begin <= bytes.Length - size) Array.Copy(bytes, begin, part, 0, size);
        return part;
    }

    public static int rightMove(byte value, int pos) => (byte)(value >> pos);
    /// <summary>A text that another player or a server sent, on one line: a second one could pretend to be somebody else's.</summary>
    public static string bytes2String(byte[]? bytes)
        => bytes == null ? "" : string.Concat(StringUtil.withoutMarkup(Encoding.UTF8.GetString(bytes)).Select(static letter => char.IsControl(letter) ? ' ' : letter));
}
