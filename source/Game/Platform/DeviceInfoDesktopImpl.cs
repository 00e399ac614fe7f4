using System.Runtime.InteropServices;

namespace Overdrift.Game;

/// <summary>The facts of a desktop machine. What only a phone has reads as empty.</summary>
public sealed class DeviceInfoDesktopImpl : IDeviceInfo
{
    const string IdKey = "deviceId", Channel = "2000", NoNumber = "0";

    /// <summary>Made up on the first run; says nothing about the machine or its owner.</summary>
    public string getDeviceId()
    {
        if (PlayerPrefsHelper.GetString(IdKey).Length == 0) PlayerPrefsHelper.SaveString(IdKey, Guid.NewGuid().ToString("N"));
        return PlayerPrefsHelper.GetString(IdKey);
    }

    public string getDeviceProducer() => "";
    public string getDeviceModel() => "Desktop";
    public string getCpuModel() => Machine.Processor;
    public string getCpuArchitectureType() => RuntimeInformation.ProcessArchitecture.ToString();
    public CpuFeatureType getCpuFeature() => RuntimeInformation.ProcessArchitecture == Architecture.Arm64 ? CpuFeatureType.NEON : CpuFeatureType.UNKNOWN;
    public int getCpuCoresNum() => Machine.Cores;
    public float getCpuMaxFreq() => Machine.Frequency;
    public float getCpuMinFreq() => Machine.Frequency;
    /// <summary>What it can reach: a resting desktop must not be graded by its rest.</summary>
    public float getCpuCurFreq() => Machine.Frequency;
    public float getCpuTotalFreq() => getCpuCoresNum() * getCpuMaxFreq();
    public short getTotalMemory() => fit(Machine.MegaBytes);
    public short getRemainMemory() => fit(Machine.FreeMegaBytes);
    public short getCurMemory() => fit(Machine.UsedMegaBytes);
    public short getRomTotalSize() => fit(Machine.DiskMegaBytes.All);
    public short getRomRemainSize() => fit(Machine.DiskMegaBytes.Free);
    public short getSDCardTotalSize() => 0;
    public short getSDCardRemainSize() => 0;
    /// <summary>Alone, the game is its own server and always reached.</summary>
    public NetworkState getNetworkState() => DebugConfig.s_isConsoleGame || Machine.HasNetwork ? NetworkState.Local : NetworkState.None;
    public string getGpuModel() => Machine.Graphics.Name;
    public string getGpuVendor() => Machine.Graphics.Vendor;
    public string getGpuVersion() => Machine.Graphics.Version;
    public long getGpuMemorySize() => Machine.Graphics.MegaBytes;
    public string getSystemVersion() => RuntimeInformation.OSDescription;
    public string getSDKVersion() => Environment.Version.ToString();
    public string getResolution() => $"{Screen.Width}*{Screen.Height}";
    public string getMacAddress() => "";
    public string getOperatorType() => "";
    public string getPhoneNumber() => NoNumber;
    public string getIpAddress4G() => "";
    public string getIpAddressWifi() => "";
    public long getNetworkTime() => DateTimeUtil.GetTimestampMS();
    public string getChannelId() => Channel;
    public string getAppVersionName() => typeof(Launcher).Assembly.GetName().Version!.ToString(3);
    public string getAppVersionCode() => "1";
    public int getWifiLevel() => 3;
    public float getBatteryLevel() => Machine.Battery;

    /// <summary>More than the largest short is still much, not less than nothing.</summary>
    static short fit(int megaBytes) => (short)Math.Min(megaBytes, short.MaxValue);
}
