namespace Overdrift.Game;

/// <summary>One family of messages: makes the objects of those that arrive, and sends its requests.</summary>
public abstract class AbstractMessageHandler
{
    /// <summary>An empty message that takes this code, or nothing when it belongs to another family.</summary>
    public abstract AbstractMessage? findMessage(MsgCode code);

    /// <summary>To the server. Without a connection the request is dropped.</summary>
    protected static void send(ProtocolMessage request) => NetworkManager.Instance._tcp?._netTcpClient.send(request);

    /// <summary>Sends a request; stand-alone, the game acts on its own <paramref name="answer"/> before this returns.</summary>
    protected static void exchange(ProtocolMessage request, Func<ProtocolMessage> answer)
    {
        if (DebugConfig.s_isConsoleGame) answer().update();
        else send(request);
    }

    /// <summary>
    /// The same for what is paid already, which is asked for once. Without a connection nobody can answer: the game refuses
    /// itself, and the price goes back.
    /// </summary>
    protected static void buy<T>(ProtocolMessage request, PurchaseResponse<T> answer) where T : class, IVerdict, new()
    {
        if (!DebugConfig.s_isConsoleGame && NetworkManager.Instance._tcp is { _netTcpClient._isConnected: true })
        {
            if (OpenPayments.Instance.MayAsk(answer.Thing)) send(request);
            else CommonViewManager.Instance.showTip("正在购买，请稍候");
            return;
        }
        answer._msg.isSuccess = DebugConfig.s_isConsoleGame;
        answer.update();
    }
}
