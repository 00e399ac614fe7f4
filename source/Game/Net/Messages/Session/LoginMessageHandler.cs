namespace Overdrift.Game;

/// <summary>Logging in, and staying there.</summary>
public sealed class LoginMessageHandler : AbstractMessageHandler
{
    public override AbstractMessage? findMessage(MsgCode code) => null;
}
