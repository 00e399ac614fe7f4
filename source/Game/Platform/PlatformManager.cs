namespace Overdrift.Game;

/// <summary>The one place where the game finds its platform: facts, messages, services.</summary>
public sealed class PlatformManager : Singleton<PlatformManager>
{
    /// <summary>All of these are there from the loader's third step on.</summary>
    public IDeviceInfo _deviceInfo { get; private set; } = null!;
    public IUIThread _mainUIThread { get; private set; } = null!;
    public ISDKBridge _sdkBridge { get; private set; } = null!;
    public IAnalytics _analytics { get; } = new();
    AndroidScreenAdapter _androidScreenAdapter = null!;

    public void init()
    {
        _deviceInfo = new DeviceInfoDesktopImpl();
        _mainUIThread = new DesktopUIThread();
        _androidScreenAdapter = new();
        _sdkBridge = new SDKBridgeDesktopImpl();
    }

    public IUIThread runOnUIThread() => _mainUIThread;

    /// <summary>Draws 3D pictures no larger than the graphics card can fill.</summary>
    public void screenAdapter() => _androidScreenAdapter.adapter();

    public static bool IsMobilePlatform => OperatingSystem.IsAndroid() || OperatingSystem.IsIOS();
    public static bool IsDevelopmentMode => !IsMobilePlatform;

    public void Dispose() => GC.Collect();
}
