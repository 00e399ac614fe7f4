/*
 * Builds a driver's habits from his table rows and runs them step by step. The constructor sorts
 * each row into the pace list, the place list or the single nitro habit. loop starts a habit only
 * while its kind has none running, and the habit itself gives the place back by calling clearPRBeh
 * or clearMoveBeh from its stopAction.
 */
namespace Overdrift.Game;

/// <summary>
/// The habits of one computer driver. At most one changes his pace and one his place on the road at a time: the first
/// of its list that finds its moment.
/// </summary>
public sealed class RaceAI
{
    readonly List<PRBehavior> _behPRMap = [];
    readonly List<MoveBehavior> _behMoveMap = [];
    readonly NosBehavior? _nosBeh;
    PRBehavior? _curPRBeh;
    MoveBehavior? _curMoveBeh;

    public CarNPC _npc { get; }
    public CarPlayer _player { get; }
    public RaceControllerBase _raceCtrl { get; }

    public RaceAI(RaceControllerBase ctrl, CarNPC npc, CarPlayer player, short group)
    {
        (_raceCtrl, _npc, _player) = (ctrl, npc, player);
        // The order of _aiList becomes the order of preference in loop. A group without a driver
        // or list simply has no habits.
        foreach (var (type, index) in RaceCareer.Current.Driver(group)?._aiList ?? [])
        {
            // An entry without a row is passed over; a type that neither Pace nor Place knows and
            // that isn't NOS is dropped as well. Of several NOS entries the last one stays.
            if (RaceCareer.Current.Habit(type, index) is not { } row) continue;
            if (Pace(type, row) is { } pace) _behPRMap.Add(pace);
            else if (Place(type, row) is { } place) _behMoveMap.Add(place);
            else if (type == AIConstant.AIType.NOS) _nosBeh = new(this, row);
        }
    }

    /// <summary>Three of the names in the tables stand for their neighbour's habit.</summary>
    PRBehavior? Pace(AIConstant.AIType type, AIData row) => type switch
    {
        AIConstant.AIType.HPR_BEGIN => new HPRBeginBehavior(this, row),
        AIConstant.AIType.HPR_BEHIND2END => new HPRBehindFarBehavior(this, row),
        AIConstant.AIType.HPR_BEHIND_FAR => new HPRBehindNearBehavior(this, row),
        AIConstant.AIType.HPR_HEHIND_NEAR => new HPRBehind2EndBehavior(this, row),
        AIConstant.AIType.HPR_LEAD2END => new HPRLead2EndBehavior(this, row),
        AIConstant.AIType.HPR_LEAD => new HPRLeadBehavior(this, row),
        AIConstant.AIType.HPR_NOS => new HPRNosBehavior(this, row),
        AIConstant.AIType.LPR_LEAD => new LPRLeadBehavior(this, row),
        AIConstant.AIType.LPR_BEHIND => new LPRBehindBehavior(this, row),
        AIConstant.AIType.LPR_NOS => new LPRNosBehavior(this, row),
        _ => null,
    };

    MoveBehavior? Place(AIConstant.AIType type, AIData row) => type switch
    {
        AIConstant.AIType.BLOCK => new BlockBehavior(this, row),
        AIConstant.AIType.DODGE => new DodgeCarBehavior(this, row),
        AIConstant.AIType.DODGE_ITEM => new DodgeItemBehavior(this, row),
        AIConstant.AIType.MOVE2_ITEM => new Move2ItemBehavior(this, row),
        AIConstant.AIType.CHOOSE_WAY => new SideWayBehavior(this, row),
        _ => null,
    };

    public void loop(float dt)
    {
        foreach (var habit in _behPRMap)
        {
            // A habit that stops in its own loop frees the place during this pass. In a list A, B,
            // C where B stops, C may start in the same step, but A has to wait for the next.
            if (_curPRBeh == null && habit.checkCondition())
            {
                habit.runAction();
                _curPRBeh = habit;
            }
            // Called for idle habits too, not just the running one.
            habit.loop(dt);
        }
        foreach (var habit in _behMoveMap)
        {
            // The null test must come first: checkCondition of a move habit may draw a chance and
            // reset its cooldown, which mustn't happen while another one runs.
            if (_curMoveBeh == null && habit.checkCondition())
            {
                habit.runAction();
                _curMoveBeh = habit;
            }
            habit.loop(dt);
        }
        if (_nosBeh == null) return;
        // Nitro has no place to wait for, so it can go along with a pace and a move habit.
        if (_nosBeh.checkCondition()) _nosBeh.runAction();
        _nosBeh.loop(dt);
    }

    /// <summary>
    /// Doesn't ask who calls, so stopAction belongs only to the habit that is running.
    /// </summary>
    public void clearPRBeh() => _curPRBeh = null;
    public void clearMoveBeh() => _curMoveBeh = null;
}
