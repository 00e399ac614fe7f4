using System.Numerics;

namespace Overdrift.Game;

/// <summary>A car that repeats a recorded drive, effects included, and that nobody can touch.</summary>
public class CarGhost(CarInfo info, RaceControllerBase controller, int itemNum) : CarBase(info, controller, itemNum)
{
    const float SuspensionSpeed = 40;

    ulong _preState;

    public virtual void loadGhostData(QVReader reader) => _ghostRecord?.Load(reader);

    public override void initModel()
    {
        var row = RaceCareer.Current.Car(_info._carID);
        bindTarget(CarHelper.createGhostCar(_info._carModInfo, row?._prefab ?? ""));
        if (_target == null) return;
        _target.Name = $"car_{GetType().Name}_{_instanceID}";
        if (_race._sceneLoader?._carRootObj is { } root) _target.SetParent(root);
    }

    public override void initComponent()
    {
        _track = _race.genWPTrack();
        _track?.setListener(this);
        _alphaSys = new(this);
        _art = new();
        _art.init(_static!, CarHelper.getCarRenderers(_target), false, this);
        var move = new GhostBaseMove(_static!, this);
        move.init();
        _move = move;
        _enableGhostRecord = true;
        move.setGhostRecord(_ghostRecord);
        _sus = new(_target!, _static!, _info._suspParam, SuspensionSpeed);
        if (_body?.Get<BoxCollider>() is { } box) _bounds = (box.Centre, box.Size);
        addSounds();
        _anim = _target?.Find(CarHelper.ANIMA_TRANS)?.Get<Animator>();
        setNoPhysicsEnable(true);
    }

    public override void compLoop(float dt)
    {
        _move!.fixedUpate(dt);
        _sus!.fixedUpate(_lastTurn, _move.getSpeed(), dt);
        _art!.loop(dt, _curWp.getGravity());
        _alphaSys!.loop(dt);
        checkEffect();
        _stat?.update(dt);
    }

    /// <summary>Each effect follows its own bit of the recorded state.</summary>
    void checkEffect()
    {
        ulong state = ((GhostBaseMove)_move!).returnCurrentState(), changed = state ^ _preState;
        for (int bit = 0; changed != 0 && bit < 32; bit++)
        {
            ulong mask = 1ul << bit;
            if ((changed & mask) == 0) continue;
            if ((state & mask) != 0) _art!.play((EffectType)(uint)mask);
            else _art!.stop((EffectType)(uint)mask);
        }
        _preState = state;
    }
}
