namespace Overdrift.Game;

/// <summary>What one player said, as a row of its own.</summary>
public sealed class RoomChatContent
{
    const float Step = 32;

    /// <param name="room">The room's screen; the row goes below those that it has.</param>
    public RoomChatContent(Node room, string name, string said)
    {
        var row = FixedRows.Add(room.Need("ChatContents/Content")!, "UI/Prefab/MainScene/Room/ChatCont", Step)!;
        row.Need("InfoDes/PlayerName")!.Get<Text>()!.text = Text.Plain($"{name}:{said}");
    }
}
