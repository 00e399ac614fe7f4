namespace Overdrift.Game;

/// <summary>A voice clip as it travels: its seconds and channels, each behind its number of digits, then the packed samples in Base64.</summary>
public readonly record struct VoiceText(int Seconds, int Channels, string Samples)
{
    public const int Rate = 8000;
    const int MostSeconds = 11, MostChannels = 16;

    /// <summary>Others may have sent it: what is no clip, or a very long one, throws.</summary>
    public static VoiceText Parse(string text)
    {
        int at = 0;
        var voice = new VoiceText(number(), number(), text[at..]);
        if (voice is { Seconds: > 0 and <= MostSeconds, Channels: > 0 and <= MostChannels }) return voice;
        throw new InvalidDataException($"{voice.Seconds} seconds on {voice.Channels} channels are no voice clip");

        int number()
        {
            if (at >= text.Length || text[at] is < '1' or > '9' || at + text[at] - '0' >= text.Length) throw new InvalidDataException("this is no voice clip");
            int start = at + 1, end = at = start + text[at] - '0';
            return int.TryParse(text.AsSpan(start, end - start), out int value) ? value : -1;
        }
    }

    public string Write() => $"{(Seconds < 10 ? 1 : 2)}{Seconds}{(Channels < 10 ? 1 : 2)}{Channels}{Samples}";

    /// <summary>Takes a while: for a worker thread.</summary>
    public float[] Unpack()
        => CommonTool.byteToFloat(AudioCompress.LzmaDecompress(Convert.FromBase64String(Samples), Seconds * Channels * Rate * sizeof(float)));
}
