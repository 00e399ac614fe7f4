namespace Overdrift.Game;

/// <summary>Shows a player's own picture on an image. Whoever has none, or whose picture is still on its way from the web, is a guest with a helmet.</summary>
public sealed class PlayerHead : Component
{
    /// <summary>What the image waits for.</summary>
    string address = "";

    static RoomBiz rules => BusinessManager.Instance._roomBiz;

    public static void Show(Image image, string? address) => image.Node.GetOrAdd<PlayerHead>().expect(address ?? "");

    void expect(string wanted)
    {
        bool isNew = wanted != address;
        address = wanted;
        if (look() || !isNew) return;
        show(rules.getHeadInMemory(""));
        Enabled = true;
        ProtocolControllerManager.Instance._roomProtocolController.getHead(address);
    }

    public override void OnFrame() => look();

    /// <summary>True once it is there: nothing is left to wait for.</summary>
    bool look()
    {
        if (rules.getHeadInMemory(address) is not { } head) return false;
        show(head);
        Enabled = false;
        return true;
    }

    void show(Sprite? head) => Node.Get<Image>()!.Sprite = head;
}
