namespace Overdrift.Game;

/// <summary>Purchases and cards.</summary>
public sealed class ShopMessageHandler : AbstractMessageHandler
{
    public override AbstractMessage? findMessage(MsgCode code) => null;
}
