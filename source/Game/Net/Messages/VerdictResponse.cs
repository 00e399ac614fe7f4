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

/// <summary>The same for what is paid already. Nobody waits any more for an answer that comes after the price went back.</summary>
public abstract class PurchaseResponse<TBody>(MsgCode code, string refusal) : VerdictResponse<TBody>(code, refusal) where TBody : class, IVerdict, new()
{
    /// <summary>As <see cref="OpenPayments"/> knows it.</summary>
    internal abstract string Thing { get; }

    public override bool update() => OpenPayments.Instance.IsOpen(Thing) && base.update();

    protected override void refused()
    {
        base.refused();
        OpenPayments.Instance.GiveBack(Thing);
    }
}
