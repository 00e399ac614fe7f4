namespace Overdrift.Game;

/// <summary>Switches of the whole program; <see cref="GhostDataForDesgin.init"/> sets them at the start.</summary>
public static class DebugConfig
{
    /// <summary>Developer mode: test extras in the saved state, auto-drive in every race.</summary>
    public static bool s_isDebugMode;
    public static bool s_isShowDeviceDialog;
    /// <summary>The lobby shows the buttons with which its makers try things. The program's start sets it.</summary>
    public static bool ShowsTools { get; set; }
    public static int s_maxStageCount = 12;
    public static bool s_isShowFps;
    /// <summary>Race messages go over the local network's host.</summary>
    public static bool s_isHostMode;
    /// <summary>Stand-alone: requests are answered on this machine, nothing is sent.</summary>
    public static bool s_isConsoleGame = true;
    public static SettingConstant.LanguageType language = SettingConstant.LanguageType.CHINESE;
}
