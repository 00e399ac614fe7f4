/*
 * Lays a box on the road where the user's car is and lets it spring a random effect on whoever
 * hits it. use() places the box and draws the effect; onHit accepts one hit, and Spring takes the
 * effect from ItemPool and uses it on the car that was hit. The box then stays for two seconds
 * before fixedUpdate lets it die.
 */
namespace Overdrift.Game;

/// <summary>Looks like a box, and springs something on the next car that drives into it.</summary>
public sealed class ItemRandomBox : ItemAttack
{
    const float OwnerIsSafe = 3, SparkleTime = 2;
    static readonly int[] _itemTypeList = [ITEM_LANDMINE, ITEM_IMPRISON, ITEM_ICE_ROAD_RIGHTNOW, ITEM_NOS];

    readonly BoxLook look;
    float _protectedTime = 1, _duration;
    int _randomItemID;
    bool _isHit;

    public ItemRandomBox(RaceControllerBase? ctrl) : base(ITEM_RANDOMITEMBOX, ctrl)
    {
        var model = MakeModel(BoxLook.Template);
        model.Name = "Effect_Item_Box_Random";
        model.SetLayer(LayerManager.LAYER_ITEM);
        bindTarget(model);
        look = new(model);
    }

    public override bool use()
    {
        if (!IsReady || _userCar?.getTarget() is not { } car) return false;
        _target!.Active = true;
        (_target.Position, _target.Rotation) = (car.Position, car.Rotation);
        look.Close();
        // The ray is cast for the box itself, so it must have its position by now. If no road is
        // found, it stays as the car stood.
        if (CarHelper.rayCastRoad(_target, out var road)) LayOn(_target, road);
        (_state, _protectedTime, _isHit) = (STATE_ACTIVE, OwnerIsSafe, false);
        _randomItemID = _itemTypeList[RandomUtil.getRandomInteger(0, _itemTypeList.Length)];
        ShowToDrivers();
        _userCar.playSound(AudioManager.SOUND_PUTBOX);
        return true;
    }

    public override void fixedUpdate(float dt)
    {
        if (_protectedTime > 0) _protectedTime -= dt;
        base.fixedUpdate(dt);
        if (_isHit && _state == STATE_ACTIVE)
        {
            // Runs only after a hit; waiting for one costs no time here.
            _duration -= dt;
            if (_duration <= 0) (_state, _isHit) = (STATE_DEATH, false);
        }
        look.Follow();
    }

    public override bool onHit(CarBase c)
    {
        // The owner is turned away only during the first three seconds. Afterwards the box works
        // on its owner as well.
        if (_state != STATE_ACTIVE || _isHit || c == _userCar && _protectedTime > 0) return false;
        (_isHit, _duration) = (true, SparkleTime);
        look.Open(c);
        Spring(c);
        _ctrl?._wpBinder?.unbindObj(this);
        return true;
    }

    void Spring(CarBase c)
    {
        // Three of the four effects have a variant for boxes; the ice road is used under its own
        // id.
        int id = _randomItemID switch
        {
            ITEM_NOS => ITEM_NOS_FOR_BOX,
            ITEM_IMPRISON => ITEM_IMPRISON_FOR_BOX,
            ITEM_LANDMINE => ITEM_LANDMINE_FOR_BOX,
            _ => _randomItemID,
        };
        if (_ctrl == null || ItemPool.Instance.pickEmptyItem(id) is not ItemAttack effect) return;
        effect.pick(c, _ctrl);
        // Set before use(), so that the effect starts with the box's owner as its trapper.
        effect._trapper = _userCar;
        effect.use();
    }

    public override void death()
    {
        look.Close();
        (_isHit, _randomItemID) = (false, 0);
        base.death();
    }
}
