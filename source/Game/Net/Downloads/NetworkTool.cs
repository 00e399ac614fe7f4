/*
 * Cuts a flat answer apart at its commas and keeps two members by name; what is missing stays
 * empty, and PostVoiceRequest passes the message on only when the code is "0".
 */
namespace Overdrift.Game;

public static class NetworkTool
{
    /// <summary>Error code and message of the voice server's answer, a flat object of plain texts without escapes.</summary>
    public static (string code, string message) Get_AudioUrl(string text)
    {
        const int quoteColonQuote = 3;
        string code = "", message = "";
        if (text.Length < 2) return (code, message);
        foreach (string part in text[1..^1].Trim().Split(','))
        {
            string member = part.Trim();
            // The search for a key starts at 1, which would throw on an empty member.
            if (member.Length == 0) continue;
            string key = untilQuote(member, 1);
            if (key is not ("errorCode" or "errorMsg")) continue;
            // For "errorCode":"0" this gives 1 + 9 + 3 = 13, the place of the 0; a space around
            // the colon would shift it.
            int start = 1 + key.Length + quoteColonQuote;
            if (start > member.Length) break;
            if (key == "errorCode") code = untilQuote(member, start);
            else message = untilQuote(member, start);
        }
        return (code, message);
    }

    static string untilQuote(string text, int start) => text.IndexOf('"', start) is >= 0 and var end ? text[start..end] : text[start..];
}
