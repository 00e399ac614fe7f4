/*
 * Shows battery, ping and network signs below one node, all hidden at first. A server answer comes
 * in through beat, which writes the ping and then runs refresh; refresh can also be called alone
 * and asks the device for the rest. The network state is read before the signal level, because the
 * level's picture depends on it. The last values are kept, so that an unchanged reading touches no
 * sign.
 */
using System.Globalization;

namespace Overdrift.Game;

/// <summary>How good the line and how full the battery is. Signs change only when there is something new to say.</summary>
public sealed class PhoneSigns
{
    const int Levels = 3;

    readonly Text _electricity, _ping;
    readonly Image _wifi, _noWifi;
    float _lastEletricity;
    int _lastLevel = -1;
    NetworkState? _lastNetState;

    static IDeviceInfo device => PlatformManager.Instance._deviceInfo;

    public PhoneSigns(Node signs)
    {
        (_electricity, _ping) = (signs.Need("Electricity/Text")!.Get<Text>()!, signs.Need("Ping/Text")!.Get<Text>()!);
        (_wifi, _noWifi) = (signs.Need("Wify")!.Get<Image>()!, signs.Need("NoWify")!.Get<Image>()!);
        foreach (var sign in (ReadOnlySpan<Component>)[_electricity, _ping, _wifi, _noWifi]) sign.Node.Active = false;
        // Units and pictures without their value would hang in the air.
        _ping.Node.Parent!.Active = _electricity.Node.Parent!.Active = false;
    }

    /// <summary>The server has answered, after so many milliseconds.</summary>
    public void beat(float way)
    {
        _ping.text = MathF.Round(way).ToString(CultureInfo.InvariantCulture);
        _ping.Node.Active = _ping.Node.Parent!.Active = true;
        refresh();
    }

    public void refresh()
    {
        refreshReceivableNetworkState();
        refreshEletricity();
        refreshLevel();
    }

    /// <summary>
    /// A new state also sets the last level back to -1, so that refreshLevel draws again on the
    /// other image even if the number is the same. Without a network both images are off.
    /// </summary>
    void refreshReceivableNetworkState()
    {
        var state = device.getNetworkState();
        if (state == _lastNetState) return;
        (_lastNetState, _lastLevel) = (state, -1);
        (_wifi.Node.Active, _noWifi.Node.Active) = (state == NetworkState.Local, state == NetworkState.Carrier);
        if (state == NetworkState.None) Log.Info("NO NETWORK");
    }

    void refreshLevel()
    {
        int level = device.getWifiLevel();
        if (_lastNetState is null or NetworkState.None || level == _lastLevel) return;
        _lastLevel = level;
        // A level outside 1 to 3 has no picture; the one shown before stays.
        if (level is < 1 or > Levels) return;
        var (sign, name) = _lastNetState == NetworkState.Local ? (_wifi, "Room_Wifi") : (_noWifi, "Room_Mobile");
        // Pictures count from 0: level 3 on Wi-Fi loads "Room_Wifi2.png".
        sign.Sprite = TextureAtlasManager.Instance.loadAtlasSprite(TextureAtlasManager.ATLAS_ROOM_VIEW, $"{name}{level - 1}.png");
    }

    void refreshEletricity()
    {
        float level = device.getBatteryLevel();
        if (level == _lastEletricity) return;
        _lastEletricity = level;
        // The percent format multiplies by 100, so 0.57 reads "57%".
        _electricity.text = level.ToString("0%", CultureInfo.InvariantCulture);
        _electricity.Node.Active = _electricity.Node.Parent!.Active = true;
    }
}
