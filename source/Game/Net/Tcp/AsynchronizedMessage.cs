namespace Overdrift.Game;

/// <summary>News of the connection itself; never travels.</summary>
public abstract class AsynchronizedMessage : AbstractMessage
{
    public string _asynMsg { get; set; } = "";

    protected override void decode0(ByteBuffer buffer) { }
    protected override void encode0(ByteBuffer buffer) { }
}
