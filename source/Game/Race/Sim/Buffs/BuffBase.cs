namespace Overdrift.Game;

/// <summary>A timed state on one car: a boost, a shield, a stun. The car keeps it, runs it every step and drops it when it has ended.</summary>
public abstract class BuffBase(int id)
{
    public const int
        BUFF_PAUSE = 1,
        BUFF_ADDSPEED = 2,
        BUFF_SHIELD = 3,
        BUFF_FALSHING = 4,
        BUFF_EXPLODE = 5,
        BUFF_TESLAMATRIX = 6,
        BUFF_TESLAPROTECT = 7,
        BUFF_NOSADDSPEED = 8,
        BUFF_DISTURB = 9,
        BUFF_UNSTOPPABLE = 10,
        BUFF_ACCLV1 = 11,
        BUFF_SLIGHTIMPACT = 12,
        BUFF_NORMALIMPACT = 13,
        BUFF_SERIOUSIMPACT = 14,
        BUFF_ACCLV2 = 15,
        BUFF_ACCLV3 = 16,
        BUFF_IMPRISON = 17,
        BUFF_ICE_ROAD = 18,
        BUFF_SHELTER = 19,
        BUFF_PROTECT = 20,
        BUFF_SLOW = 21,
        BUFF_PROTECT_2LVL = 22,
        BUFF_PAUSE_2LVL = 23,
        BUFF_JUMP_BOARD = 24,
        BUFF_RESET = 25,
        BUFF_DIR_ACC = 26,
        BUFF_ACCLV4 = 27,
        BUFF_RAGE = 28,
        BUFF_GHOST = 29,
        BUFF_QTE = 30;

    public readonly int _id = id;
    public float _during;
    protected CarBase? _car;

    /// <summary>Which others a buff keeps away is said in 32 bits: a higher id would silently be another buff.</summary>
    public static uint GetMask(int id) => id is >= 0 and < 32 ? 1u << id : throw new ArgumentOutOfRangeException(nameof(id), id, "buffs have ids up to 31");

    public virtual void loop(float dt) { }
    public virtual void resetTime() { }
    public virtual void addDuring(float dt) => _during += dt;
    public virtual void setDuring(float dt) => _during = dt;
    public virtual float getDuring() => _during;
    public virtual void enable() { }
    public virtual void disable() { }

    /// <summary>Attaches it, once; with nothing it is loose again and never comes back.</summary>
    public virtual void setCar(CarBase? car)
    {
        if (car == null) _car = null;
        else if (_car == null)
        {
            _car = car;
            enable();
        }
    }

    public virtual CarBase? getCar() => _car;
    public virtual void remFromCar() => _car?.remBuff(this);

    /// <summary>False once another buff has cancelled this one; it then ends itself.</summary>
    protected bool HasOwnBit => _car != null && _car.hasBuff(GetMask(_id));

    /// <summary>A step of what items do to a car: for the player, his driver may make it pass sooner.</summary>
    protected float Borne(float dt) => _car!.isPlayer() ? dt / RaceCareer.Current.ItemDebuffRatio : dt;

    /// <summary>Counts down and ends when the time is over or the buff was cancelled.</summary>
    protected void RunOut(float dt)
    {
        if (_during > 0) _during -= dt;
        if (_during <= 0 || !HasOwnBit) disable();
    }
}
