/*
 * Turns packed hex numbers, written codes and a fixed table of names into colour vectors; Parse
 * throws where TryParse returns false.
 */
using System.Globalization;
using System.Numerics;

namespace Overdrift.Engine;

/// <summary>Colours of the interface: red, green, blue and cover, 0 to 1, as a screen shows them.</summary>
public static class Colors
{
    static readonly Dictionary<string, Vector4> names = new(StringComparer.OrdinalIgnoreCase)
    {
        ["white"] = Hex(0xFFFFFF), ["black"] = Hex(0), ["clear"] = default, ["red"] = Hex(0xFF4438), ["green"] = Hex(0x4BE39A),
        ["blue"] = Hex(0x3D8BFF), ["cyan"] = Hex(0x2BE0FF), ["yellow"] = Hex(0xFFC21A), ["orange"] = Hex(0xFF9A1F),
        ["violet"] = Hex(0xA66BFF), ["purple"] = Hex(0xA66BFF), ["grey"] = Hex(0x8794B8), ["gray"] = Hex(0x8794B8),
        ["mist"] = Hex(0xB4C2E6), ["night"] = Hex(0x0B1026), ["sun"] = Hex(0xFFC21A),
    };

    /// <summary>
    /// Only the lowest 24 bits count, red on top: 0xFF9A1F gives about (1, 0.604, 0.122), with
    /// cover passed apart.
    /// </summary>
    public static Vector4 Hex(uint rgb, float cover = 1) => new((rgb >> 16 & 255) / 255f, (rgb >> 8 & 255) / 255f, (rgb & 255) / 255f, cover);

    /// <summary>"#RRGGBB", "#RRGGBBAA", "#RGB" or a name.</summary>
    public static bool TryParse(ReadOnlySpan<char> text, out Vector4 color)
    {
        text = text.Trim().Trim('"');
        color = default;
        if (text.Length == 0) return false;
        // Looks the span up without making a string, ignoring case; an unknown name leaves the
        // colour all zero.
        if (text[0] != '#') return names.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(text, out color);
        var digits = text[1..];
        if (!uint.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint value)) return false;
        // The count of digits decides, not the value, so leading zeros matter; four digits, for
        // instance, are refused.
        switch (digits.Length)
        {
            // Each digit is doubled: "#F80" becomes 0xFF8800.
            case 3: color = Hex((value >> 8 & 15) * 0x110000 | (value >> 4 & 15) * 0x1100 | (value & 15) * 0x11); return true;
            case 6: color = Hex(value); return true;
            // The last two digits are cover: "#FF000080" is red at 128/255, about 0.5.
            case 8: color = Hex(value >> 8, (value & 255) / 255f); return true;
            default: return false;
        }
    }

    public static Vector4 Parse(string text)
        => TryParse(text, out var color) ? color : throw new FormatException("a colour is written #RRGGBB, #RRGGBBAA or by its name");
}
