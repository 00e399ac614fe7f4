/*
 * Wires up the lobby's panel for races in the local network and passes what is typed there to
 * HostPRC. A race takes a fixed order: one device creates a host, others refresh the list and
 * connect by a name found in it, then the host starts the race. Outcomes come back as tips or,
 * after a search, through refreshHostView.
 */
namespace Overdrift.Game;

/// <summary>Races in the local network, which developers start from the lobby.</summary>
public sealed partial class MainView
{
    static HostPRC network => HostPRC.Instance;

    InputField _inputData = null!;

    void initLan()
    {
        _viewObj.Need("LANPVP")!.Active = DebugConfig.ShowsTools;
        _inputData = find<InputField>("LANModel/InputData");
        listen("LANPVP", () => toggle("LANModel"));
        listen("LANModel/RefreshHost", () => network.refresh(refreshHostView));
        listen("LANModel/PVP", pvpTest);
        listen("LANModel/CreateHost", createHost);
        listen("LANModel/ConnectHost", connectHost);
        listen("LANModel/Leave", () => network.disconnect());
        listen("LANModel/Send2Host", send2Host);
    }

    string typed(string field) => find<InputField>("LANModel/" + field).text;

    void createHost()
    {
        // An empty name ends it without a tip; the info text may be empty.
        string name = typed("HostNameInput");
        if (name == "") return;
        tell(network.createHost(name, typed("HostInfoInput")) ? $"创建主机{name}成功!" : "创建主机失败");
    }

    void connectHost()
    {
        string name = typed("ConnectInput");
        // Only names in _hostMap can be joined, so a refresh that finds the host has to come
        // first.
        if (network._hostMap.ContainsKey(name)) network.connectToHost(name);
        else tell("请先搜索主机");
    }

    static void pvpTest()
    {
        // The host check comes first, so a device that is not host never reaches startLoadResBC; a
        // false from that call becomes the second tip.
        if (!network.isHost) tell("请先创建主机");
        else if (!HostController.Instance.startLoadResBC()) tell("上一场比赛还没有结束");
    }

    /// <summary>Whoever has typed none of them, or still the name of one who has left, joins the first.</summary>
    void refreshHostView()
    {
        // This runs as the callback of a search, and the lobby may be gone by the time it comes.
        if (!_viewObj.IsAlive()) return;
        find<Text>("LANModel/HostList/Text").text = string.Concat(network._hostMap.Select(static host =>
            $"\n主机名:{host.Key}, 玩家数:{host.Value.ConnectedPlayers}/{host.Value.PlayerLimit}, 房间信息:{host.Value.Comment}"));
        // With hosts A and B found, a typed B stays, while C or an empty field becomes the first
        // key. With none found the field is left alone.
        if (network._hostMap.Count == 0) tell("找到的主机已有人加入，请主机重新创建");
        else if (!network._hostMap.ContainsKey(typed("ConnectInput"))) find<InputField>("LANModel/ConnectInput").text = network._hostMap.Keys.First();
    }

    void send2Host()
    {
        if (_inputData.text == "") return;
        Log.Info("inputData=" + _inputData.text);
        // The text is written with writeString into a ByteBuffer, so the receiver has to read it
        // back as a string in the same format.
        var text = new ByteBuffer();
        text.writeString(_inputData.text);
        network.send2All(text.toBytes());
    }

    static void tell(string text) => CommonViewManager.Instance.showTip(text);
}
