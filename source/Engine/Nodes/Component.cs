namespace Overdrift.Engine;

/// <summary>
/// Something a node does. Override only the passes you need: the others cost nothing.
/// An exception in one callback is logged with the node's path and ends that callback only.
/// </summary>
public abstract class Component
{
    public Node Node { get; internal set; } = null!;

    /// <summary>Off: the passes skip it; its node stays as it is.</summary>
    public bool Enabled
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (Node.IsAlive() && Node.ActiveInTree) Tell(value);
        }
    } = true;

    /// <summary>Takes part in the passes: alive, enabled, and no inactive node above.</summary>
    public bool Running => Enabled && Node.Alive && Node.ActiveInTree;

    internal bool Started;
    /// <summary>Its node lives on without it.</summary>
    internal bool Removed;

    /// <summary>Effects come and go in every step: this leaves nothing to be collected.</summary>
    internal void Tell(bool shown)
    {
        try
        {
            if (shown) OnShown();
            else OnHidden();
        }
        catch (Exception e) { Log.Exception(Node.Path, e); }
    }

    /// <summary>Right after it was added and its values were set.</summary>
    public virtual void OnCreated() { }
    /// <summary>Once, before the first pass in which it runs.</summary>
    public virtual void OnStart() { }
    public virtual void OnShown() { }
    public virtual void OnHidden() { }
    public virtual void OnDestroyed() { }

    /// <summary>Every 1/60 s.</summary>
    public virtual void OnFrame() { }
    /// <summary>Every 0.02 s of game time.</summary>
    public virtual void OnStep() { }
    /// <summary>After all frame calls.</summary>
    public virtual void OnLateFrame() { }

    /// <summary>The window was minimised (true) or came back.</summary>
    public virtual void OnPause(bool paused) { }
    public virtual void OnQuit() { }

    /// <summary>Starts work that runs across frames and ends with this component. See <see cref="Routine"/>.</summary>
    public Routine StartRoutine(IEnumerator<object?> steps) => Routine.Start(this, steps);
    public void StopRoutines() => Routine.StopAll(this);
}
