namespace Overdrift.Game;

/// <summary>A plain object that stands for one node of the scene; its owner drives it with explicit time steps.</summary>
public abstract class GameObj
{
    protected Node? _target;

    public virtual void init() { }

    /// <summary>False, and nothing changed, while a living node is bound.</summary>
    public virtual bool bindTarget(Node? target)
    {
        if (_target.IsAlive()) return false;
        _target = target;
        return true;
    }

    /// <summary>May be missing or destroyed.</summary>
    public virtual Node? getTarget() => _target;

    public abstract void update(float dt);
    public abstract void fixedUpdate(float dt);

    public virtual void destroy()
    {
        if (_target.IsAlive()) _target.Destroy();
    }
}
