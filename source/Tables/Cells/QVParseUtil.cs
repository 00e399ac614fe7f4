/*
 * Splits cells at semicolons and commas and converts the parts with GenericityUtil. Vectors,
 * bounds and curve keys go through Numbers, lists through parseArray, and maps through Entries and
 * Add. An empty or null cell is no error, but its result differs: null for arrays and curves, an
 * empty collection for lists and maps, zeros for vectors. Fixed-size values need at least their
 * number of parts and ignore extra ones.
 */
using System.Globalization;
using System.Text;
using System.Numerics;

namespace Overdrift.Tables;

/// <summary>
/// The grammars of cells that hold more than one value: "a,b,c" is a list, "k,v;k,v" a map, "x,y,z" a vector.
/// Nothing is trimmed. A part that does not fit throws a <see cref="FormatException"/> that names it.
/// </summary>
public static class QVParseUtil
{
    /// <summary>One key of an animation curve.</summary>
    public readonly record struct Key(float time, float value, float inTangent, float outTangent, int tangentMode);

    const char Comma = ',';
    const char Semicolon = ';';

    /// <summary>Red, green, blue and alpha from 0 to 1, written as 0 to 255.</summary>
    public static Vector4 parseColor(string content) => Vector(content ?? "", 4) / 255;

    /// <summary>
    /// An empty cell gives the zero vector; "1,2,3" gives (1, 2).
    /// </summary>
    public static Vector2 parseVector2(string? content) => IsEmpty(content) ? default : Vector(content!, 2).AsVector2();
    public static Vector3 parseVector3(string? content) => IsEmpty(content) ? default : Vector(content!, 3).AsVector3();
    public static Vector4 parseVector4(string? content) => IsEmpty(content) ? default : Vector(content!, 4);

    public static Quaternion parseQuaternion(string? content)
    {
        var v = parseVector4(content);
        return new(v.X, v.Y, v.Z, v.W);
    }

    /// <summary>x, y, width, height.</summary>
    public static Vector4 parseRect(string? content) => parseVector4(content);

    public static (Vector3 center, Vector3 size) parseBounds(string? content)
    {
        if (IsEmpty(content)) return default;
        // The first three numbers are the center, the last three the size; fewer than six throw.
        var parts = Numbers(content!, 6);
        return (new(parts[0], parts[1], parts[2]), new(parts[3], parts[4], parts[5]));
    }

    public static Key[]? parseAnimationCurve(string? content) => IsEmpty(content) ? null : Array.ConvertAll(content!.Split(Semicolon), key =>
    {
        var parts = key.Split(Comma);
        // Checked here because Numbers below asks for only four, and parts[4] would then fail with
        // an index error that does not name the key.
        if (parts.Length < 5) throw new FormatException($"\"{key}\" is not a curve key of five numbers");
        // The fifth part is converted apart from the others because it must be whole: "0,1,0,0,2"
        // is a key, "0,1,0,0,2.5" throws.
        var n = Numbers(key, 4);
        return new Key(n[0], n[1], n[2], n[3], GenericityUtil.convertType<int>(parts[4]));
    });

    /// <summary>The keys as a cell holds them, each ended by a semicolon.</summary>
    public static string printAnimationCurveInfo(params ReadOnlySpan<Key> curve)
    {
        var text = new StringBuilder();
        // The invariant culture writes 1.5 with a point; a decimal comma would look like a
        // separator between fields.
        foreach (var key in curve)
            text.Append(CultureInfo.InvariantCulture, $"{key.time},{key.value},{key.inTangent},{key.outTangent},{key.tangentMode},;");
        return text.ToString();
    }

    /// <summary>Nothing for an empty cell, as for all arrays; lists and maps are empty then.</summary>
    public static T[]? parseArray<T>(string? content, char separator = Comma) =>
        IsEmpty(content) ? null : Array.ConvertAll(content!.Split(separator), GenericityUtil.convertType<T>);

    /// <summary>
    /// Empty parts are kept: "a,,b" gives three texts.
    /// </summary>
    public static string[]? parseStringArray(string? content, char separator = Comma) => parseArray<string>(content, separator);
    /// <summary>
    /// An empty part is no number, so "1,,2" throws.
    /// </summary>
    public static int[]? parseIntArray(string? content, char separator = Comma) => parseArray<int>(content, separator);
    public static short[]? parseShortArray(string? content, char separator = Comma) => parseArray<short>(content, separator);
    public static byte[]? parseByteArray(string? content) => parseArray<byte>(content);
    public static float[]? parseFloatArray(string? content) => parseArray<float>(content);

    public static List<short> parseShortList(string? content, char separator = Comma) => List<short>(content, separator);
    public static List<int> parseIntList(string? content) => List<int>(content, Comma);
    public static List<float> parseFloatList(string? content) => List<float>(content, Comma);
    public static List<string> parseStringList(string? content) => List<string>(content, Comma);

    /// <summary>
    /// "1,10;2,20" maps 1 to 10 and 2 to 20. A third part in an entry is ignored, and an entry with
    /// one part throws, as does the empty entry after a closing semicolon.
    /// </summary>
    public static Dictionary<K, V> parseDictionary<K, V>(string? content) where K : notnull
    {
        var map = new Dictionary<K, V>();
        foreach (var entry in Entries(content))
        {
            var parts = entry.Split(Comma);
            if (parts.Length < 2) throw new FormatException($"\"{entry}\" is not a pair \"key,value\"");
            Add(map, GenericityUtil.convertType<K>(parts[0]), GenericityUtil.convertType<V>(parts[1]));
        }
        return map;
    }

    /// <summary>A map to texts; an entry without a text maps to the empty one.</summary>
    public static Dictionary<K, string> parseSVDictionary<K>(string? content) where K : notnull
    {
        var map = new Dictionary<K, string>();
        foreach (var entry in Entries(content))
        {
            var parts = entry.Split(Comma);
            // "3;4,x" maps 3 to the empty text and 4 to "x".
            Add(map, GenericityUtil.convertType<K>(parts[0]), parts.Length > 1 ? parts[1] : "");
        }
        return map;
    }

    static void Add<K, V>(Dictionary<K, V> map, K key, V value) where K : notnull
    {
        // A repeated key throws, so that neither value is silently lost. Keys are compared after
        // conversion: as ints, "1" and "01" are the same key.
        if (!map.TryAdd(key, value)) throw new FormatException($"{key} stands twice in one cell");
    }

    /// <summary>
    /// Splitting an empty text would give one empty entry, which then fails as a pair; hence the
    /// separate case.
    /// </summary>
    static string[] Entries(string? content) => IsEmpty(content) ? [] : content!.Split(Semicolon);
    /// <summary>
    /// Turns the null that parseArray gives for an empty cell into a new, empty list.
    /// </summary>
    static List<T> List<T>(string? content, char separator) => [.. parseArray<T>(content, separator) ?? []];
    static bool IsEmpty(string? content) => string.IsNullOrEmpty(content);

    /// <summary>
    /// Serves vectors of two to four components; those not asked for are 0, and callers cut the
    /// result to their size.
    /// </summary>
    static Vector4 Vector(string content, int count)
    {
        var n = Numbers(content, count);
        return new(n[0], n[1], count > 2 ? n[2] : 0, count > 3 ? n[3] : 0);
    }

    static float[] Numbers(string content, int count)
    {
        var parts = content.Split(Comma);
        // Only too few parts are refused. Those beyond count are never converted, so "1,2,x" still
        // passes as two numbers.
        if (parts.Length < count) throw new FormatException($"\"{content}\" is not {count} numbers with commas between them");
        return Array.ConvertAll(parts[..count], GenericityUtil.convertType<float>);
    }
}
