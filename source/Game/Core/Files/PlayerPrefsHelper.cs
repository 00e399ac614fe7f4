using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Overdrift.Game;

/// <summary>The player's state by key: objects as JSON text, plain texts and numbers.</summary>
public static class PlayerPrefsHelper
{
    /// <summary>Where a text is kept that can no longer be read.</summary>
    const string Damaged = ".damaged";

    static readonly JsonSerializerOptions json = new()
    {
        IncludeFields = true,
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    };

    /// <summary>False, and nothing changed, without a key or an object.</summary>
    public static bool Save<T>(string key, T? t)
    {
        if (string.IsNullOrEmpty(key) || t == null) return false;
        Preferences.Set(key, JsonSerializer.Serialize(t, json));
        return true;
    }

    /// <summary>Null (or zero) when there is nothing to read. A damaged text is kept aside, so that the game can go on from its defaults.</summary>
    public static T? Get<T>(string key)
    {
        string text = Preferences.Text(key);
        if (text.Length == 0) return default;
        try { return JsonSerializer.Deserialize<T>(text, json); }
        catch (JsonException e)
        {
            Log.Warning($"saved \"{key}\" is damaged and kept aside: {e.Message}");
            Preferences.Set(key + Damaged, text);
            Preferences.Remove(key);
            return default;
        }
    }

    public static void SaveString(string key, string value) => Preferences.Set(key, value);
    public static string GetString(string key) => Preferences.Text(key);
    public static void SaveInt(string key, int value) => Preferences.Set(key, value);
    public static int GetInt(string key) => Preferences.Number(key);
    public static void SaveBool(string key, bool value) => Preferences.Set(key, value ? 1 : 0);
    public static bool GetBool(string key) => Preferences.Number(key) == 1;
    public static void Delete(string key) => Preferences.Remove(key);
    public static void DeleteAll() => Preferences.Clear();
}
