using System.Buffers.Binary;
using System.IO.Compression;

namespace Overdrift.Engine;

/// <summary>The picture reader takes memory for whatever a PNG file announces: this refuses a file that announces more than it has.</summary>
static class PngCheck
{
    const int SignatureBytes = 8, HeadBytes = 8, SumBytes = 4;
    /// <summary>Sixteen bits for each of four colours.</summary>
    const int MostBytesPerPixel = 8;

    static ReadOnlySpan<byte> Signature => [0x89, (byte)'P', (byte)'N', (byte)'G', 13, 10, 26, 10];

    /// <summary>Lets other kinds of pictures pass.</summary>
    public static void Demand(ReadOnlySpan<byte> file, int width, int height)
    {
        if (!file.StartsWith(Signature)) return;
        using var packed = new MemoryStream();
        for (int at = SignatureBytes; at + HeadBytes <= file.Length;)
        {
            uint length = BinaryPrimitives.ReadUInt32BigEndian(file[at..]);
            if (length > file.Length - at - HeadBytes) throw new InvalidDataException("this picture is cut off");
            if (file.Slice(at + 4, 4).SequenceEqual("IDAT"u8)) packed.Write(file.Slice(at + HeadBytes, (int)length));
            at += HeadBytes + (int)length + SumBytes;
        }
        packed.Position = 0;
        // Interlaced pictures start a few more lines than they are high.
        long most = (width * (long)MostBytesPerPixel + 1) * 2 * (height + 8), unpacked = 0;
        using var pixels = new ZLibStream(packed, CompressionMode.Decompress);
        byte[] part = new byte[16384];
        for (int count; (count = pixels.Read(part)) > 0;)
            if ((unpacked += count) > most) throw new InvalidDataException("this picture holds more than it shows");
    }
}
