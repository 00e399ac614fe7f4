namespace Overdrift.Game;

/// <summary>What machines can draw, and where the mini-map sits on their screens.</summary>
public sealed class DeviceDao
{
    public List<DeviceData> _deviceList { get; } = [];
    public List<ResolutionData> _resolutionList { get; } = [];

    public void loadDeviceData() => _deviceList.AddRange(TableFile.Load<DeviceData>("Device/device_quality_data.qv"));
    public void loadResolutionData() => _resolutionList.AddRange(TableFile.Load<ResolutionData>("Device/resolution_data.qv"));
}
