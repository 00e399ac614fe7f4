namespace Overdrift.Game;

/// <summary>Wants a certain place on the road for a while. How to get there is the driver's business.</summary>
public abstract class MoveBehavior : BaseAIBehavior
{
    const int Certain = 100;

    protected readonly float _checkDistance;
    readonly MoveAIData _moveAIData;
    readonly int _probability;
    protected float _duringTime;

    protected MoveBehavior(RaceAI ai, AIData row) : base(ai, row)
    {
        _moveAIData = (MoveAIData)row;
        (_duringTime, _checkDistance) = (_moveAIData._dt, _moveAIData._checkDistance);
        if (_moveAIData._probabilityArr is [var least, var below, ..] && least < below) _probability = RandomUtil.getRandomInteger(least, below);
    }

    /// <summary>Whoever lets a moment pass rests before the next.</summary>
    protected bool Dares()
    {
        if (RandomUtil.getRandomInteger(0, Certain) < _probability) return true;
        resetCheckCD();
        return false;
    }

    public override void stopAction()
    {
        base.stopAction();
        _duringTime = _moveAIData._dt;
        _raceAI.clearMoveBeh();
    }

    /// <summary>Where the driver wants to be now.</summary>
    protected abstract void Act();

    public override void loop(float dt)
    {
        base.loop(dt);
        if (!_isExecuting) return;
        Act();
        _duringTime -= dt;
        if (_duringTime <= 0) stopAction();
    }

    protected float Offset => _npc.getWpTrack()!._offset;
    protected float PlayersOffset => _player.getWpTrack()!._offset;
    protected float Ahead => _player.MetresTo(_npc);
    protected float SpeedOver => _npc.getMoveComp()!.getSpeed() - _player.getMoveComp()!.getSpeed();
}

/// <summary>Stays in front of a faster player.</summary>
public sealed class BlockBehavior(RaceAI ai, AIData row) : MoveBehavior(ai, row)
{
    public override bool checkCondition() => base.checkCondition() && checkLead() && Ahead < _checkDistance && SpeedOver <= 0 && Dares();
    protected override void Act() => _npc.KeepTo(PlayersOffset);
}

/// <summary>Leaves the line of a slower player ahead.</summary>
public sealed class DodgeCarBehavior(RaceAI ai, AIData row) : MoveBehavior(ai, row)
{
    const float InTheWay = 2, Clearance = 3.5f;

    public override bool checkCondition() =>
        base.checkCondition() && !checkLead() && -Ahead < _checkDistance && SpeedOver >= 0 && MathF.Abs(PlayersOffset - Offset) < InTheWay && Dares();

    protected override void Act() => _npc.KeepTo(PlayersOffset + (PlayersOffset < 0 ? Clearance : -Clearance));
}

/// <summary>Looks at what lies on the road ahead and steers for it or round it.</summary>
public abstract class ItemOnRoadBehavior : MoveBehavior
{
    readonly Func<WPBinderObj, float> reach;
    protected float _bindObjOffset;

    protected ItemOnRoadBehavior(RaceAI ai, AIData row) : base(ai, row) => reach = Reach;

    /// <summary>How near to the driver's line the thing must lie to matter; 0 when it never does.</summary>
    protected abstract float Reach(WPBinderObj thing);

    public override bool checkCondition()
    {
        if (!base.checkCondition()) return false;
        if (_raceCtrl._wpBinder?.getForwardObj(_npc, _checkDistance, reach) is not { } thing)
        {
            resetCheckCD();
            return false;
        }
        if (!Dares()) return false;
        _bindObjOffset = thing._wpTrack!._offset;
        return true;
    }

    public override void stopAction()
    {
        base.stopAction();
        _bindObjOffset = 0;
    }
}

/// <summary>Round mines, ice and boxes that are none.</summary>
public sealed class DodgeItemBehavior(RaceAI ai, AIData row) : ItemOnRoadBehavior(ai, row)
{
    const float Clearance = 3.5f;

    protected override float Reach(WPBinderObj thing) => thing switch
    {
        ItemIceRoad => 3,
        ItemLandmine or ItemRandomBox => 1,
        _ => 0,
    };

    protected override void Act() => _npc.KeepTo(_bindObjOffset + (_bindObjOffset < 0 ? Clearance : -Clearance));
}

/// <summary>Into boxes and over boards.</summary>
public sealed class Move2ItemBehavior(RaceAI ai, AIData row) : ItemOnRoadBehavior(ai, row)
{
    protected override float Reach(WPBinderObj thing) => thing switch
    {
        ItemBox or ItemAccBoard => 3,
        ItemJumpBoard => 1,
        _ => 0,
    };

    protected override void Act() => _npc.KeepTo(_bindObjOffset);
}

/// <summary>Takes any of the ways that a fork offers.</summary>
public sealed class SideWayBehavior(RaceAI ai, AIData row) : MoveBehavior(ai, row)
{
    const float SeesFork = 100;

    int Ways => _npc.getWpTrack() is { } track ? track.getWPList()[track.getCurWP()._wayID][^1]._nextWay?.Length ?? 0 : 0;

    public override bool checkCondition() =>
        base.checkCondition() && !_npc._isChooseWay && Ways >= 2 && _npc.getWpTrack()!.getLengthToWayEnd() < SeesFork;

    public override void runAction()
    {
        base.runAction();
        _npc._isChooseWay = true;
        _bindWay = _npc.getWpTrack()!.offsetToNext[RandomUtil.getRandomInteger(0, Ways)];
    }

    float _bindWay;

    protected override void Act() => _npc.KeepTo(_bindWay);

    public override void stopAction()
    {
        base.stopAction();
        _npc._isChooseWay = false;
    }
}
