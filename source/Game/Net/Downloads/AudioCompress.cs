using System.Buffers.Binary;
using SharpCompress.Compressors.LZMA;

namespace Overdrift.Game;

/// <summary>Samples of voice clips, made small: five bytes of properties, then the packed data up to its end mark.</summary>
public static class AudioCompress
{
    const int PropertyBytes = 5;
    /// <summary>A clip may ask for no more memory than this.</summary>
    const uint MostDictionary = 1 << 20;

    public static byte[] LzmaCompress(byte[] samples)
    {
        const byte properties = (LzmaWriter.Position * 5 + LzmaWriter.LiteralPosition) * 9 + LzmaWriter.LiteralContext;
        using var packed = new MemoryStream();
        packed.WriteByte(properties);
        packed.Write(BitConverter.GetBytes(LzmaWriter.Dictionary));
        LzmaWriter.Write(samples, packed);
        return packed.ToArray();
    }

    /// <summary>Others may have sent it: more than <paramref name="most"/> bytes are refused.</summary>
    public static byte[] LzmaDecompress(byte[] packed, int most)
    {
        if (packed.Length < PropertyBytes || BinaryPrimitives.ReadUInt32LittleEndian(packed.AsSpan(1)) > MostDictionary) throw new InvalidDataException("this is no voice clip");
        using var source = new MemoryStream(packed, PropertyBytes, packed.Length - PropertyBytes);
        using var decoder = LzmaStream.Create(packed[..PropertyBytes], source, source.Length, -1, false);
        using var samples = new MemoryStream();
        byte[] part = new byte[8192];
        for (int count; (count = decoder.Read(part)) > 0;)
        {
            if (samples.Length + count > most) throw new InvalidDataException("this voice clip is longer than it says");
            samples.Write(part, 0, count);
        }
        return samples.ToArray();
    }
}
