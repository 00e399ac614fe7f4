/*
 * Stores values boxed in one dictionary, so each keeps the runtime type it was put with. The typed
 * Put methods fix that type through their parameter, and the typed getters pass through Value,
 * which compares it with the requested one. GetObject skips that check and hands out the box
 * itself. Methods without a key use defaultKey, so a bundle has room for one such argument beside
 * the named ones.
 */
namespace Overdrift.Game;

/// <summary>
/// What a view event carries and what a screen is opened with: values by key, each read back as exactly the type it
/// was put with. Putting a key twice and getting a missing one fail; another type is logged and reads as the default.
/// </summary>
public sealed class Bundle
{
    /// <summary>Holds a screen's one main argument.</summary>
    public const string defaultKey = "defaultKey";

    public Dictionary<string, object?> DataMap { get; set; } = [];

    /// <summary>Each value is read back as the type that it has here: a number for GetShort must be a short.</summary>
    public static Bundle Of(params ReadOnlySpan<(string Key, object? Value)> values)
    {
        var bundle = new Bundle();
        // A literal 5 is boxed as an int here, so GetShort would log and give its default; write
        // (short)5 for it.
        foreach (var (key, value) in values) bundle.PutObject(key, value);
        return bundle;
    }

    /// <summary>
    /// Replaces the dictionary, so whoever holds the old DataMap keeps its contents, whereas Clear
    /// empties the shared one.
    /// </summary>
    public void Init() => DataMap = [];
    public int Size() => DataMap.Count;
    public bool IsEmpty() => Size() == 0;
    public void Clear() => DataMap.Clear();
    public bool ContainsKey(string key) => DataMap.ContainsKey(key);
    /// <summary>
    /// A key that is absent is ignored. Removing first is also how a value is replaced, since the
    /// Put methods use Add, which throws on a key already present.
    /// </summary>
    public void Remove(string key) => DataMap.Remove(key);

    public void PutBoolean(string key, bool value) => DataMap.Add(key, value);
    public void PutByte(string key, byte value) => DataMap.Add(key, value);
    public void PutChar(string key, char value) => DataMap.Add(key, value);
    public void PutShort(string key, short value) => DataMap.Add(key, value);
    public void PutInt(string key, int value) => DataMap.Add(key, value);
    public void PutUint(string key, uint value) => DataMap.Add(key, value);
    public void PutLong(string key, long value) => DataMap.Add(key, value);
    public void PutFloat(string key, float value) => DataMap.Add(key, value);
    public void PutDouble(string key, double value) => DataMap.Add(key, value);
    /// <summary>
    /// A null is stored under its key: ContainsKey is then true, and reading gives the default
    /// instead of failing.
    /// </summary>
    public void Putstring(string key, string? value) => DataMap.Add(key, value);
    public void PutBooleanArray(string key, bool[]? value) => DataMap.Add(key, value);
    public void PutByteArray(string key, byte[]? value) => DataMap.Add(key, value);
    public void PutShortArray(string key, short[]? value) => DataMap.Add(key, value);
    public void PutCharArray(string key, char[]? value) => DataMap.Add(key, value);
    public void PutIntArray(string key, int[]? value) => DataMap.Add(key, value);
    public void PutLongArray(string key, long[]? value) => DataMap.Add(key, value);
    public void PutFloatArray(string key, float[]? value) => DataMap.Add(key, value);
    public void PutDoubleArray(string key, double[]? value) => DataMap.Add(key, value);
    public void PutstringArray(string key, string[]? value) => DataMap.Add(key, value);
    public void PutBundle(string key, Bundle? value) => DataMap.Add(key, value);
    public void PutObject(string key, object? value) => DataMap.Add(key, value);
    /// <summary>
    /// A second call throws unless defaultKey was removed or the bundle cleared in between.
    /// </summary>
    public void PutObject(object? value) => PutObject(defaultKey, value);

    public bool GetBoolean(string key, bool defaultValue = false) => Value(key, defaultValue);
    public byte GetByte(string key, byte defaultValue = 0) => Value(key, defaultValue);
    public char GetChar(string key, char defaultValue = '\0') => Value(key, defaultValue);
    public short GetShort(string key, short defaultValue = 0) => Value(key, defaultValue);
    public int GetInt(string key, int defaultValue = 0) => Value(key, defaultValue);
    public uint GetUint(string key, uint defaultValue = 0) => Value(key, defaultValue);
    public long GetLong(string key, long defaultValue = 0) => Value(key, defaultValue);
    public float GetFloat(string key, float defaultValue = 0) => Value(key, defaultValue);
    public double GetDouble(string key, double defaultValue = 0) => Value(key, defaultValue);

    public string? GetString(string key) => Value<string?>(key, null);
    /// <summary>
    /// The fallback covers a stored null and a value of another type; a missing key still throws
    /// inside the inner call.
    /// </summary>
    public string GetString(string key, string defaultValue) => GetString(key) ?? defaultValue;
    public bool[]? GetBooleanArray(string key) => Value<bool[]?>(key, null);
    public byte[]? GetByteArray(string key) => Value<byte[]?>(key, null);
    public short[]? GetShortArray(string key) => Value<short[]?>(key, null);
    public char[]? GetCharArray(string key) => Value<char[]?>(key, null);
    public int[]? GetIntArray(string key) => Value<int[]?>(key, null);
    public long[]? GetLongArray(string key) => Value<long[]?>(key, null);
    public float[]? GetFloatArray(string key) => Value<float[]?>(key, null);
    public double[]? GetDoubleArray(string key) => Value<double[]?>(key, null);
    public string[]? GetStringArray(string key) => Value<string[]?>(key, null);
    public Bundle? GetBundle(string key) => Value<Bundle?>(key, null);

    /// <summary>Whatever is there, of any type.</summary>
    public object? GetObject(string key) => DataMap[key];
    public object? GetObject() => GetObject(defaultKey);

    /// <summary>
    /// Shared by the typed getters. The default stands in for a null or a mismatched type, not for
    /// an absent key, so test optional keys with ContainsKey first.
    /// </summary>
    T Value<T>(string key, T defaultValue)
    {
        object? value = DataMap[key];
        if (value == null) return defaultValue;
        // Exact comparison, without numeric widening: an int 7 read by GetLong gives the default,
        // not 7. It also keeps apart int[] and uint[], which a plain type test on an object would
        // let pass for each other.
        if (value.GetType() == typeof(T)) return (T)value;
        Log.Info($"Bundle \"{key}\" holds a {value.GetType().Name}, no {typeof(T).Name}");
        return defaultValue;
    }
}
