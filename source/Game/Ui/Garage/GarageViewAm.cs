/*
 * Relays named animator events to the garage view: each recognised name runs a callback method,
 * which invokes the one handler stored for it through its setter.
 */
namespace Overdrift.Game;

/// <summary>Put it below the animator of the dark blink: it passes the clips' events on.</summary>
public sealed class GarageViewAm : Component, IBlackAm
{
    GarageView.BlackAmHandler? delete;
    GarageView.ModBlackAmHandler? modDelete;
    GarageView.ModModOutBlackAmHandler? modOutDelete;
    GarageView.ModModelItemHandler? modModelItemDelete;

    public override void OnCreated()
    {
        // Without an animator nothing is subscribed, and the callbacks run only when called
        // directly.
        if (Node.Get<Animator>() is { } animator) animator.Reached += pass;
    }

    void pass(string name)
    {
        // The names come from the methods themselves, so renaming one changes the event name that
        // clips must send; an unknown name is ignored.
        switch (name)
        {
            case nameof(blackCallBack): blackCallBack(); break;
            case nameof(modCallBack): modCallBack(); break;
            case nameof(modOutCallBack): modOutCallBack(); break;
            case nameof(modModelItemCallBack): modModelItemCallBack(); break;
        }
    }

    public void blackCallBack() => delete?.Invoke();
    /// <summary>
    /// Assigns rather than adds, so a later handler replaces the earlier one; the delegate type
    /// picks the overload.
    /// </summary>
    public void setDelete(GarageView.BlackAmHandler handler) => delete = handler;
    public void modCallBack() => modDelete?.Invoke();
    public void setDelete(GarageView.ModBlackAmHandler handler) => modDelete = handler;
    public void modOutCallBack() => modOutDelete?.Invoke();
    public void setModOutDelete(GarageView.ModModOutBlackAmHandler handler) => modOutDelete = handler;
    public void modModelItemCallBack() => modModelItemDelete?.Invoke();
    public void setModModelItemDelete(GarageView.ModModelItemHandler handler) => modModelItemDelete = handler;
}
