namespace Overdrift.Game;

/// <summary>Shows the player every error line in a dialog of the system, when it is switched on.</summary>
public sealed class ExceptionHandler : Component
{
    /// <summary>Read once, when the component is made.</summary>
    public static bool _isHandler = true;

    /// <summary>What goes wrong with the dialog itself must not call for another one.</summary>
    bool showing;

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
        if (type is not (Log.Level.Error or Log.Level.Exception) || showing) return;
        showing = true;
        try { show(type, logString, stackTrace); }
        finally { showing = false; }
    }

    void show(Log.Level type, string logString, string stackTrace)
    {
        string text = $"[time]:{DateTime.Now}\r\n [type]:{type}\r\n[exception message]:{logString}\r\n[stack trace]:{stackTrace}\r\n";
        PlatformManager.Instance._mainUIThread?.showSimpleDialog("LOG信息", text, "哦");
        if (_isQuitWhenException) Loop.AskToQuit();
    }
}
