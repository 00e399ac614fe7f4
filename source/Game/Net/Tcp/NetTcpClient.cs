namespace Overdrift.Game;

/// <summary>The game's end of the connection to the game server. Main thread only.</summary>
public sealed class NetTcpClient(MessageManager messages)
{
    /// <summary>Answers that give something, start a race or open a screen. Lists, seasons and other facts are taken whenever they come.</summary>
    static readonly HashSet<MsgCode> answers =
    [
        MsgCode.S2C_CAR_RANDOM_REP, MsgCode.S2C_MSG_RECEIVE_CARD_RESP, MsgCode.S2C_ACHIEVEMENT_RECEIVE_REP,
        MsgCode.S2C_MATCH_OPPONENT_REP, MsgCode.S2C_ITEM_QUERY_REP, MsgCode.S2C_ACHIEVEMENT_ENTERVIEW_REP,
    ];

    /// <summary>How often each answer is awaited.</summary>
    readonly Dictionary<MsgCode, int> awaited = [];
    ServerConnection? connection;

    public bool _isConnected => connection?.IsUp == true;

    /// <summary>
    /// Starts to connect. How it ends is told by a message: the connection is there, or lost. A prize that was asked for
    /// over the last connection may still come over this one.
    /// </summary>
    public void open(string host, int port)
    {
        connection?.Drop();
        OpenPayments.Instance.GiveUp();
        connection = new(host, port);
    }

    /// <summary>Whatever still waits is forgotten.</summary>
    public void close()
    {
        if (connection != null) Log.Info("================================Net Close");
        connection?.Drop();
        connection = null;
        awaited.Clear();
    }

    /// <summary>Without a connection the request is dropped.</summary>
    public void send(ProtocolMessage request)
    {
        if (request.type != NetTipType.NoTip)
            CommonViewManager.Instance.showWaitViewDelay(true, BusinessManager.Instance._roomBiz.getNetDes(request.type));
        if (!_isConnected) return;
        send(request.encode());
        var answer = (MsgCode)(request.getMsgCode() + 1);
        awaited[answer] = awaited.GetValueOrDefault(answer) + 1;
    }

    public void send(ByteBuffer frame)
    {
        if (_isConnected) connection!.sendPacket(frame.toBytes());
    }

    /// <summary>Acts on everything that has arrived. A message that cannot be read costs only itself.</summary>
    public void dispatch()
    {
        var current = connection;
        for (int left = current?.Waiting ?? 0; left > 0 && connection == current && current!.Take(out var result); left--)
        {
            var code = (MsgCode)result.m_usMsgCode;
            switch (Tcp.findMessage(code))
            {
                case ProtocolMessage message when read(message, result):
                    if (isWelcome(code, message.Receipt)) Loop.Guard($"{code}", () => messages.addMessage(message));
                    else Log.Warning($"{code} answers nothing");
                    break;
                case AsynchronizedMessage news:
                    news._asynMsg = result.m_AsynMsg;
                    Loop.Guard($"{code}", () => news.update());
                    break;
            }
        }
    }

    /// <summary>An answer that nobody awaits could pay twice. Prizes with a receipt come whenever they can.</summary>
    bool isWelcome(MsgCode code, ulong receipt)
    {
        bool isAwaited = awaited.GetValueOrDefault(code) > 0;
        if (isAwaited) awaited[code]--;
        return receipt != 0 ? Receipts.Book(receipt) : isAwaited || !answers.Contains(code);
    }

    /// <summary>False for a body that is none.</summary>
    internal static bool read(ProtocolMessage message, NetReceiveResult result)
    {
        var body = new ByteBuffer();
        body.writeBytesArr(result.m_Data);
        try { message.decode(body); }
        catch (Exception e)
        {
            Log.Warning($"{(MsgCode)result.m_usMsgCode} cannot be read: {e.Message}");
            return false;
        }
        return true;
    }
}
