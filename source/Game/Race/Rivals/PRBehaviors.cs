/*
 * Changes a computer car's acceleration, speed and nitro figures for a while and then takes the
 * change back. RaceAI.loop asks checkCondition, which adds the subclass's Starts to the base
 * check, then calls runAction, and calls loop in every step. While the habit runs, loop counts
 * _duringTime down and calls stopAction once Ends is true. stopAction undoes what runAction did
 * and frees RaceAI's place for the next pace habit, so the two must stay paired.
 */
namespace Overdrift.Game;

/// <summary>
/// Makes a computer car stronger or weaker for a while, so that the player has company. HPR habits belong to cars rated
/// above the player's, LPR habits to the others.
/// </summary>
public abstract class PRBehavior(RaceAI ai, AIData row) : BaseAIBehavior(ai, row)
{
    readonly PRAIData _prAIData = (PRAIData)row;
    /// <summary>
    /// Cast from row a second time because a field initialiser cannot read _prAIData.
    /// </summary>
    protected float _duringTime = ((PRAIData)row)._dt;

    protected abstract bool Starts();
    protected abstract bool Ends();

    public override bool checkCondition() => base.checkCondition() && Starts();

    public override void runAction()
    {
        base.runAction();
        var info = _npc.getCarInfo();
        info.changeAccPref(_prAIData._accPrefPrec);
        info.changeSpeedPref(_prAIData._speedPrefPrec);
        info.changeNosPref(_prAIData._nosPrefPrec);
        // Comes after all three changes, so that the move component is updated with the final
        // figures.
        _npc.getMoveComp()?.updateParam();
    }

    public override void stopAction()
    {
        base.stopAction();
        _raceAI.clearPRBeh();
        var info = _npc.getCarInfo();
        // Must be the same row values that runAction applied, or the car would keep a remainder
        // after each run.
        info.resumeAccPref(_prAIData._accPrefPrec);
        info.resumeSpeedPref(_prAIData._speedPrefPrec);
        info.resumeNosPref(_prAIData._nosPrefPrec);
        _npc.getMoveComp()?.updateParam();
        // Refilled here for the next run, since runAction does not set it.
        _duringTime = _prAIData._dt;
    }

    public override void loop(float dt)
    {
        base.loop(dt);
        // RaceAI loops idle habits too; without this return their time would run down before they
        // start.
        if (!_isExecuting) return;
        _duringTime -= dt;
        // The step that starts a habit already counts: with _dt 1 and steps of 0.25 a timed habit
        // stops in its fourth step.
        if (Ends()) stopAction();
    }

    protected bool TimeIsUp => _duringTime <= 0;
    protected bool RaceIsOver => _raceCtrl._isGameEnd > 0;
}

/// <summary>Off the line.</summary>
public sealed class HPRBeginBehavior(RaceAI ai, AIData row) : PRBehavior(ai, row)
{
    const float Beginning = 5;

    /// <summary>
    /// Asks only the race's time, not checkPR: 4.9 can start it, 5 cannot.
    /// </summary>
    protected override bool Starts() => _raceCtrl._eclipseTime < Beginning;
    protected override bool Ends() => TimeIsUp;
}

public abstract class HPRBehavior(RaceAI ai, AIData row) : PRBehavior(ai, row)
{
    protected readonly float _AIGapDistance = ((HPRAIData)row)._AIGapDistance;
    readonly float _playerRemainDistance = ((HPRAIData)row)._playerRemainDistance;

    /// <summary>
    /// Goes by the player's remaining distance, not this car's.
    /// </summary>
    protected bool NearTheEnd => _player.getTotalRemainDistance() < _playerRemainDistance;
}

/// <summary>
/// RaceAI.Pace builds this one for HPR_HEHIND_NEAR. Once started it lasts until the race is over,
/// even if the car takes the lead.
/// </summary>
public sealed class HPRBehind2EndBehavior(RaceAI ai, AIData row) : HPRBehavior(ai, row)
{
    protected override bool Starts() => checkPR() && !checkLead() && NearTheEnd;
    protected override bool Ends() => RaceIsOver;
}

/// <summary>
/// Built for HPR_BEHIND2END. It runs its full time, even when the gap closes earlier.
/// </summary>
public sealed class HPRBehindFarBehavior(RaceAI ai, AIData row) : HPRBehavior(ai, row)
{
    protected override bool Starts() => checkPR() && !checkLead() && !NearTheEnd && getAIBehindDistance() >= _AIGapDistance;
    protected override bool Ends() => TimeIsUp;
}

public sealed class HPRBehindNearBehavior(RaceAI ai, AIData row) : HPRBehavior(ai, row)
{
    protected override bool Starts() => checkPR() && !checkLead() && !NearTheEnd && getAIBehindDistance() < _AIGapDistance;
    /// <summary>
    /// The exact opposite of the gap test in Starts: with _AIGapDistance 50, a gap of 49 keeps it
    /// going and 50 ends it, which is where HPRBehindFarBehavior may begin. Its _dt plays no part.
    /// </summary>
    protected override bool Ends() => checkLead() || getAIBehindDistance() >= _AIGapDistance;
}

public sealed class HPRLead2EndBehavior(RaceAI ai, AIData row) : HPRBehavior(ai, row)
{
    protected override bool Starts() => checkPR() && checkLead() && NearTheEnd;
    protected override bool Ends() => RaceIsOver;
}

public sealed class HPRLeadBehavior(RaceAI ai, AIData row) : HPRBehavior(ai, row)
{
    protected override bool Starts() => checkPR() && checkLead() && !NearTheEnd && getAILeadDistance() >= _AIGapDistance;
    protected override bool Ends() => TimeIsUp;
}

/// <summary>Answers the player's nitro.</summary>
public abstract class AnswerToNos(RaceAI ai, AIData row) : PRBehavior(ai, row)
{
    /// <summary>
    /// A player without a move component counts as not burning, which also ends a running answer.
    /// </summary>
    protected bool PlayerBurns => _player.getMoveComp()?.isNos() == true;
    protected override bool Ends() => !PlayerBurns;
}

public sealed class HPRNosBehavior(RaceAI ai, AIData row) : AnswerToNos(ai, row)
{
    protected override bool Starts() => checkPR() && PlayerBurns;
}

public sealed class LPRNosBehavior(RaceAI ai, AIData row) : AnswerToNos(ai, row)
{
    protected override bool Starts() => !checkPR() && PlayerBurns;
}

public sealed class LPRLeadBehavior(RaceAI ai, AIData row) : PRBehavior(ai, row)
{
    readonly float _AIGapDistance = ((LPRAIData)row)._AIGapDistance;

    protected override bool Starts() => !checkPR() && checkLead();
    /// <summary>
    /// Losing the lead is not enough: with _AIGapDistance 30, a car overtaken by 10 metres keeps
    /// this habit, and LPRBehindBehavior has to wait until it has fallen 30 behind.
    /// </summary>
    protected override bool Ends() => !checkLead() && getAIBehindDistance() >= _AIGapDistance;
}

public sealed class LPRBehindBehavior(RaceAI ai, AIData row) : PRBehavior(ai, row)
{
    protected override bool Starts() => !checkPR() && !checkLead();
    protected override bool Ends() => checkLead();
}
