using System.Security.Cryptography;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Overdrift.Engine;

/// <summary>
/// Preferences as readable JSON whose first line holds a checksum of all that follows: not one bit changes unnoticed.
/// Whoever edits such a file takes the checksum out. Files without one are read as they are.
/// </summary>
static class PreferencesFormat
{
    const string SumKey = "Checksum";
    const int SumBytes = 8;

    static readonly JsonSerializerOptions readable = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping, WriteIndented = true };
    static readonly byte[] mark = Encoding.ASCII.GetBytes($"{{ \"{SumKey}\": \"");

    public static byte[] Write(Dictionary<string, object> values)
    {
        var rest = JsonSerializer.SerializeToUtf8Bytes(values, readable).AsSpan(1);
        return [.. Head(rest), .. rest];
    }

    static byte[] Head(ReadOnlySpan<byte> rest)
        => [.. mark, .. Encoding.ASCII.GetBytes(Convert.ToHexStringLower(SHA256.HashData(rest)[..SumBytes])), (byte)'"', (byte)','];

    /// <summary>Texts and whole numbers; anything else is left out. Throws when the file is damaged.</summary>
    public static Dictionary<string, object> Read(byte[] bytes)
    {
        int length = mark.Length + 2 * SumBytes + 2;
        if (IsMarked(bytes) && (bytes.Length < length || !bytes.AsSpan(0, length).SequenceEqual(Head(bytes.AsSpan(length)))))
            throw new FormatException("its checksum is wrong");

        var values = new Dictionary<string, object>();
        Add(values, bytes);
        return values;
    }

    /// <summary>What is left of a damaged file: each entry stands on a line of its own. Null when there is nothing.</summary>
    public static Dictionary<string, object>? Salvage(byte[] bytes)
    {
        var values = new Dictionary<string, object>();
        foreach (var line in bytes.AsSpan().Split((byte)'\n'))
        {
            try { Add(values, [(byte)'{', .. bytes.AsSpan(line).TrimEnd("\r,"u8), (byte)'}']); }
            catch (Exception e) when (e is JsonException or InvalidOperationException) { }
        }
        return values.Count > 0 ? values : null;
    }

    static void Add(Dictionary<string, object> values, byte[] json)
    {
        using var file = JsonDocument.Parse(json, new() { AllowTrailingCommas = true });
        foreach (var entry in file.RootElement.EnumerateObject())
        {
            if (entry.NameEquals(SumKey)) continue;
            if (entry.Value.ValueKind == JsonValueKind.String) values[entry.Name] = entry.Value.GetString()!;
            else if (entry.Value.ValueKind == JsonValueKind.Number && entry.Value.TryGetInt32(out int number)) values[entry.Name] = number;
            else Log.Warning($"\"{entry.Name}\" is neither text nor whole number and left out");
        }
    }

    /// <summary>Damage may have hit the mark itself: half of it will do.</summary>
    static bool IsMarked(byte[] bytes)
    {
        int same = 0;
        for (int i = 0; i < mark.Length && i < bytes.Length; i++)
            if (bytes[i] == mark[i]) same++;
        return 2 * same > mark.Length;
    }
}
