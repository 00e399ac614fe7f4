/*
 * Converts one cell by comparing the wanted type against a fixed chain of cases. A case that
 * matches the type but cannot parse the text falls through to the shared exception at the end,
 * whose wording comes from Expected. QVParseUtil passes each part of a longer cell through here.
 */
using System.Globalization;

namespace Overdrift.Tables;

/// <summary>Turns the text of a cell into one value, whatever the machine's language.</summary>
public static class GenericityUtil
{
    /// <summary>
    /// Spaces and group separators are not allowed, so " 5" and "1,000" both fail.
    /// </summary>
    const NumberStyles Whole = NumberStyles.AllowLeadingSign;
    const NumberStyles Decimal = NumberStyles.AllowLeadingSign | NumberStyles.AllowDecimalPoint | NumberStyles.AllowExponent;

    /// <summary>Whole and decimal numbers, texts, and enumerations by exact name or number. Anything else throws.</summary>
    public static T convertType<T>(string str)
    {
        var type = typeof(T);
        var culture = CultureInfo.InvariantCulture;
        // The detour over object is needed because C# has no direct cast from string to an open T.
        if (type == typeof(string)) return (T)(object)str;
        if (type == typeof(int) && int.TryParse(str, Whole, culture, out var i)) return (T)(object)i;
        if (type == typeof(short) && short.TryParse(str, Whole, culture, out var s)) return (T)(object)s;
        if (type == typeof(byte) && byte.TryParse(str, Whole, culture, out var b)) return (T)(object)b;
        if (type == typeof(long) && long.TryParse(str, Whole, culture, out var l)) return (T)(object)l;
        // Text such as "NaN" or "1e999" can parse without giving a finite number, so it is refused
        // separately.
        if (type == typeof(float) && float.TryParse(str, Decimal, culture, out var f) && float.IsFinite(f)) return (T)(object)f;
        if (type == typeof(double) && double.TryParse(str, Decimal, culture, out var d) && double.IsFinite(d)) return (T)(object)d;
        // Enum.TryParse would combine "A,B" into one value, hence the check for commas. A number
        // is accepted even when no member has it.
        if (type.IsEnum && !str.Contains(',') && Enum.TryParse(type, str, out var e)) return (T)e;
        throw new FormatException($"\"{str}\" is not {Expected(type)}");
    }

    static string Expected(Type type) =>
        type.IsEnum ? $"one of {type.Name}: {string.Join(", ", Enum.GetNames(type))}"
        : type == typeof(float) || type == typeof(double) ? "a number"
        : type == typeof(byte) ? "a whole number from 0 to 255"
        : type == typeof(short) ? "a whole number from -32768 to 32767"
        : "a whole number";
}
