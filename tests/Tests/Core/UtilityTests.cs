/*
 * Holds the helpers for time, random draws, texts, bytes, checksums and block order to known
 * results. The tests call them directly and compare what comes back, without running frames. The
 * random source and the checksum objects carry state from one call to the next, so there the order
 * of calls matters.
 */
using System.Text;

namespace Overdrift.Tests;

public class UtilityTests : Fresh
{
    /// <summary>
    /// The full form rounds to hundredths while the plain one cuts off: 188.998 becomes 189.00,
    /// hence 03:09:00, but 188 whole seconds give 03:08. Minutes run on past 59, and a negative
    /// time gives an empty text.
    /// </summary>
    [Theory]
    [InlineData(65.25f, "01:05:25", "01:05")]
    [InlineData(3725.5f, "62:05:50", "62:05")]
    [InlineData(188.998f, "03:09:00", "03:08")]
    [InlineData(-1, "", "")]
    public void Race_times(float seconds, string full, string plain)
    {
        // The leftover text must not show up in the result; the second call likewise gets the
        // buffer as the first left it.
        var buffer = new StringBuilder("old");
        Assert.Equal(full, DateTimeUtil.getSecondToFormatTime(seconds, buffer));
        Assert.Equal(plain, DateTimeUtil.getSecondToFormatTimeM_S(seconds, buffer));
    }

    [Theory]
    [InlineData(999, "00:00:00")]
    [InlineData(3_600_000, "01:00:00")]
    [InlineData(360_000_000, "100:00:00")]
    public void Long_times(long milliseconds, string text) => Assert.Equal(text, DateTimeUtil.GetTimeBySecond(milliseconds));

    [Fact]
    public void Stamps_are_unix_time_and_clocks_those_of_Beijing()
    {
        // Eight o'clock in UTC+8 is midnight UTC, the zero of unix time.
        Assert.Equal(0, DateTimeUtil.GetThisTimestampSecond(1970, 1, 1, 8, 0, 0));
        Assert.Equal(new DateTime(1970, 1, 1, 8, 0, 1), DateTimeUtil.GetDateTimeByTick(1000));
        long before = DateTimeOffset.UtcNow.ToUnixTimeSeconds();
        Assert.InRange(DateTimeUtil.GetTimestampSecond(), before, DateTimeOffset.UtcNow.ToUnixTimeSeconds());
    }

    [Fact]
    public void Draws_keep_their_ranges_and_can_be_repeated()
    {
        // Sorted because the order is random; the three draws must be distinct and include both
        // bounds.
        Assert.Equal([1, 2, 3], RandomUtil.getRandomArray(3, 1, 3).Order());
        for (int i = 0; i < 200; i++)
        {
            Assert.InRange(RandomUtil.getRandomName().Length, 2, 4);
            Assert.InRange(RandomUtil.getRandomInteger(6), 0, 999_999);
            // The upper bound is exclusive: 7 must not turn up.
            Assert.InRange(RandomUtil.getRandomInteger(5, 7), 5, 6);
            Assert.All(RandomUtil.getRandomChinese(5), c => Assert.InRange(c, '\u4e00', '\u9fff'));
        }
        (long, string) Draw()
        {
            // Restarts the random sequence, without which the two draws below would differ.
            RandomUtil.Repeat(3);
            return (RandomUtil.getRandomInteger(9), RandomUtil.getRandomName());
        }
        Assert.Equal(Draw(), Draw());
    }

    [Fact]
    public void Texts_and_bytes()
    {
        Assert.Equal((12, -1), (StringUtil.getIntFromString("a12b34"), StringUtil.getIntFromString("none")));
        Assert.Equal("900150983cd24fb0d6963f7d28e17f72", CommonTool.MD5("abc"));
        // The ninth byte does not fill another float and is dropped.
        Assert.Equal([1.5f, -2], CommonTool.byteToFloat([.. CommonTool.FloatToByte([1.5f, -2]), 9]));
        Assert.Equal([0, 0], CommonTool.getPartOfBytes([1, 2, 3], 2, 2));
        // Both results are whole ints, not cut back to eight bits.
        Assert.Equal((-1, 0x100), (BitOperation.byte_not(0), BitOperation.byte_lshift(0x80, 1)));
        Assert.Equal(250 << 16 | 200 << 8 | 50, D.toHex(250, 200, 50));
        // The tolerance goes with the size of the values, so even 1e-9 is not nearly zero.
        Assert.True(MathUtil.NearlyEqual(1, 1.00001f) && !MathUtil.NearlyEqual(1, 1.001f) && !MathUtil.NearlyEqual(0, 1e-9f));
    }

    [Fact]
    public void Checksums_of_known_bytes()
    {
        byte[] abc = "abc"u8.ToArray();
        var eight = new Crc8();
        eight.Crc(abc);
        var sixteen = new Crc16();
        sixteen.Crc(abc);
        Assert.Equal((0x42, 0x1EE4, 0x352441C2), (eight.Value, sixteen.Value, CrcUtil.GetCrc32(abc)));
        // Continues from the value reached after "abc". The two zero bytes push the message
        // through the 16-bit register, which gives its XMODEM checksum.
        sixteen.Crc([0, 0]);
        Assert.Equal(0x9DD6, sixteen.Value);
        // Offset 1 and length 3 leave out the zeros at both ends.
        Assert.Equal(CrcUtil.GetCrc32(abc), CrcUtil.GetCrc32([0, .. abc, 0], 1, 3));
        Assert.Throws<ArgumentOutOfRangeException>(() => eight.Crc(abc, 2, 2));
    }

    [Fact]
    public void Blocks_of_bytes_come_back_in_order()
    {
        byte[] data = [1, 2, 3, 4, 5, 6, 7];
        // The blocks are 1-2-3, 4-5-6 and the short rest 7; their order is reversed while the
        // bytes within each keep theirs.
        EncryptUtil.EncryptData(data, 3, 0);
        Assert.Equal([7, 4, 5, 6, 1, 2, 3], data);
        EncryptUtil.DecryptData(data, 3, 0);
        // One block as long as the data has nothing to change places with, so the check below also
        // proves the decryption before it.
        EncryptUtil.EncryptData(data, 7, 0);
        Assert.Equal([1, 2, 3, 4, 5, 6, 7], data);
        Assert.Equal(("616263", "abc", ""), (EncryptUtil.SimpleEncrypt("abc"), EncryptUtil.SimpleDecrypt("616263"), EncryptUtil.SimpleDecrypt("zz")));
    }
}
