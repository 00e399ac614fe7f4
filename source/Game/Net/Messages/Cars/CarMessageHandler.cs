namespace Overdrift.Game;

/// <summary>Cars and their parts.</summary>
public sealed class CarMessageHandler : AbstractMessageHandler
{
    public override AbstractMessage? findMessage(MsgCode code) => null;
}
