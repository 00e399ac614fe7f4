namespace Overdrift.Game;

/// <summary>Rooms in which players meet.</summary>
public sealed class RoomMessageHandler : AbstractMessageHandler
{
    public override AbstractMessage? findMessage(MsgCode code) => null;
}
