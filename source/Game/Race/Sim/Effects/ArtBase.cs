using System.Numerics;

namespace Overdrift.Game;

/// <summary>One effect of one car. It makes its objects once and from then on only shows, plays and hides them.</summary>
public abstract class ArtBase(Node car, CarArtManager artManager)
{
    const float RecycleInterval = 0.5f;

    protected readonly Node _car = car;
    protected readonly CarArtManager _artManager = artManager;

    /// <summary>Objects with particles in or below them.</summary>
    protected readonly List<Node> _particle = [];
    /// <summary>Objects that are simply there or not.</summary>
    protected List<Node> _gameObject = [];
    protected Animator? _animator;
    /// <summary>What <see cref="playIsShow"/> shows.</summary>
    protected Node? obj;
    float _recycleInterval = RecycleInterval;

    public virtual void loop(float dt)
    {
        _recycleInterval -= dt;
        if (_recycleInterval > 0) return;
        _recycleInterval = RecycleInterval;
        checkRecycle();
    }

    public virtual void checkRecycle()
    {
        foreach (var emitter in _particle)
            if (emitter.Active && !Particles.AnyAlive(emitter)) emitter.Active = false;
    }

    public virtual void attach(bool isAttach) { }

    public virtual bool playParticle(bool isPlay, ArtPlayMode playMode) =>
        playMode == ArtPlayMode.Immediately ? playParticleImmediately(isPlay) : playParticleNormal(isPlay);

    public virtual bool playParticleNormal(bool isPlay)
    {
        foreach (var emitter in _particle)
        {
            if (!isPlay) Particles.StopAll(emitter);
            else if (emitter.Active) Particles.PlayAll(emitter);
            else emitter.Active = true;
        }
        foreach (var shown in _gameObject) shown.Active = isPlay;
        return isPlay;
    }

    public virtual bool playParticleImmediately(bool isPlay)
    {
        foreach (var emitter in _particle) emitter.Active = isPlay;
        foreach (var shown in _gameObject) shown.Active = isPlay;
        return isPlay;
    }

    public virtual bool playAnimatorByName(string name)
    {
        if (_animator == null) return true;
        _animator.Node.Active = name.Length > 0;
        if (name.Length > 0) _animator.Play(name);
        return true;
    }

    public virtual void setPosAndForward(Vector3 pos, Vector3 forward)
    {
        foreach (var shown in _gameObject) Put(shown, pos, forward);
        foreach (var emitter in _particle) Put(emitter, pos, forward);

        static void Put(Node node, Vector3 pos, Vector3 forward) => (node.Position, node.Forward) = (pos, forward);
    }

    public virtual void playIsShow(bool isShow)
    {
        if (obj != null) obj.Active = isShow;
    }

    public virtual void stopFilter() { }

    public static void restTransform(Node t) => (t.LocalPosition, t.LocalRotation, t.LocalScale) = (default, Quaternion.Identity, Vector3.One);

    /// <summary>How long an effect takes, in seconds.</summary>
    public static float particleSystemLength(Particles emitter) =>
        emitter.Delay + (emitter.Rate == 0 ? emitter.Life.To : MathF.Max(emitter.Duration, emitter.Life.To));

    /// <summary>A hidden copy of a template at a point of the car; null when the model has no such point.</summary>
    protected Node? Make(string template, string point)
    {
        if (_car.Find(point) is not { } place || PrefabPool.Instance.getObject(template) is not { } made) return null;
        made.SetParent(place, keepWorldPose: false);
        restTransform(made);
        made.Active = false;
        return made;
    }
}

/// <summary>An effect that several causes may ask for: it ends when the last of them does.</summary>
public abstract class CountedArt(Node car, CarArtManager artManager) : ArtBase(car, artManager)
{
    protected int _playCount;

    public bool whetherPlay() => _playCount > 0;

    /// <summary>False when the request changes nothing that is seen.</summary>
    protected bool Count(bool isPlay)
    {
        bool was = whetherPlay();
        _playCount = Math.Max(0, _playCount + (isPlay ? 1 : -1));
        return was != whetherPlay();
    }
}
