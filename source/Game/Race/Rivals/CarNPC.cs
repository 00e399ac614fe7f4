/*
 * Puts a computer driver into the player's kind of car. initComponent builds the base parts, then
 * the item AI, and the race AI only if the player's car is a CarPlayer. aiLoop steps both, while
 * addItem and BuffArrives pass news on to the item AI. With _isPVPTest set, aiLoop does nothing
 * and the car drives automatically.
 */
namespace Overdrift.Game;

/// <summary>A computer-driven car. It moves like the player's; only its driver is another.</summary>
public partial class CarNPC : CarPlayer
{
    protected readonly RaceControllerBase _control;
    protected RaceAI? _raceAI;
    protected CarItemAI? _itemAI;

    /// <summary>Its driver is choosing a way at a fork.</summary>
    public bool _isChooseWay { get; set; }

    public CarNPC(CarInfo info, RaceControllerBase c, int num) : base(info, c, num) => (_control, Traffic) = (c, new(this, c));

    public override void initData()
    {
        DrawBand();
        base.initData();
    }

    public override void initComponent()
    {
        base.initComponent();
        _itemAI = new();
        _itemAI.init(this, _control, _info._aiGroupId);
        if (_control.getPlayerCar() is CarPlayer player) _raceAI = new(_control, this, player, _info._aiGroupId);
        if (GhostData4Des._isPVPTest) _isAutoDrive = true;
    }

    protected override CarMoveBase CreateMove() => new CarMoveNPC(_static!, this);
    protected override void CreateStatistics() { }

    /// <summary>The ladder lends its better drivers something special.</summary>
    public override void initSpecialItem()
    {
        if (RaceCareer.Current.Grade(_info._integral) is not { } grade) return;
        int all = grade._rage + grade._ghost + grade._bossy + grade._none;
        if (all <= 0) return;
        int drawn = RandomUtil.getRandomInteger(0, all);
        // The grade's four numbers are weights laid end to end. With rage 10, ghost 20, bossy 5
        // and none 65, a draw of 9 gives rage, 10 gives ghost, 30 gives bossy, and 35 or more
        // gives nothing.
        int id = drawn < grade._rage ? ItemBase.ITEM_RAGE
            : drawn < grade._rage + grade._ghost ? ItemBase.ITEM_GHOST
            : drawn < grade._rage + grade._ghost + grade._bossy ? ItemBase.ITEM_BOSSY : 0;
        if (id > 0) TakeSpecialItem(id);
    }

    public override void aiLoop(float dt)
    {
        if (GhostData4Des._isPVPTest) return;
        _raceAI?.loop(dt);
        _itemAI?.loop(dt);
    }

    // ---- Items ----------------------------------------------------------------------------------------------------

    public override bool addItem(ItemBase? item)
    {
        // The base class decides first, so a refused item never gets a behaviour.
        if (!base.addItem(item)) return false;
        _itemAI?.pickItem(item!);
        return true;
    }

    protected override void BuffArrives(int id) => _itemAI?.addBuff(id);

    // ---- Nitro ----------------------------------------------------------------------------------------------------

    /// <summary>Unlike the player's, this button needs no minimum in the gauge.</summary>
    public override void inputAcc(bool isAcc)
    {
        if (!isAcc || _flyFlag || _move == null || _move.isNos()) return;
        // A bar that is still running is topped up, so that a second one isn't added beside it.
        if (findBuff(BuffBase.BUFF_NOSADDSPEED) is BuffNOSBar running) running.addAlphaSpeed();
        else addBuff(new BuffNOSBar());
        _move.setIsNos(true);
        // Gives the first push at once; logicLoop repeats it in later steps while nitro is on.
        _move.useNos();
    }
}
