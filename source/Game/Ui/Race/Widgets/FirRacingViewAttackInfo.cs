/*
 * Names from attack events wait in a queue, and each update may take one out, write it and start
 * its animation. A burst of attacks is therefore shown in order of arrival.
 */
namespace Overdrift.Game;

/// <summary>Names whoever attacked, one after another for three seconds each.</summary>
public sealed class FirRacingViewAttackInfo : IFirRacingItem
{
    const float ShownFor = 3;

    readonly Queue<string> names = [];
    Animator _ani = null!;
    Text _attackName = null!;
    float left;

    public void init(FirRacingViewBase view)
    {
        (_ani, _attackName) = (view._attackInfo.Get<Animator>()!, view._attackInfo.Need("AttackName")!.Get<Text>()!);
        NotificationCenter.getInstance().regNotify(Event.UI_ATTACK, attacked);
    }

    public void destroyEvent() => NotificationCenter.getInstance().unregNotify(Event.UI_ATTACK, attacked);

    bool attacked(int id, object? payload)
    {
        if (payload is string name) names.Enqueue(name);
        return false;
    }

    public void update(float dt)
    {
        // The time runs on below zero while nobody waits, so a name that comes after a lull is
        // shown at the next update. A name is taken out only once the time is up.
        if ((left -= dt) <= 0 && names.TryDequeue(out string? name)) playAnimation(name);
    }

    void playAnimation(string name)
    {
        (_attackName.text, left) = (Text.Plain(name), ShownFor);
        _ani.Play("Show");
    }
}
