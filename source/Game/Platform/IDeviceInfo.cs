/*
 * Sets out the device facts that the game asks for through PlatformManager, whose init has to
 * supply an implementation before the first question. IAnalytics, for one, takes channel, device
 * id and version name from here.
 */
namespace Overdrift.Game;

public enum CpuFeatureType { UNKNOWN, VFP, VFPV3, NEON }

public enum NetworkState { None, Carrier, Local }

/// <summary>Facts of the device that the game runs on. Memory and disk sizes are in megabytes, frequencies in GHz.</summary>
public interface IDeviceInfo
{
    string getDeviceId();
    string getDeviceProducer();
    string getDeviceModel();
    string getCpuModel();
    string getCpuArchitectureType();
    CpuFeatureType getCpuFeature();
    int getCpuCoresNum();
    float getCpuMaxFreq();
    float getCpuMinFreq();
    float getCpuCurFreq();
    float getCpuTotalFreq();
    /// <summary>
    /// The size is a short, so in megabytes the largest that fits is 32767, just under 32 GB; the
    /// same holds for the other short sizes below.
    /// </summary>
    short getTotalMemory();
    short getRemainMemory();
    short getRomTotalSize();
    NetworkState getNetworkState();
    short getRomRemainSize();
    short getSDCardTotalSize();
    short getSDCardRemainSize();
    string getGpuModel();
    string getGpuVendor();
    string getGpuVersion();
    long getGpuMemorySize();
    string getSystemVersion();
    string getSDKVersion();
    string getResolution();
    string getMacAddress();
    string getOperatorType();
    string getPhoneNumber();
    string getIpAddress4G();
    string getIpAddressWifi();
    long getNetworkTime();
    string getChannelId();
    string getAppVersionName();
    string getAppVersionCode();
    short getCurMemory();
    int getWifiLevel();
    float getBatteryLevel();
}
