namespace Overdrift.Game;

/// <summary>The ladder: matches, ranks and seasons.</summary>
public sealed class LadderMessageHandler : AbstractMessageHandler
{
    public override AbstractMessage? findMessage(MsgCode code) => null;
}
