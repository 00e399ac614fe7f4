/*
 * Computes CRC sums of 8, 16 and 32 bits over bytes that come one at a time or in arrays. The
 * array methods of the base check their range and hand each byte to the subclass's Crc(byte),
 * which folds it into Value, so a sum can go on over several calls until Reset. Crc8 and Crc32
 * build their tables with CrcTables, lowest bit first; Crc16 builds its own, highest bit first.
 * CrcUtil does a whole sum in one call with a fresh Crc32.
 */
namespace Overdrift.Game;

/// <summary>A checksum that grows byte by byte.</summary>
public abstract class CrcBase
{
    public virtual long Value { get; set; }

    public void Reset() => Value = 0;
    public abstract void Crc(byte value);

    public virtual void Crc(byte[] buf)
    {
        ArgumentNullException.ThrowIfNull(buf);
        Crc(buf, 0, buf.Length);
    }

    public virtual void Crc(byte[] buf, int off, int len)
    {
        ArgumentNullException.ThrowIfNull(buf);
        // Compared by subtraction, since off + len could overflow; an empty range at the very end
        // is allowed.
        if (off < 0 || len < 0 || off > buf.Length - len) throw new ArgumentOutOfRangeException(nameof(off));
        foreach (byte value in buf.AsSpan(off, len)) Crc(value);
    }
}

/// <summary>CRC-8/MAXIM.</summary>
public sealed class Crc8 : CrcBase
{
    const int Polynomial = 0x8C;   // 0x31 with its bits turned round
    static readonly byte[] CRC8_Table = [.. Enumerable.Range(0, 256).Select(i => (byte)CrcTables.Entry((uint)i, Polynomial))];

    public override void Crc(byte value) => Value = CRC8_Table[(byte)Value ^ value];
    /// <summary>
    /// Takes a as the sum so far and replaces Value without reading it.
    /// </summary>
    public void Crc(byte a, byte b) => Value = CRC8_Table[a ^ b];
}

/// <summary>Polynomial 0x1021 over the message itself: with two zero bytes behind it, the same as CRC-16/XMODEM.</summary>
public sealed class Crc16 : CrcBase
{
    const uint Polynomial = 0x1021;
    static readonly ushort[] lowercrctab = table(0), uppercrctab = table(4);

    /// <summary>What each value of half a byte, so many bits up, adds to the sum.</summary>
    static ushort[] table(int up) => [.. Enumerable.Range(0, 16).Select(half =>
    {
        // The + binds before the <<. With up = 0 and half = 1 the sum starts at 0x100, reaches
        // 0x8000 after seven shifts and ends as 0x1021 with the eighth.
        uint sum = (uint)half << up + 8;
        for (int bit = 0; bit < 8; bit++) sum = (sum & 0x8000) != 0 ? sum << 1 ^ Polynomial : sum << 1;
        return (ushort)sum;
    })];

    public override void Crc(byte value)
    {
        uint sum = (ushort)Value;
        // The top byte leaves the sum, and its two halves pick one entry from each table; the new
        // byte comes in at the bottom. From 0, a first byte 0x31 therefore gives just 0x31.
        Value = (ushort)(lowercrctab[sum >> 8 & 15] ^ uppercrctab[sum >> 12] ^ (ushort)(sum << 8 | value));
    }

    public void Crc(ushort start, byte[] buf)
    {
        Value = start;
        Crc(buf);
    }
}

/// <summary>The one of PNG files and archives.</summary>
public sealed class Crc32 : CrcBase
{
    const uint CrcSeed = 0xFFFFFFFF, Polynomial = 0xEDB88320;
    static readonly uint[] CrcTable = [.. Enumerable.Range(0, 256).Select(i => CrcTables.Entry((uint)i, Polynomial))];

    public static uint ComputeCrc32(uint before, byte value) => CrcTable[(before ^ value) & 0xFF] ^ before >> 8;
    /// <summary>
    /// Value is kept in its finished, inverted form, and the inversion is taken off and put on
    /// again around each byte. That way Reset's 0 stands for a register of 0xFFFFFFFF, and Value
    /// can be read after any byte.
    /// </summary>
    public override void Crc(byte value) => Value = ComputeCrc32((uint)Value ^ CrcSeed, value) ^ CrcSeed;
}

static class CrcTables
{
    public static uint Entry(uint value, uint polynomial)
    {
        for (int bit = 0; bit < 8; bit++) value = (value & 1) != 0 ? value >> 1 ^ polynomial : value >> 1;
        return value;
    }
}

public static class CrcUtil
{
    public static long GetCrc32(byte[] buf) => GetCrc32(buf, 0, buf.Length);

    public static long GetCrc32(byte[] buf, int off, int len)
    {
        var sum = new Crc32();
        sum.Crc(buf, off, len);
        return sum.Value;
    }
}
