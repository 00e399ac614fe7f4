namespace Overdrift.Game;

/// <summary>A body that says whether the server agrees.</summary>
public interface IVerdict
{
    bool isSuccess { get; set; }
}

/// <summary>An answer that changes something only when the server agrees.</summary>
public abstract class VerdictResponse<TBody>(MsgCode code, string refusal) : ResponseMessage<TBody>(code) where TBody : class, IVerdict, new()
{
    public override bool update()
    {
        if (_msg.isSuccess) accepted();
        else
        {
            Log.Info(refusal);
            refused();
        }
        return false;
    }

    protected virtual void accepted() { }
    /// <summary>The player reads it: the screen alone would show nothing.</summary>
    protected virtual void refused() => CommonViewManager.Instance.showTip(refusal);
}
