namespace Overdrift.Engine;

/// <summary>The one log. What went wrong is written to the terminal; everything goes to whoever listens, such as the <see cref="LogFile"/>.</summary>
public static class Log
{
    public enum Level { Info, Warning, Error, Exception }

    /// <summary>Called for every line, with the stack trace where there is one.</summary>
    public static event Action<Level, string, string>? Written;

    /// <summary>The terminal shows everything.</summary>
    public static bool ShowsAll { get; set; }

    /// <summary>Tests set this: a failed look-up or a callback's exception then stops at once instead of being logged.</summary>
    public static bool Strict { get; set; }

    public static void Info(string text) => Write(Level.Info, text, "");
    public static void Warning(string text) => Write(Level.Warning, text, "");

    public static void Error(string text)
    {
        if (Strict) throw new InvalidOperationException(text);
        Write(Level.Error, text, "");
    }

    /// <summary>An exception that stopped one callback and nothing else.</summary>
    public static void Exception(string where, Exception exception)
    {
        if (Strict) System.Runtime.ExceptionServices.ExceptionDispatchInfo.Throw(exception);
        Write(Level.Exception, $"{where}: {exception.GetType().Name}: {exception.Message}", exception.StackTrace ?? "");
    }

    static void Write(Level level, string text, string trace)
    {
        try
        {
            if (level > Level.Info || ShowsAll) Console.Error.WriteLine(level == Level.Info ? text : $"{level}: {text}");
            if (trace.Length > 0) Console.Error.WriteLine(trace);
        }
        catch (IOException) { /* The terminal that the game was started from is closed. */ }
        Written?.Invoke(level, text, trace);
    }
}
