namespace Overdrift.Game;

/// <summary>Races that several machines drive together.</summary>
public sealed class RaceMessageHandler : AbstractMessageHandler
{
    public override AbstractMessage? findMessage(MsgCode code) => null;
}
