namespace Overdrift.Game;

/// <summary>The socket to the game server.</summary>
public sealed class NetTcpClient
{
    public bool isConnected { get; private set; }

    /// <summary>Without a connection the request is dropped.</summary>
    public void send(ProtocolMessage request)
    {
        if (isConnected) Log.Info($"{(MsgCode)request.getMsgCode()}");
    }
}
