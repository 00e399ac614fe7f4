/*
 * Turns contact with a trigger into boosts and jumps, going by the tag of the node touched.
 * Entering an acceleration board starts the boost of its level or renews the one that runs, and
 * leaving the board tells that boost so through leaveAcc. A jump board ends nitro on entry and
 * gives its gravity buff on exit; the accelerating kind also acts as a level 1 board. A car in
 * reverse is given no new buff, but leaving a board still reaches a boost that runs.
 */
namespace Overdrift.Game;

/// <summary>A jump board's own gravity.</summary>
public interface IItemJumpBoard
{
    float getGravityRate();
}

/// <summary>Acceleration boards and jump boards, told apart by their tags.</summary>
public partial class CarBase
{
    const string JumpBoardAcc = "JumpBoardAcc", JumpBoardNormal = "JumpBoardNormal";
    const string AccLv1 = "acclv1", AccLv2 = "acclv2", AccLv3 = "acclv3";
    /// <summary>A boost with more time left than this is still on its board.</summary>
    const float StillOnBoard = 10;

    public virtual bool onStartCollisionTrigger(Collider? c)
    {
        if (c == null) return false;
        // An item goes on through the tag checks below as well; they turn away a tag that names no
        // board.
        if (c.Node.Layer == LayerManager.LAYER_ITEM) onHitItem(c);
        if (_isReverse) return false;
        enterAcc(c.Node.Tag);
        enterJumpBroad(c.Node.Tag);
        return false;
    }

    public bool enterAcc(string? tag)
    {
        int id = BoardBuff(tag);
        if (id == 0) return false;
        // Must be asked before EnterBoard adds the buff, after which hasAccBuff could be true.
        // Nitro counts as well, so a board taken under nitro starts no second span of
        // acceleration.
        if (isPlayer() && !hasAccBuff() && _stat != null)
        {
            _stat.beginAcc();
            _stat.accBoardTimes();
        }
        return EnterBoard(tag!, id);
    }

    /// <summary>False while the boost of this kind is still on a board.</summary>
    bool EnterBoard(string tag, int id)
    {
        if (findBuff(id) is BuffAccBase running)
        {
            if (running.getDuring() > StillOnBoard) return false;
            running.enterAcc();
            return true;
        }
        addBuff(createAccBuff(tag));
        _sus?.onStart(Event.UI_ACC);
        return true;
    }

    /// <summary>
    /// 0 means that the tag is no acceleration board. The tags here and in createAccBuff must stay
    /// in step: one gives the id to search for, the other the buff to add.
    /// </summary>
    static int BoardBuff(string? tag) => tag switch
    {
        AccLv1 => BuffBase.BUFF_ACCLV1,
        AccLv2 => BuffBase.BUFF_ACCLV2,
        AccLv3 => BuffBase.BUFF_ACCLV3,
        _ => 0,
    };

    public static BuffAccBase? createAccBuff(string? tag) => tag switch
    {
        AccLv1 => new BuffAccLv1(),
        AccLv2 => new BuffAccLv2(),
        AccLv3 => new BuffAccLv3(),
        _ => null,
    };

    public void enterJumpBroad(string? tag)
    {
        if (tag is not (JumpBoardAcc or JumpBoardNormal)) return;
        _isCollJumpBoard = true;
        if (tag == JumpBoardAcc)
        {
            if (!hasAccBuff()) _stat?.beginAcc();
            // While a board still holds the level 1 boost, the method ends here and nitro is left
            // running.
            if (!EnterBoard(AccLv1, BuffBase.BUFF_ACCLV1)) return;
        }
        removeNosBuff();
    }

    public virtual bool onExitCollisionTrigger(Collider? c)
    {
        if (c == null || !c.Node.Alive || c.Node.Layer == LayerManager.LAYER_ITEM) return true;
        if (BoardBuff(c.Node.Tag) is > 0 and var id) LeaveBoard(c.Node.Tag, id);
        exitJumpBroad(c.Node);
        return true;
    }

    /// <summary>A boost ends behind its board, whichever way the car has turned on it.</summary>
    void LeaveBoard(string tag, int id)
    {
        var boost = findBuff(id) as BuffAccBase;
        // If the boost has run out or was refused, a forward-going car gets a fresh one here, and
        // leaveAcc follows at once.
        if (boost == null && !_isReverse) addBuff(boost = createAccBuff(tag));
        boost?.leaveAcc();
    }

    public void exitJumpBroad(Node board)
    {
        if (board.Tag is not (JumpBoardAcc or JumpBoardNormal)) return;
        // A board without the component gives the rate 1.
        if (!_isReverse) addBuff(new BuffJumpBoard { _gravityRate = board.GetBelow<IItemJumpBoard>()?.getGravityRate() ?? 1 });
        if (board.Tag == JumpBoardAcc) (findBuff(BuffBase.BUFF_ACCLV1) as BuffAccBase)?.leaveAcc();
    }
}
