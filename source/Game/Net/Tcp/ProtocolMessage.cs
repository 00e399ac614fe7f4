namespace Overdrift.Game;

/// <summary>A message that travels in a frame: a zero word, its code, the length of its body, its body.</summary>
public abstract class ProtocolMessage : AbstractMessage
{
    protected ProtocolMessage(MsgCode code, NetTipType type = NetTipType.NoTip) => (_msgCode, this.type) = ((ushort)code, type);

    public NetTipType type { get; protected set; }

    /// <summary>Of a prize that has one; 0 for all else.</summary>
    public virtual ulong Receipt => 0;

    protected override void encode0(ByteBuffer buffer)
    {
        buffer.writeInt(0);
        buffer.writeUShort(_msgCode);
        encodeBody(buffer);
    }

    protected override void decode0(ByteBuffer buffer) => decodeBody(buffer);

    public static byte[] getByte<T>(T body) => Body.Write(body);
    public static T deserialize<T>(byte[] bytes) => Body.Read<T>(bytes);
}

/// <summary>What the game asks of the server.</summary>
public abstract class RequestMessage<TBody>(MsgCode code, NetTipType type = NetTipType.NoTip) : ProtocolMessage(code, type) where TBody : new()
{
    public TBody _msg { get; set; } = new();

    protected override void encodeBody(ByteBuffer buffer) => buffer.writeBytes(getByte(_msg));
}

/// <summary>What the server answers or announces; <see cref="AbstractMessage.update"/> applies it.</summary>
public abstract class ResponseMessage<TBody>(MsgCode code) : ProtocolMessage(code) where TBody : new()
{
    public TBody _msg { get; set; } = new();
    public override ulong Receipt => _msg is IPrize prize ? prize.receipt : 0;

    protected override void decodeBody(ByteBuffer buffer) => _msg = deserialize<TBody>(buffer.toBytes());
}
