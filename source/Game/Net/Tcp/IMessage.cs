namespace Overdrift.Game;

/// <summary>Something exchanged with the game server.</summary>
public interface IMessage
{
    ushort getMsgCode();
    void setMsgCode(ushort code);
    void decode(ByteBuffer buffer);
    ByteBuffer encode();
    bool update();
}
