using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Overdrift.Engine;

/// <summary>
/// Texts and whole numbers by key, kept across runs in one file. Changes are written at the end of the frame by a
/// thread of their own, so that saving never holds up a picture; <see cref="Flush"/> waits until they are on the disk.
/// Without a file (tests) they live in memory.
/// </summary>
public static class Preferences
{
    static readonly Dictionary<string, JsonNode> values = [];
    static readonly JsonSerializerOptions readable = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping, WriteIndented = true };
    static readonly object writing = new();
    static string? file;
    static bool changed;
    static volatile bool failed;
    static byte[]? next;
    static Task writer = Task.CompletedTask;

    /// <summary>Reads the file of this name among the player's files and writes there from now on; null forgets all and stays in memory.</summary>
    public static void Open(string? name)
    {
        Flush();
        (file, changed, failed) = (name, false, false);
        values.Clear();
        if (name == null || PlayerFiles.Read(name, Parse) is not { } saved) return;
        foreach (var (key, value) in saved) values[key] = value;
    }

    static Dictionary<string, JsonNode> Parse(byte[] bytes)
    {
        var saved = new Dictionary<string, JsonNode>();
        foreach (var (key, value) in JsonNode.Parse(bytes)!.AsObject())
            saved[key] = value!.GetValueKind() is JsonValueKind.String or JsonValueKind.Number ? value : throw new FormatException($"\"{key}\" is neither text nor number");
        return saved;
    }

    /// <summary>The default also for a key that holds a number.</summary>
    public static string Text(string key, string otherwise = "") => values.GetValueOrDefault(key) is JsonValue v && v.TryGetValue(out string? text) ? text : otherwise;
    /// <summary>The default also for a key that holds a text.</summary>
    public static int Number(string key, int otherwise = 0) => values.GetValueOrDefault(key) is JsonValue v && v.TryGetValue(out int number) ? number : otherwise;

    public static void Set(string key, string text) => Set(key, JsonValue.Create(text));
    public static void Set(string key, int number) => Set(key, JsonValue.Create(number));

    static void Set(string key, JsonNode value)
    {
        values[key] = value;
        Changed();
    }

    public static void Remove(string key)
    {
        if (values.Remove(key)) Changed();
    }

    public static void Clear()
    {
        values.Clear();
        Changed();
    }

    static void Changed()
    {
        if (changed || file == null) return;
        changed = true;
        Loop.AtFrameEnd(Write);
    }

    static void Write()
    {
        if (!changed || file is not { } name) return;
        changed = false;
        byte[] bytes = JsonSerializer.SerializeToUtf8Bytes(values, readable);
        lock (writing)
        {
            bool idle = next == null;
            next = bytes;
            // A writer that is still at it takes the newest version when it gets there.
            if (idle) writer = writer.ContinueWith(_ => WriteNext(name), TaskScheduler.Default);
        }
    }

    static void WriteNext(string name)
    {
        byte[] bytes;
        lock (writing) (bytes, next) = (next!, null);
        failed = !PlayerFiles.Write(name, bytes);
    }

    /// <summary>Returns when all changes are on the disk.</summary>
    public static void Flush()
    {
        writer.Wait();
        changed |= failed;
        Write();
        writer.Wait();
    }
}
