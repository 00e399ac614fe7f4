using static Overdrift.Game.ViewConstant;

namespace Overdrift.Game;

/// <summary>
/// Developers try what races of a room are made of, without any room: all cars drive themselves, and the quick-time bar opens
/// as it does there. Every stage is raced so while <see cref="GhostData4Des._isPVPTest"/> is set.
/// </summary>
public sealed class RaceControllerPVPTest : RaceControllerPVE
{
    const int Lanes = 4, LastAttempt = 2;
    const float LaneWidth = 5, FirstLane = -7.5f, BehindLine = 5;

    /// <summary>Share of the race after which the bar opens first.</summary>
    readonly float _qteTime = 0.02f;
    bool isQTE;

    public override bool initRace()
    {
        base.initRace();
        _targetLap = GhostData4Des._pvpTestLap;
        return true;
    }

    /// <summary>Side by side, the player at the left.</summary>
    public override bool initCarsPos()
    {
        _cars.Insert(0, _player!);
        _player!._isAutoDrive = true;
        for (int i = 0; i < _cars.Count; i++) _cars[i].locate(startLine, -BehindLine, FirstLane + LaneWidth * (i % Lanes));
        _totalCar = _cars.Count;
        return true;
    }

    public override void updateView(float dt)
    {
        base.updateView(dt);
        if (!isQTE && _player!.getTotalRemainDistance() / (_player._track!._totalLength * _targetLap) <= 1 - _qteTime)
        {
            isQTE = true;
            _view!.IsQTE(true);
        }
        if (!_player!._isQTEFinish || _view!._qteTimes > LastAttempt) return;
        _view.IsQTE(true);
        _player._isQTEFinish = false;
        EventCenter.Instance.send(ViewId.RACE, ViewEventConstant.RACE_QTEBUFF_FINISH);
    }

    public override void checkInput()
    {
        base.checkInput();
        if (_view is not { _qteEffectTime: not 0 }) return;
        _player!.addQteBuff(_view._qteEffectTime);
        _view._qteEffectTime = 0;
    }

    protected override void checkDecided() => finishByLaps();
}
