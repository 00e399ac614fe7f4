namespace Overdrift.Tables;

/// <summary>How tables reach their bytes. The game points these at its own file look-up and log before it loads anything.</summary>
public static class DataFiles
{
    /// <summary>The bytes of a path such as "System/prop_data.qv", or nothing.</summary>
    public static Func<string, byte[]?> Read = path => File.Exists(path) ? File.ReadAllBytes(path) : null;

    /// <summary>A fresh file to write to, or nothing when it cannot be opened.</summary>
    public static Func<string, Stream?> Write = File.Create;

    public static Action<string> LogError = Console.Error.WriteLine;
    public static Action<string> LogInfo = Console.WriteLine;
}
