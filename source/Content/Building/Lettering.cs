using SkiaSharp;

namespace Overdrift.Content;

/// <summary>The font of words that become pictures.</summary>
static class Lettering
{
    /// <summary>Where the game's own font is missing, any other that knows Chinese.</summary>
    public static SKTypeface Face(SKFontStyle style) =>
        SKFontManager.Default.MatchFamily("Noto Sans CJK SC", style)
        ?? SKFontManager.Default.MatchCharacter(null, style, ["zh-Hans"], '中')
        ?? SKTypeface.Default;
}
