namespace Overdrift.Game;

/// <summary>What waits for the main thread: the body of a frame, or news of the connection as a text.</summary>
public readonly record struct NetReceiveResult(ushort m_usMsgCode, byte[] m_Data, string m_AsynMsg)
{
    public NetReceiveResult(MsgCode code, string text) : this((ushort)code, [], text) { }
}
