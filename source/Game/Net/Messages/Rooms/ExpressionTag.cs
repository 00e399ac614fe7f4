using System.Text;
using System.Text.RegularExpressions;

namespace Overdrift.Game;

/// <summary>A chat line that is one picture. Others may write anything into theirs: only known pictures come through, at our size.</summary>
public static partial class ExpressionTag
{
    public static string Of(string word) => $"<quad name={word} size=40 width=1 />";

    public static string Read(byte[]? line)
    {
        string text = Encoding.UTF8.GetString(line ?? []), word = Picture().Match(text).Groups["word"].Value;
        bool isKnown = DaoManager.Instance._experssionDao._expressionDic.Values.Any(known => known.expressionWord == word);
        return isKnown ? Of(word) : CommonTool.bytes2String(line);
    }

    [GeneratedRegex("^<quad name=(?<word>[^<>]+?) size=[^<>]*/>$")] private static partial Regex Picture();
}
