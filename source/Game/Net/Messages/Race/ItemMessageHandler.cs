namespace Overdrift.Game;

/// <summary>Items in online races: no message of theirs arrives.</summary>
public sealed class ItemMessageHandler : AbstractMessageHandler
{
    public override AbstractMessage? findMessage(MsgCode code) => null;
}
