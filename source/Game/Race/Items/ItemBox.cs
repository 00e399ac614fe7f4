/*
 * Runs a box through its cycle: alive shows it, pick draws an item for the car and opens the box,
 * and fixedUpdate closes it again two seconds later. What comes out depends on the car's place,
 * through the weights that Draw and Drawn read. BoxLook shows the state by switching between the
 * box and a sparkle that follows the taker.
 */
namespace Overdrift.Game;

/// <summary>A box on the road: whoever drives through gets something, the better the further behind.</summary>
public sealed class ItemBox : ItemBase
{
    const float BackAfter = 2;

    /// <summary>What a box can give, in the order of the odds.</summary>
    public static readonly int[] _itemTypeList = Array.ConvertAll(ItemKinds.InBoxes, kind => kind.Id);

    /// <summary>Weights by item and place; the last row stands for nothing at all.</summary>
    public static int[][] s_PROB_LIST =
    [
        [60, 50, 30, 10, 10, 1, 1, 1],
        [1, 10, 40, 40, 20, 1, 1, 1],
        [1, 1, 20, 50, 60, 30, 1, 1],
        [1, 1, 10, 20, 40, 60, 1, 1],
        [1, 10, 30, 50, 30, 10, 10, 1],
        [1, 10, 40, 50, 20, 10, 1, 1],
        [30, 30, 20, 20, 10, 1, 1, 1],
        [1, 20, 40, 40, 40, 30, 1, 1],
        [1, 1, 10, 10, 20, 50, 70, 1],
        [1, 1, 1, 1, 1, 20, 50, 60],
        [30, 30, 20, 20, 10, 1, 1, 1],
    ];

    readonly BoxLook look;
    float _restBoxTime;

    public ItemBox(RaceControllerBase? ctrl) : base(ITEM_RANDOMBOX, ctrl)
    {
        // Must come before the look, which searches the bound model for its parts. Binding also
        // switches the model off, so the box stays hidden until alive.
        bindTarget(MakeModel(BoxLook.Template));
        look = new(_target!);
        IntitializeHideOutOf();
    }

    public override bool canBePicked() => _state == STATE_IDLE;

    public override void alive()
    {
        base.alive();
        _target!.Active = true;
        look.Close();
    }

    public override ItemBase? pick(CarBase c, RaceControllerBase ctrl)
    {
        c.playSound(AudioManager.SOUND_ITEM_PICK_UP);
        int id = getRnadomItemID(c.getRank());
        // The box opens and is used up even if the draw gives nothing or the car cannot take an
        // item; the result is then null.
        var given = id > 0 && c.isCanPickItem() ? randomItem(id)?.pick(c, ctrl) : null;
        look.Open(c);
        (_restBoxTime, _state) = (BackAfter, STATE_PREPARED);
        // While open, the box is hidden from the drivers, so they do not steer for it;
        // ShowToDrivers brings it back.
        ctrl._wpBinder?.unbindObj(this);
        return given;
    }

    public ItemBase? randomItem(int itemID) => ItemPool.Instance.pickEmptyItem(itemID);

    public override void fixedUpdate(float dt)
    {
        updateHideOutOf();
        if (_restBoxTime > 0)
        {
            _restBoxTime -= dt;
            if (_restBoxTime <= 0)
            {
                // Only now does canBePicked allow the next car, as pick had left the state at
                // STATE_PREPARED.
                _state = STATE_IDLE;
                look.Close();
                ShowToDrivers();
            }
        }
        look.Follow();
    }

    public static int getRnadomItemID(int rank) => Draw(s_PROB_LIST, rank);

    /// <summary>An item's id by the odds of a place; 0 for nothing.</summary>
    public static int Draw(int[][] odds, int rank)
    {
        if (rank <= 0) return 0;
        int total = 0;
        foreach (int[] weights in odds) total += Weight(weights, rank);
        // The upper bound is exclusive, hence the + 1. In first place the weights add up to 128,
        // so the number runs from 1 to 128.
        return total <= 0 ? 0 : Drawn(odds, rank, RandomUtil.getRandomInteger(1, total + 1));
    }

    /// <summary>Where a number from 1 to the sum of all weights falls.</summary>
    public static int Drawn(int[][] odds, int rank, int number)
    {
        // Each row takes as many numbers as its weight. For first place and 62: the first row has
        // 60, leaving 2; the second has 1, leaving 1; the third has 1 and is chosen. A number that
        // falls beyond the list of items ends in 0.
        for (int i = 0; i < odds.Length && i < _itemTypeList.Length; i++)
        {
            int weight = Weight(odds[i], rank);
            if (weight >= number) return _itemTypeList[i];
            number -= weight;
        }
        return 0;
    }

    /// <summary>
    /// Places count from 1. A place beyond the row weighs nothing, so ninth place totals 0 and Draw
    /// gives 0.
    /// </summary>
    static int Weight(int[] weights, int rank) => rank <= weights.Length ? weights[rank - 1] : 0;
}

/// <summary>The box itself, and the sparkle that flies along with the car that took it.</summary>
sealed class BoxLook
{
    public const string Template = "Effect/Effect_Item_Box";

    readonly Node? _boxGameObj, _collectEffectGameObj;
    Node? _target_follow;

    public BoxLook(Node item) => (_boxGameObj, _collectEffectGameObj) = (item.Need("Item_Box"), item.Need("CollectItem"));

    public void Close()
    {
        _target_follow = null;
        if (_boxGameObj != null) _boxGameObj.Active = true;
        if (_collectEffectGameObj == null) return;
        _collectEffectGameObj.Active = false;
        // Puts the sparkle back to its resting place in the box after it has flown with a car.
        ArtBase.restTransform(_collectEffectGameObj);
    }

    public void Open(CarBase by)
    {
        _target_follow = by.getEffectTrans(CarHelper.ID_EFFECT_COLLECTITEM);
        if (_boxGameObj != null) _boxGameObj.Active = false;
        // Moves the sparkle to the car before it is switched on, so that it does not flash up at
        // the box first.
        Follow();
        if (_collectEffectGameObj != null) _collectEffectGameObj.Active = true;
    }

    public void Follow()
    {
        if (_target_follow == null || _collectEffectGameObj == null) return;
        // The car's node can be gone before the box closes; the sparkle then stays where it last
        // was.
        if (!_target_follow.Alive) _target_follow = null;
        else (_collectEffectGameObj.Position, _collectEffectGameObj.Rotation) = (_target_follow.Position, _target_follow.Rotation);
    }
}
