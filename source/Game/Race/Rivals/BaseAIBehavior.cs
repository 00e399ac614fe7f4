/*
 * Times a computer driver's habits with a cooldown and a running flag. checkCondition passes only
 * when the habit isn't running and the cooldown is zero; runAction raises the flag, stopAction
 * lowers it and restarts the cooldown, and loop counts down. NosBehavior adds its own conditions
 * and ends itself in the first loop after it acted.
 */
namespace Overdrift.Game;

/// <summary>One habit of a computer driver: it waits for its moment, acts, and rests before it looks again.</summary>
public abstract class BaseAIBehavior(RaceAI ai, AIData row)
{
    protected readonly RaceAI _raceAI = ai;
    protected readonly CarNPC _npc = ai._npc;
    protected readonly CarPlayer _player = ai._player;
    protected readonly RaceControllerBase _raceCtrl = ai._raceCtrl;
    protected readonly AIData _aiData = row;
    protected bool _isExecuting;
    /// <summary>
    /// Starts full, so a habit with a cooldown can't act in the first step.
    /// </summary>
    protected float _checkCD = row._checkCD;

    public virtual bool checkCondition() => !_isExecuting && _checkCD <= 0;
    public virtual void runAction() => _isExecuting = true;

    public virtual void stopAction()
    {
        _isExecuting = false;
        resetCheckCD();
    }

    /// <summary>Every step, acting or not.</summary>
    public virtual void loop(float dt)
    {
        if (_checkCD > 0) _checkCD = MathF.Max(0, _checkCD - dt);
    }

    protected void resetCheckCD() => _checkCD = _aiData._checkCD;
    protected bool checkLead() => _npc.getRank() < _player.getRank();
    protected bool checkPR() => _npc.getCarInfo().getPRValue() > _player.getCarInfo().getPRValue();
    /// <summary>
    /// Positive while the computer car is ahead: with 500 left for the player and 450 for it, the
    /// lead is 50.
    /// </summary>
    protected float getAILeadDistance() => _player.getTotalRemainDistance() - _npc.getTotalRemainDistance();
    protected float getAIBehindDistance() => -getAILeadDistance();
}

/// <summary>Presses nitro when there is enough of it and someone to catch.</summary>
public sealed class NosBehavior(RaceAI ai, AIData row) : BaseAIBehavior(ai, row)
{
    readonly float _nosPrec = ((NosAIData)row)._canUsePrec;

    public override bool checkCondition() =>
        base.checkCondition() && _npc.getRank() != 1 && _npc.getMoveComp() is { } move && !move.isNos() && move.getCurrentNosRate() > _nosPrec;

    public override void runAction()
    {
        base.runAction();
        _npc.inputAcc(true);
    }

    public override void loop(float dt)
    {
        base.loop(dt);
        // Comes after the countdown, so the new cooldown isn't shortened by this step.
        if (_isExecuting) stopAction();
    }
}
