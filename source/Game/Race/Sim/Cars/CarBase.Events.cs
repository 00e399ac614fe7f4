/*
 * Receives the car's events and sends each to a handler by its id. The overloads of onStart and
 * onExit differ in what the event carries: nothing, a number, a contact or a collider. An id that
 * an overload doesn't know gives false, and kinds of car change the response by overriding either
 * the dispatcher or the handler. Below them are thin calls to the effects, which do nothing while
 * the car has no art manager.
 */
namespace Overdrift.Game;

/// <summary>What happens to the car, and what every kind of car does about it.</summary>
public partial class CarBase
{
    /// <summary>
    /// The number matters only to the road check, where it is a layer; an attack ignores it and
    /// ends up in the same handler as one without a number.
    /// </summary>
    public virtual bool onStart(int id, int param) => id switch
    {
        Event.EVENT_ATTACK => onAttack(true),
        Event.EVENT_CHECK_ROAD => onStartCheckRoad(param),
        _ => false,
    };

    /// <summary>
    /// Nothing here answers events with a float; a kind of car that wants them overrides this.
    /// </summary>
    public virtual bool onStart(int id, float param) => false;
    public virtual bool onStart(int id, Contact c) => id == Event.EVENT_COLLISION_DETECT && onStartCollisionDetect(c);
    public virtual bool onStart(int id, Collider? c) => id == Event.EVENT_COLLISION_TRIGGER && onStartCollisionTrigger(c);

    public virtual bool onStart(int id) => id switch
    {
        Event.EVENT_NOS => onStartNos(),
        Event.EVENT_ATTACK => onAttack(true),
        Event.EVENT_FLY => onFly(true),
        _ => false,
    };

    public virtual bool onExit(int id, Collider? c) => id == Event.EVENT_COLLISION_TRIGGER && onExitCollisionTrigger(c);

    public virtual bool onExit(int id) => id switch
    {
        Event.EVENT_NOS => onExitNos(),
        Event.EVENT_ATTACK => onAttack(false),
        Event.EVENT_FLY => onFly(false),
        _ => false,
    };

    public virtual bool onExit(int id, int param) => id switch
    {
        Event.EVENT_ATTACK => onAttack(false),
        Event.EVENT_CHECK_ROAD => onExitCheckRoad(param),
        _ => false,
    };

    public virtual bool onExit(int id, float param) => false;
    public virtual bool onExit(int id, Contact c) => id == Event.EVENT_COLLISION_DETECT && onExitCollisionDetect(c);
    public virtual bool onEvent(int id, Contact c) => false;

    public virtual bool onStartCheckRoad(int layer) { _art?.onStart(Event.EVENT_CHECK_ROAD, layer); return true; }
    /// <summary>
    /// roadLayerUpdate passes the layer that the car has come onto, not the one it leaves.
    /// </summary>
    public virtual bool onExitCheckRoad(int layer) { _art?.onExit(Event.EVENT_CHECK_ROAD, layer); return true; }
    public virtual bool onStartNos() { _sus?.onStart(Event.EVENT_NOS); return true; }
    public virtual bool onExitNos() => true;

    public virtual bool onStartCollisionDetect(Contact c)
    {
        // Only the player's car sounds its blows, and only against something that the contact
        // names. Loudness goes by squareness and speed: head-on at 11 metres a second is half of
        // HardHit, so 0.5, midway between Graze and Blow.
        if (isPlayer() && c.Other != null) playHit(c);
        return true;
    }

    public virtual bool onExitCollisionDetect(Contact c) => true;

    public virtual bool onFly(bool begin)
    {
        _flyFlag = begin;
        if (begin) playEffect(EffectType.NosWindLine);
        else
        {
            stopEffect(EffectType.NosWindLine);
            playSound(AudioManager.SOUND_TOGROUND);
        }
        // A flying car is treated like one that is thrown: tyre marks come off at take-off and are
        // attached again on landing.
        return onAttack(begin);
    }

    /// <summary>A car thrown off the road leaves its marks and smoke behind.</summary>
    public virtual bool onAttack(bool enable)
    {
        // The flag is turned round, as enable means that the attack begins and the marks must go.
        _art?.Attach(EffectType.TireMask, !enable);
        return true;
    }

    // ---- Effects --------------------------------------------------------------------------------------------------

    public virtual void playEffect(EffectType type) => _art?.play(type);
    public virtual void playEffect(EffectType type, string name) => _art?.play(type, name);
    public virtual void stopEffect(EffectType type, ArtPlayMode mode) => _art?.stop(type, mode);
    public virtual void stopEffect(EffectType type) => _art?.stop(type, ArtPlayMode.Normal);
    public virtual void stopFilter(EffectType type) => _art?.stopFilter(type);
    public virtual void playState(EffectType type, bool show) => _art?.playState(type, show);

    public virtual void playAnim(string state)
    {
        if (_anim.IsAlive()) _anim.Play(state);
    }
}
