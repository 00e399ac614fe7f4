namespace Overdrift.Game;

/// <summary>Shows the last lines of the log on its text.</summary>
public sealed class LogConsole : Component
{
    const int Lines = 7;

    static readonly Queue<string> lines = new();

    /// <summary>Empties every console.</summary>
    public static void Clear()
    {
        lock (lines) lines.Clear();
    }

    public override void OnCreated()
    {
        Clear();
        Log.Written += Note;
    }

    public override void OnDestroyed() => Log.Written -= Note;

    /// <summary>Any thread may write to the log.</summary>
    static void Note(Log.Level level, string text, string trace)
    {
        lock (lines)
        {
            lines.Enqueue(text);
            if (lines.Count > Lines) lines.Dequeue();
        }
    }

    public override void OnLateFrame()
    {
        lock (lines) Node.Get<Text>()!.text = string.Join('\n', lines);
    }
}
