/*
 * Pins down the bytes that client and server exchange. A frame is a zero word, a two-byte code, a
 * two-byte length and the body, and FrameCutter must find frames in a stream however it is cut.
 * ByteBuffer holds values in two ways: the write and read methods put the lowest byte of whole
 * numbers first, the Put and Get methods the highest. Values carry no type, so they must be read
 * in the order and manner in which they were written.
 */
using System.Numerics;
using static Overdrift.Game.EncodeDecodeStream;
using static Overdrift.Tests.Frames;

namespace Overdrift.Tests;

/// <summary>Frames and the two ways in which values lie in them.</summary>
public sealed class FrameTests : Fresh
{
    [Fact]
    public void A_request_is_a_zero_word_its_code_its_length_and_its_body()
    {
        Assert.Equal("00000000E8030000", Convert.ToHexString(new PlayerHeartbeatRequest().encode().toBytes()));
        // Code 1000 is 0x03E8, lowest byte first, and 0300 is the length. In the body 08 names
        // field 1, and AC 02 is 300 in groups of seven bits: 44 + 2 * 128. An unset time is not
        // written, hence the empty body above.
        Assert.Equal("00000000E803030008AC02", Convert.ToHexString(new PlayerHeartbeatRequest { _msg = { svr_time = 300 } }.encode().toBytes()));
    }

    [Theory]
    [InlineData(1), InlineData(3), InlineData(8), InlineData(512), InlineData(100_000)]
    public void Frames_come_out_whole_whatever_pieces_they_arrive_in(int piece)
    {
        var random = new Random(piece);
        // Empty bodies stand first, between others and last, and one has the greatest length that
        // two bytes can hold.
        int[] sizes = [0, 1, 0, 700, ushort.MaxValue, 8, 0];
        var bodies = Array.ConvertAll(sizes, size => { var body = new byte[size]; random.NextBytes(body); return body; });
        // Codes from 50,000 lie above the range of a signed short, so a wrong sign would show.
        byte[] stream = [.. bodies.SelectMany((body, i) => Frame((ushort)(50_000 + i), body))];

        var (cutter, found) = (new FrameCutter(), new List<(ushort Code, byte[] Body)>());
        foreach (byte[] part in stream.Chunk(piece))
        {
            // A piece of 3 bytes cuts through the eight-byte head, while one of 100,000 holds all
            // seven frames. So Take is repeated until it finds no whole frame.
            cutter.Add(part);
            while (cutter.Take(out ushort code, out byte[] body)) found.Add((code, body));
        }
        Assert.Equal(bodies.Select((body, i) => (50_000 + i, Convert.ToHexString(body))), found.Select(frame => ((int)frame.Code, Convert.ToHexString(frame.Body))));
    }

    [Fact]
    public void Numbers_have_their_lowest_byte_first_and_fractions_their_highest()
    {
        var buffer = new ByteBuffer();
        buffer.writeInt(1);
        buffer.writeFloat(1);
        buffer.writeDouble(-2);
        buffer.writeString("é");
        // In parts: 01000000, 3F800000, C000000000000000, then 0200 and C3A9. The length of a
        // string counts its UTF-8 bytes, two for this one letter.
        Assert.Equal("010000003F800000C0000000000000000200C3A9", Convert.ToHexString(buffer.toBytes()));
        var reader = new ByteBuffer(buffer.toBytes());
        Assert.Equal((1, 1f, -2d, "é"), (reader.readInt(), reader.readFloat(), reader.readDouble(), reader.readString()));
        // One byte more than the two-byte length can express.
        Assert.Throws<ArgumentException>(() => buffer.writeBytes(new byte[ushort.MaxValue + 1]));
    }

    /// <summary>
    /// The count is read from four bytes, lowest first: -1, then 2147483647, then 2 with a single
    /// byte behind it.
    /// </summary>
    [Theory]
    [InlineData("FFFFFFFF"), InlineData("FFFFFF7F"), InlineData("0200000041")]
    public void A_count_that_is_not_there_takes_no_memory(string bytes)
        => Assert.Throws<EndOfStreamException>(() => new ByteBuffer(Convert.FromHexString(bytes)).readBytes());

    [Fact]
    public void Older_messages_write_value_by_value_with_the_highest_byte_first()
    {
        var buffer = new ByteBuffer();
        buffer.PutInt(1);
        buffer.PutLong((1L << 40) + 3);
        buffer.PutString("");
        // Four bytes for 1, eight for 2^40 + 3 and two for the string. Only the first DataSize
        // bytes of Data are compared.
        Assert.Equal("0000000100000100000000030000", Convert.ToHexString(buffer.Data.AsSpan(0, buffer.DataSize)));
        buffer.PutBool(true);
        buffer.PutVector3(new(1, -2, 3.5f));
        buffer.PutIntArray([7, -7]);
        buffer.PutString("漂移");
        var numbers = new int[2];
        // The tuple is evaluated from left to right, so the values are taken in the order in which
        // they were put.
        Assert.Equal((1, (1L << 40) + 3, "", true, new Vector3(1, -2, 3.5f)), (buffer.GetInt(), buffer.GetLong(), buffer.GetString(), buffer.GetBool(), buffer.GetVector3()));
        buffer.GetIntArray(numbers);
        Assert.Equal([7, -7], numbers);
        Assert.Equal("漂移", buffer.GetString());
        // What is not there costs a line in the log.
        GetObject(new(), new byte[99]);

        int left = buffer.DataSize;
        buffer.TrimData(4);
        Assert.Equal((left - 4, (byte)0, (byte)0), (buffer.DataSize, buffer.Data[0], buffer.Data[1]));
        PutMessageLength(buffer);
        // The length goes into the first two bytes, highest first, and leaves eight bytes of the
        // buffer uncounted.
        Assert.Equal(buffer.DataSize - 8, buffer.Data[0] << 8 | buffer.Data[1]);
    }

    [Fact]
    public void Numbers_of_either_sign_fall_into_bytes()
    {
        // The top byte F1 has its highest bit set, so a shift that drags the sign along would
        // show. Index 0 is the lowest byte: short0 of 0xF102 gives 2, short1 gives 0xF1.
        const uint four = 0xF1020304;
        const ulong eight = 0xF102030405060708;
        Assert.Equal<byte>([2, 0xF1], [short0(0xF102), short1(0xF102)]);
        Assert.Equal<byte>([4, 3, 2, 0xF1], [int0(four), int1(four), int2(four), int3(four)]);
        Assert.Equal<byte>([8, 7, 6, 5, 4, 3, 2, 0xF1], [long0(eight), long1(eight), long2(eight), long3(eight), long4(eight), long5(eight), long6(eight), long7(eight)]);
        Assert.Equal<byte>([0xFF, 0xFF, 0xFF], [short1(-1), int3(-1), long7(-1)]);
    }
}
