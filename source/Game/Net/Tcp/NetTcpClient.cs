namespace Overdrift.Game;

/// <summary>The game's end of the connection to the game server. Main thread only.</summary>
public sealed class NetTcpClient(MessageManager messages)
{
    ServerConnection? connection;

    public bool _isConnected => connection?.IsUp == true;

    /// <summary>Starts to connect. How it ends is told by a message: the connection is there, or lost.</summary>
    public void open(string host, int port)
    {
        close();
        connection = new(host, port);
    }

    /// <summary>Whatever still waits is forgotten.</summary>
    public void close()
    {
        connection?.Drop();
        connection = null;
    }

    /// <summary>Without a connection the request is dropped.</summary>
    public void send(ProtocolMessage request)
    {
        if (request.type != NetTipType.NoTip)
            CommonViewManager.Instance.showWaitViewDelay(true, BusinessManager.Instance._roomBiz.getNetDes(request.type));
        send(request.encode());
    }

    public void send(ByteBuffer frame)
    {
        if (_isConnected) connection!.Send(frame.toBytes());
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
                    Loop.Guard($"{code}", () => messages.addMessage(message));
                    break;
                case AsynchronizedMessage news:
                    news._asynMsg = result.m_AsynMsg;
                    Loop.Guard($"{code}", () => news.update());
                    break;
            }
        }
    }

    static bool read(ProtocolMessage message, NetReceiveResult result)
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
