namespace Overdrift.Game;

/// <summary>Something that <see cref="MainLoop"/> ticks from its making until <see cref="recycle"/>: screens, controllers, the garage's hall.</summary>
public abstract class LoopBaseObject
{
    protected bool _bActive, _bStarted;

    protected LoopBaseObject() => MainLoop.Instance.addRaceObject(this);

    /// <summary>A flag for subclasses; the loop ticks either way.</summary>
    public virtual bool isActive { get => _bActive; set => _bActive = value; }

    /// <summary>Once, before the first pass that reaches the base.</summary>
    public virtual void onStart() => _bStarted = true;
    public virtual void onUpdate() => start();
    public virtual void onFixedUpdate() => start();
    public virtual void onLateUpdate() => start();

    void start()
    {
        if (_bStarted) return;
        _bStarted = true;
        onStart();
    }

    /// <summary>Leaves the loop at the start of its next pass.</summary>
    public virtual void recycle()
    {
        _bStarted = false;
        MainLoop.Instance.removeRaceObject(this);
    }

    public Routine startCoroutine(IEnumerator<object?> routine) => CoroutineTool.startCoroutine(routine);
    public Routine startCoroutine(IEnumerator<object?> routine, float waitTime) => CoroutineTool.startCoroutine(routine, waitTime);
    public void stopCoroutine(string name) => CoroutineTool.stopCoroutine(name);
    public void stopCoroutine(Routine? routine) => CoroutineTool.stopCoroutine(routine);

    /// <summary>Stops the routines of all other screens too: they share one host.</summary>
    public void stopAllCoroutines() => CoroutineTool.stopAllCoroutines();
}
