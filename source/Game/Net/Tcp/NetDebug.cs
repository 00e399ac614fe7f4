namespace Overdrift.Game;

/// <summary>The network's way into the log; no mask keeps a line out.</summary>
public static class NetDebug
{
    public static void Log(string text, string mask = "None") => D.i(text);
    public static void LogError(string text, string mask = "None") => D.e(text);
    public static void LogHeartBeatTime(string text) => D.i(text);
}
