namespace Overdrift.Game;

/// <summary>News of the connection itself.</summary>
public sealed class AsynMessageHandler : AbstractMessageHandler
{
    public override AbstractMessage? findMessage(MsgCode code) => null;
}
