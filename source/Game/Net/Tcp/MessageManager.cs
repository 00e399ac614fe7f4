namespace Overdrift.Game;

/// <summary>Runs messages at once, or when their delay is over.</summary>
public sealed class MessageManager
{
    readonly List<AbstractMessage> _delayMessageList = [];

    public void addMessage(AbstractMessage message)
    {
        if (message.immediatelyRun()) message.update();
        else _delayMessageList.Add(message);
    }

    public void update() => _delayMessageList.RemoveAll(static message => message.updateDelayTime() && !message.update());
}
