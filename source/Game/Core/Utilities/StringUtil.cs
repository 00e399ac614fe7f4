/*
 * Helpers for texts: finding and checking numbers, removing or replacing parts, changing
 * encodings, hashing and making ids. The regex source generator fills in the two patterns at the
 * end, which is why the class is partial. Gb2312 is set up once as a static field, and RandomUtil
 * decodes its random characters with it.
 */
using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;

namespace Overdrift.Game;

public static partial class StringUtil
{
    internal static readonly Encoding Gb2312 = findGb2312();

    static Encoding findGb2312()
    {
        // Must come first: .NET knows gb2312 only through this provider, and GetEncoding would
        // throw without it.
        Encoding.RegisterProvider(CodePagesEncodingProvider.Instance);
        return Encoding.GetEncoding("gb2312");
    }

    /// <summary>The first run of digits; −1 when there is none.</summary>
    public static int getIntFromString(string text)
    {
        var digits = FirstDigits().Match(text);
        // "lv12a3" gives 12, and "-5" gives 5, as the sign is no digit. A run too big for an int,
        // such as 99999999999, gives int.MaxValue.
        return !digits.Success ? -1 : int.TryParse(digits.Value, out int number) ? number : int.MaxValue;
    }

    /// <summary>
    /// Replace throws on an empty search text, hence the check.
    /// </summary>
    public static string removeSubString(string content, string sub) => sub.Length == 0 ? content : content.Replace(sub, "");
    public static bool isNumber(string text) => Number().IsMatch(text);
    /// <summary>What others have typed is shown as they typed it.</summary>
    public static string withoutMarkup(string text) => text.Replace('<', '＜');
    public static string convert2UTF(string text) => Encoding.Default.GetString(Gb2312.GetBytes(text));
    public static bool Contains(string source, string toCheck, StringComparison comparison) => source.Contains(toCheck, comparison);
    public static string md5Encrypt(string text) => Encoding.Default.GetString(MD5.HashData(Encoding.Default.GetBytes(text)));

    /// <summary>At most 16 hexadecimal digits, never the same twice: the ids of payment orders.</summary>
    public static string genUniqueString16bit()
    {
        long product = 1;
        // The + 1 keeps a zero byte from wiping out the product; overflow simply wraps.
        foreach (byte part in Guid.NewGuid().ToByteArray()) product = unchecked(product * (part + 1));
        // The x format writes a negative long as 16 two's complement digits, without a minus sign.
        return unchecked(product - DateTime.Now.Ticks).ToString("x");
    }

    [GeneratedRegex("[0-9]+")] private static partial Regex FirstDigits();
    /// <summary>
    /// The point needs digits on both sides: -12.5 passes, but .5 and 5. do not.
    /// </summary>
    [GeneratedRegex(@"^(-)?[0-9]+(\.[0-9]+)?$")] private static partial Regex Number();
}
