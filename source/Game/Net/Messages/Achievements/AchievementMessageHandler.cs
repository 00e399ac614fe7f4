namespace Overdrift.Game;

/// <summary>What races and the career add to achievements.</summary>
public sealed class AchievementMessageHandler : AbstractMessageHandler
{
    public override AbstractMessage? findMessage(MsgCode code) => null;
}
