namespace Overdrift.Game;

/// <summary>Calls that wait, and a few operations on texts and paths.</summary>
public sealed class XTool : MonoSingleton<XTool>
{
    public delegate void DelayCallDelegate();

    /// <summary>Seconds of game time; 0 means the next frame.</summary>
    public static void DelayCall(float delay, DelayCallDelegate? call) => Instance.StartRoutine(callAfter(Wait.Seconds(delay), call));

    /// <summary>Once this frame is drawn.</summary>
    public static void DelayCallEndOfFrame(DelayCallDelegate? call) => Instance.StartRoutine(callAfter(Wait.EndOfFrame, call));

    static IEnumerator<object?> callAfter(Wait wait, DelayCallDelegate? call)
    {
        yield return wait;
        call?.Invoke();
    }

    /// <summary>The part after the last "/".</summary>
    public string GetNameInPath(string path) => path[(path.LastIndexOf('/') + 1)..];
    public string GetTransformPath(Node node) => node.Path;
    public int GetIntFromString(string text) => StringUtil.getIntFromString(text);

    /// <summary>Puts a file of the game where the player's own files lie, while the game goes on.</summary>
    public void CopyStreamingAssetsToPersistentAssets(string path, string name) => StartRoutine(copy(path + name));

    static IEnumerator<object?> copy(string file)
    {
        const string copying = "[XTool] CopyStreamingAssetsToPersistentAssets";
        var read = Task.Run(() => File.ReadAllBytes(Assets.FileOf(file)));
        yield return Wait.Until(() => read.IsCompleted);
        if (read.Exception?.InnerException is { } fault)
        {
            Log.Info($"{copying} WWW Error{fault.Message}");
            yield break;
        }
        var written = Task.Run(() => PlayerFiles.Write(file, read.Result, keepSpare: false));
        yield return Wait.Until(() => written.IsCompleted);
        // The line before says why.
        if (!written.Result) Log.Info($"{copying} IO Error");
    }
}
