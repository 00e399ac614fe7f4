namespace Overdrift.Game;

/// <summary>A message that lives for one exchange: made, coded once, acted on, dropped.</summary>
public abstract class AbstractMessage : IMessage
{
    protected bool _isImmediatelyRun = true;
    /// <summary>Game seconds to wait before it acts.</summary>
    protected float _delayTime;
    protected ushort _msgCode;

    public virtual ushort getMsgCode() => _msgCode;
    public virtual void setMsgCode(ushort code) => _msgCode = code;

    public virtual void decode(ByteBuffer buffer) => decode0(buffer);

    public virtual ByteBuffer encode()
    {
        var buffer = new ByteBuffer();
        encode0(buffer);
        return buffer;
    }

    protected abstract void decode0(ByteBuffer buffer);
    protected abstract void encode0(ByteBuffer buffer);
    protected virtual void decodeBody(ByteBuffer buffer) { }
    protected virtual void encodeBody(ByteBuffer buffer) { }

    /// <summary>Does what the message says. True: a delayed message wants to go on in the next frame.</summary>
    public virtual bool update() => false;

    public bool immediatelyRun() => _delayTime <= 0 && _isImmediatelyRun;

    /// <summary>True once its delay is over.</summary>
    public bool updateDelayTime() => (_delayTime -= Clock.Delta) <= 0;
}
