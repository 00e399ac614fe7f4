using System.Numerics;

namespace Overdrift.Game;

/// <summary>A pick-up or weapon of an item race. Idle on the track, held by a car, at work, dead, back in the pool.</summary>
public abstract class ItemBase(int id, RaceControllerBase? ctrl) : WPBinderObj
{
    public const short
        ITEM_RANDOMBOX = 1,
        ITEM_NOS = 2,
        ITEM_MISSILE = 3,
        ITEM_PROTECT = 4,
        ITEM_IMPRISON = 5,
        ITEM_SHELTER = 6,
        ITEM_LANDMINE = 7,
        ITEM_ICE_ROAD = 8,
        ITEM_AIRSHIP = 9,
        ITEM_RANDOMITEMBOX = 10,
        ITEM_ACCPROTECT = 11,
        // 12 is taken: see ItemOddsData.Nothing. From 50 on boxes give none.
        ITEM_ICE_ROAD_RIGHTNOW = 50,
        ITEM_LANDMINE_FOR_BOX = 51,
        ITEM_NOS_FOR_BOX = 52,
        ITEM_IMPRISON_FOR_BOX = 53,
        ITEM_MISSILE_RAGE = 54,
        ITEM_LANDMINE_RAGE = 55,
        ITEM_GHOST = 101,
        ITEM_BOSSY = 102,
        ITEM_RAGE = 103;

    public const int STATE_EMPTY = 0, STATE_IDLE = 1, STATE_PREPARE = 2, STATE_PREPARED = 3, STATE_ACTIVE = 4, STATE_DEATH = 5;

    const float AboveRoad = 0.1f;

    protected readonly short _id = (short)id;
    protected readonly RaceControllerBase? _ctrl = ctrl;
    protected int _state;
    protected float _duration_time, _unable_time;

    List<MeshView> _renderers = [];
    float m_sqrDistMax;
    bool _lastVisable;

    public int getState() => _state;
    public short getID() => _id;

    public override bool bindTarget(Node? target)
    {
        if (!base.bindTarget(target)) return false;
        if (target != null) target.Active = false;
        return true;
    }

    /// <summary>A model among the race's items, or the bare place of an item that has none.</summary>
    protected Node MakeModel(string template) => PrefabPool.Instance.getObject(template) is { } model ? Below(model, _ctrl?._sceneLoader?._itemRootObj) : MakePlace(template);
    protected Node MakePlace(string name) => Below(new(name), _ctrl?._sceneLoader?._itemRootObj);

    /// <summary>An effect that waits among the race's effects until it is shown.</summary>
    protected Node? MakeEffect(string template)
    {
        if (PrefabPool.Instance.getObject(template) is not { } effect) return null;
        effect.Active = false;
        return Below(effect, _ctrl?._sceneLoader?._effectRootObj);
    }

    static Node Below(Node node, Node? root)
    {
        if (root != null) node.SetParent(root, keepWorldPose: false);
        return node;
    }

    /// <summary>Lays a node on the road that a ray has met, heading kept.</summary>
    protected static void LayOn(Node node, in RayHit road)
    {
        node.Position = road.Point + road.Normal * AboveRoad;
        node.Rotation = Maths.LookAlong(node.Forward - Maths.Project(node.Forward, road.Normal), road.Normal);
    }

    /// <summary>Drivers see it coming from now on.</summary>
    protected void ShowToDrivers()
    {
        if (_ctrl?._wpBinder is not { } binder) return;
        binder.unbindObj(this);
        binder.bindObj(this);
    }

    public override void fixedUpdate(float dt)
    {
        if (_unable_time <= 0) return;
        _unable_time -= dt;
        if (_unable_time <= 0) _state = STATE_PREPARED;
    }

    /// <summary>What goes into the slot of the car that picks it.</summary>
    public virtual ItemBase? pick(CarBase c, RaceControllerBase ctrl) => null;
    public virtual bool use() => false;
    public virtual bool canBeUsed() => false;
    public virtual bool canBePicked() => false;
    public virtual bool onHit(CarBase c) => false;
    public virtual void alive() => _state = STATE_IDLE;

    /// <summary>The race takes it away in its next step, whatever it does.</summary>
    public virtual void forceRemove() => _state = STATE_DEATH;

    public virtual void death()
    {
        _state = STATE_EMPTY;
        ItemPool.Instance.putItemBack(this);
        if (_target.IsAlive()) _target.Active = false;
    }

    public virtual void waitOneSecondCanBeUsed() => _unable_time = 1;
    public virtual void addDurationTime(float t) => _duration_time += t;

    // ---- Far items are not drawn ----------------------------------------------------------------------------------

    public virtual void IntitializeHideOutOf() => Intitialize(150);

    public virtual void Intitialize(float distance)
    {
        _renderers = _target?.GetAll<MeshView>() ?? [];
        m_sqrDistMax = distance * distance;
    }

    public virtual void updateHideOutOf()
    {
        if (_renderers.Count == 0 || !_target.IsAlive() || Camera.Main is not { } camera) return;
        bool within = Vector3.DistanceSquared(_target.Position, camera.Node.Position) < m_sqrDistMax;
        if (within == _lastVisable) return;
        _lastVisable = within;
        foreach (var view in _renderers) view.Enabled = within;
    }
}
