/*
 * Checks what the client does with pictures and voice clips from outside, good and bad. Pictures
 * are fetched from a small local web server whose answers each test sets by path, and a kept one
 * is awaited in the room's heads. Voices need no line: samples are packed with AudioCompress, put
 * behind a short text header, read by VoiceText.Parse and unpacked again. What does not fit its
 * header must end in an InvalidDataException.
 */
using System.Text;
using static Overdrift.Tests.Patience;

namespace Overdrift.Tests;

/// <summary>Pictures and voices come from addresses that other players send.</summary>
public sealed class DownloadTests : OnlineGame
{
    /// <summary>
    /// Field initializers run before the base constructor, so the address below is ready even if
    /// the base asks for Servers while it is being built.
    /// </summary>
    readonly WebServer server = new();

    protected override ServerSettings Servers => new() { Voice = server.Address + "voice" };

    public override void Dispose()
    {
        server.Dispose();
        base.Dispose();
    }

    static byte[] Picture(int width, int height) => new Texture(width, height, new byte[width * height * 4]).ToPng();

    [Fact]
    public void A_good_picture_is_kept_and_a_bad_one_holds_up_nobody()
    {
        server.Answers["/none"] = null;
        server.Answers["/text"] = Encoding.UTF8.GetBytes("<svg/>");
        server.Answers["/huge"] = Picture(2000, 1);
        server.Answers["/good"] = Picture(8, 4);
        var heads = State._roomEntity.heads;
        // The good address comes last: if a bad one before it held up the others, the wait would
        // run out. Single then shows that none of the bad ones was kept, the picture 2000 wide
        // included.
        foreach (string url in new[] { "file:///etc/hostname", "nonsense", server.Address + "none", server.Address + "text", server.Address + "huge", server.Address + "good" })
            ProtocolControllerManager.Instance._roomProtocolController.getHead(url);
        Until(() => heads.Count > 0);
        Assert.Equal((server.Address + "good", 8f, 4f), heads.Single() is var head ? (head.Key, head.Value.Width, head.Value.Height) : default);
    }

    [Fact]
    public void A_voice_arrives_as_it_was_spoken()
    {
        // One second of sound in one channel, as the header 1111 says.
        float[] samples = [.. Enumerable.Range(0, VoiceText.Rate).Select(i => MathF.Sin(i * 0.1f))];
        var voice = VoiceText.Parse("1111" + Convert.ToBase64String(AudioCompress.LzmaCompress(CommonTool.FloatToByte(samples))));
        Assert.Equal((1, 1), (voice.Seconds, voice.Channels));
        Assert.Equal(samples, voice.Unpack());
        // Each number follows a digit that gives its length. 15213AB reads as one digit, 5
        // seconds; two digits, 13 channels; and the rest, AB, as samples.
        Assert.Equal((5, 13, "AB"), VoiceText.Parse("15213AB") is var five ? (five.Seconds, five.Channels, five.Samples) : default);
    }

    /// <summary>Sound, silence, noise and nothing: the LZMA package reads each back.</summary>
    [Theory]
    [InlineData(0, 0), InlineData(1, 1), InlineData(2, 3), InlineData(11 * VoiceText.Rate * 4, 0), InlineData(50_000, 1), InlineData(50_000, 2), InlineData(50_000, 3)]
    public void Clips_begin_and_read_back_as_everywhere(int length, int kind)
    {
        // Seeded with the length, so a failing row fails again with the same bytes.
        var random = new Random(length);
        byte[] samples = new byte[length];
        // Kind 0 keeps the zeros. Kind 2 makes a quarter as many floats, four bytes each, so its
        // length must be divisible by 4. Kind 3 repeats 0 to 10 with about every ninth byte out of
        // step.
        if (kind == 1) random.NextBytes(samples);
        else if (kind == 2) samples = CommonTool.FloatToByte([.. Enumerable.Range(0, length / 4).Select(i => MathF.Sin(i * 0.05f) * MathF.Sin(i * 0.0007f))]);
        else if (kind == 3) samples = [.. samples.Select((_, i) => (byte)(random.Next(9) == 0 ? i / 7 : i % 11))];
        byte[] packed = AudioCompress.LzmaCompress(samples);
        Assert.Equal([111, 23, 0, 0, 0], packed[..5]);
        // The size handed over is at least 1, also for the empty clip.
        Assert.Equal(samples, AudioCompress.LzmaDecompress(packed, Math.Max(samples.Length, 1)));
        // Eleven seconds of silence must shrink to a hundredth or less.
        if (kind == 0 && length > 0) Assert.InRange(packed.Length, 5, length / 100);
    }

    /// <summary>
    /// Among the rows: 12-1 has no length where the channels begin, 5999991199 claims 99999
    /// seconds, 1011AB claims none, and 1122ab has a letter in its channel number.
    /// </summary>
    [Theory]
    [InlineData(""), InlineData("1"), InlineData("9999999999"), InlineData("12-1"), InlineData("5999991199"), InlineData("1122ab"), InlineData("1011AB"), InlineData("<html>")]
    public void What_is_no_voice_is_refused(string text) => Assert.Throws<InvalidDataException>(() => VoiceText.Parse(text));

    [Fact]
    public void A_voice_that_unpacks_to_more_than_it_says_is_refused()
    {
        // One sample more than the single second that the header allows.
        byte[] bomb = AudioCompress.LzmaCompress(new byte[VoiceText.Rate * sizeof(float) + 4]);
        Assert.Throws<InvalidDataException>(() => VoiceText.Parse("1111" + Convert.ToBase64String(bomb)).Unpack());
        // Spoils the fifth byte, which is 0 in the clips packed here. The header now claims nine
        // seconds, so the length is no longer what gets it refused.
        bomb[4] = 0xFF;
        Assert.Throws<InvalidDataException>(() => VoiceText.Parse("1911" + Convert.ToBase64String(bomb)).Unpack());
    }

    /// <summary>
    /// The order of the keys and blanks around them do not matter, and colons in a value survive. A
    /// value ends at a comma, so "one,two" gives "one"; text that breaks off gives two empty
    /// strings and no exception.
    /// </summary>
    [Theory]
    [InlineData("""{"errorCode":"0","errorMsg":"http://a/b"}""", "0", "http://a/b")]
    [InlineData("""{ "errorMsg":"one,two" , "other":"x", "errorCode":"7"}""", "7", "one")]
    [InlineData("""{"errorCode":""", "", "")]
    [InlineData("}", "", "")]
    public void The_voice_servers_answer_is_read_as_it_stands(string text, string code, string message) => Assert.Equal((code, message), NetworkTool.Get_AudioUrl(text));
}
