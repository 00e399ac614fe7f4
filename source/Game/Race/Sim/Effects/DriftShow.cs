namespace Overdrift.Game;

/// <summary>
/// A drift that is seen and heard to grow: the tyres begin to glow, they scream louder the further the car stands across,
/// and sparks say that the boost is earned and the car may be let go.
/// </summary>
public sealed class DriftShow(CarBase car) : Component
{
    /// <summary>Degrees across the road at which tyres scream loudest.</summary>
    const float Sideways = 28;
    const float RivalShare = 0.7f, Quietest = 0.2f;
    /// <summary>Share of loudness that a slow slide has, and how high slow and fast ones scream.</summary>
    const float SlowLoudness = 0.35f, LowestPitch = 0.55f, HighestPitch = 1.08f;
    /// <summary>The further across, the higher they scream, and the more rubber they leave.</summary>
    const float AngleLifts = 0.16f, DeepLoudness = 0.55f, ReadyLoudness = 0.6f;
    /// <summary>Metres a second at which the scream is as low and soft as it gets, and as high and loud.</summary>
    const float Lazy = 22, Fast = 48;
    /// <summary>Slower than this nothing gets hot.</summary>
    const float Slow = 14;
    /// <summary>Degrees by which a nervous hand wags the tail on a straight: rules call it a drift, eyes and ears do not.</summary>
    public const float Wagging = 5.5f;
    /// <summary>Degrees a second by which a slide is forgotten, so that a change of direction doesn't end the show.</summary>
    const float Forgets = 26;
    /// <summary>Seconds in which the tyres fall silent; a slide the other way within them goes on with the same scream.</summary>
    const float FallsSilent = 0.4f;

    readonly List<Node> glow = [], sparks = [];
    Voice? scream;
    GlidingLoop? deep;
    Voice? ready;
    float loudest, time, wobble, angle;
    bool earned;

    /// <summary>Degrees between where a car points and where it goes.</summary>
    public static float AngleOf(CarBase car) => MathF.Abs(MathF.IEEERemainder(car.getBody()?.LocalAngles.Y ?? 0, 360));

    public override void OnStart()
    {
        scream = car._soundMap.GetValueOrDefault(AudioManager.SOUND_DRIFT);
        loudest = (scream?.Volume ?? 0) * (car.isPlayer() ? 1 : RivalShare);
        if (scream != null) (scream.FadeTime, scream.ComesBack) = (FallsSilent, true);
        if (car.isPlayer())
        {
            deep = Node.Add(new GlidingLoop { Sound = "drift_deep" });
            ready = Node.Add(new Voice { Clip = Assets.Load<SoundClip>("boost_ready"), Volume = ReadyLoudness });
        }
        if (car.getStaticPart() is not { } body) return;
        for (int i = 1; i <= 2; i++)
            if (body.Find(string.Format(CarHelper.EFFECT_TIREMASK, i)) is { } place)
            {
                Hang("Effect/Effect_Car_DriftGlow", place, glow);
                Hang("Effect/Effect_Car_DriftSparks", place, sparks);
            }
    }

    static void Hang(string template, Node place, List<Node> shown)
    {
        if (PrefabPool.Instance.getObject(template) is not { } made) return;
        made.SetParent(place, keepWorldPose: false);
        ArtBase.restTransform(made);
        made.Active = false;
        shown.Add(made);
    }

    public override void OnFrame()
    {
        bool rolls = GroundShow.Rolls(car);
        time = car._driftFlag && rolls ? time + Clock.Delta : 0;
        angle = MathF.Max(AngleOf(car), angle - Forgets * Clock.Delta);
        bool hot = (car._move?.getSpeed() ?? 0) > Slow && angle > Wagging;
        bool before = earned;
        earned = hot && time >= DirAccTest._dirDuring;
        Show(glow, hot && time > 0 && !earned);
        Show(sparks, earned);
        // They fly along with the car, and would spray from the road below it.
        if (!rolls) foreach (var fan in sparks) fan.Active = false;
        // They stay behind on the car's way, wherever its nose points.
        if (earned && car.getStaticPart() is { } way)
            foreach (var fan in sparks) fan.Rotation = way.Rotation;
        if (earned && !before && AudioManager.IsSoundOpen && ready != null)
        {
            // In tune also on the last lap, which hurries the music.
            ready.Pitch = AudioManager.Instance.Music?.Pitch ?? 1;
            ready.Play();
        }
        Scream();
    }

    void Scream()
    {
        float speed = Maths.Clamp01(((car._move?.getSpeed() ?? 0) - Lazy) / (Fast - Lazy)), across = time > 0 ? Maths.Clamp01((angle - Wagging) / (Sideways - Wagging)) : 0;
        float force = Maths.Lerp(SlowLoudness, 1, speed);
        deep?.Set(DeepLoudness * across * force, 0.8f + 0.3f * speed);
        if (scream == null || time <= 0) return;
        wobble += Clock.Delta;
        float shiver = 0.03f * MathF.Sin(wobble * 7.3f) + 0.02f * MathF.Sin(wobble * 17.9f);
        scream.Volume = loudest * force * (Quietest + (1 - Quietest) * across);
        scream.Pitch = Maths.Lerp(LowestPitch, HighestPitch, speed) + AngleLifts * across + shiver;
    }

    static void Show(List<Node> effects, bool on)
    {
        foreach (var effect in effects)
        {
            if (on && !effect.Active) effect.Active = true;
            else if (!on && effect.Active)
            {
                Particles.StopAll(effect);
                if (!Particles.AnyAlive(effect)) effect.Active = false;
            }
            else if (on && effect.GetBelow<Particles>() is { Emitting: false }) Particles.PlayAll(effect);
        }
    }
}
