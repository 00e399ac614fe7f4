namespace Overdrift.Game;

/// <summary>Shows the player every error line in a dialog of the system, when it is switched on.</summary>
public sealed class ExceptionHandler : Component
{
    /// <summary>Read once, when the component is made.</summary>
    public static bool _isHandler = true;

    /// <summary>Quits the game after showing a dialog.</summary>
    public bool _isQuitWhenException { get; set; }

    public override void OnCreated()
    {
        if (_isHandler) Log.Written += Handler;
    }

    public override void OnDestroyed() => OnDestory();
    public void OnDestory() => Log.Written -= Handler;

    public void Handler(Log.Level type, string logString, string stackTrace)
    {
        if (type is not (Log.Level.Error or Log.Level.Exception)) return;
        string text = $"[time]:{DateTime.Now}\r\n [type]:{type}\r\n[exception message]:{logString}\r\n[stack trace]:{stackTrace}\r\n";
        PlatformManager.Instance._mainUIThread?.showSimpleDialog("LOG信息", text, "哦");
        if (_isQuitWhenException) Loop.AskToQuit();
    }
}
