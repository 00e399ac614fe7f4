using System.Numerics;

namespace Overdrift.Engine;

/// <summary>One living particle.</summary>
public struct Particle
{
    public Vector3 Position, Velocity;
    public float Age, Life, Size, Turn, Spin;
}

/// <summary>
/// Smoke, sparks, flames: many soft pictures that are born at a node, fly and fade. Showing the node starts them anew.
/// They run without a window too, so that the game may ask whether an effect has ended.
/// </summary>
public sealed class Particles : Component
{
    static readonly List<Particles> all = [];
    public static IReadOnlyList<Particles> All => all;

    /// <summary>Further than this in one frame, in metres, the node was put elsewhere.</summary>
    const float Jump = 8;
    /// <summary>Share of the fall that comes back as a bounce.</summary>
    const float Bounce = 0.45f;

    Particle[] particles = [];
    uint chance = 0x9E3779B9;
    float due, time;
    bool burstDone;
    /// <summary>Where the node was a frame ago; births are spread over the way since then.</summary>
    Vector3 before, moved;

    // ---- Birth

    /// <summary>Born each second.</summary>
    public float Rate { get; set; } = 20;
    /// <summary>Born besides on each metre that the node moves, so that what stands still is not buried.</summary>
    public float PerMetre { get; set; }
    /// <summary>Born at once when it starts, and after every <see cref="Duration"/> when it repeats.</summary>
    public int Burst { get; set; }
    /// <summary>Share of all these that is born: what is hardly to be seen need not be drawn.</summary>
    public float Density { get; set; } = 1;
    /// <summary>Seconds before the first is born.</summary>
    public float Delay { get; set; }
    /// <summary>Seconds in which particles are born; 0 = until stopped.</summary>
    public float Duration { get; set; }
    public bool Repeats { get; set; }
    /// <summary>At most so many live at once.</summary>
    public int Max { get; set; } = 60;

    // ---- Each one

    /// <summary>Seconds.</summary>
    public Between Life { get; set; } = new(1, 1);
    /// <summary>Metres over its life.</summary>
    public Ramp Size { get; set; } = new(0.3f, 1);
    /// <summary>Factor on the size, drawn for each.</summary>
    public Between Vary { get; set; } = new(0.8f, 1.2f);
    public Gradient Color { get; set; } = new(Vector4.One, Vector4.One with { W = 0 });
    /// <summary>Share of the colour's cover that all of them show: a cloud that fades so stays whole.</summary>
    public float Opacity { get; set; } = 1;
    public SoftShape Shape { get; set; }
    /// <summary>Adds light instead of covering; above 1 it blooms.</summary>
    public float Light { get; set; }
    /// <summary>Takes the colour of the light around, as smoke does.</summary>
    public bool Lit { get; set; }

    /// <summary>Half the size of the box it is born in, in the node's space.</summary>
    public Vector3 Area { get; set; }
    /// <summary>Metres a second in the node's space.</summary>
    public Vector3 Velocity { get; set; }
    /// <summary>Up to this much more or less velocity each way.</summary>
    public Vector3 Scatter { get; set; }
    /// <summary>Away from the node's middle.</summary>
    public float Outward { get; set; }
    /// <summary>Share of the node's own velocity that a new one takes along.</summary>
    public float Inherit { get; set; }
    /// <summary>Downwards, metres a second each second; below 0 it rises.</summary>
    public float Gravity { get; set; }
    /// <summary>Share of the velocity lost each second.</summary>
    public float Drag { get; set; }
    /// <summary>Degrees a second.</summary>
    public Between Spin { get; set; }
    /// <summary>Flies with its node instead of staying behind.</summary>
    public bool Attached { get; set; }
    /// <summary>Lengthens along its flight: seconds of way that it covers.</summary>
    public float Stretch { get; set; }
    /// <summary>Metres below the node where the ground is, off which attached ones bounce; 0: they fall through it.</summary>
    public float Ground { get; set; }
    /// <summary>Shines to this side of the node alone, as lamps do, and from the others is not seen.</summary>
    public Vector3 Faces { get; set; }
    /// <summary>Lies flat in the node's plane instead of facing the eye.</summary>
    public bool Flat { get; set; }
    /// <summary>Grows upwards from where it is, as smoke does that lies on the road.</summary>
    public bool Grounded { get; set; }
    /// <summary>Goes on while game time stands still.</summary>
    public bool Unscaled { get; set; }

    /// <summary>In the node's space when <see cref="Attached"/>, else in the world.</summary>
    public ReadOnlySpan<Particle> Living => particles.AsSpan(0, Count);
    public int Count { get; private set; }

    /// <summary>Particles are still being born.</summary>
    public bool Emitting { get; private set; }

    /// <summary>Something is to be seen, here or below.</summary>
    public static bool AnyAlive(Node root)
    {
        if (root.Get<Particles>() is { } own && (own.Emitting || own.Count > 0)) return true;
        for (int i = 0; i < root.Children.Count; i++)
            if (AnyAlive(root.Children[i])) return true;
        return false;
    }

    /// <summary>Starts all effects at and below a node from the beginning.</summary>
    public static void PlayAll(Node root) => Each(root, static p => p.Play());

    /// <summary>No new ones; the living finish.</summary>
    public static void StopAll(Node root) => Each(root, static p => p.Stop());

    /// <summary>No new ones; the living go back into the root and are gone there.</summary>
    public static void WithdrawAll(Node root) => Each(root, particles => particles.Withdraw(root.Position));

    static void Each(Node root, Action<Particles> action)
    {
        if (root.Get<Particles>() is { } own) action(own);
        for (int i = 0; i < root.Children.Count; i++) Each(root.Children[i], action);
    }

    public override void OnCreated() => all.Add(this);
    public override void OnDestroyed() => all.Remove(this);
    public override void OnShown() => Play();
    public override void OnHidden() => Count = 0;

    public void Play()
    {
        (time, due, Count, burstDone, Emitting) = (-Delay, 0, 0, false, true);
        before = Node.Position;
    }

    public void Stop() => Emitting = false;

    void Withdraw(Vector3 into)
    {
        Stop();
        if (Attached) into = Node.ToLocal(into);
        foreach (ref var p in particles.AsSpan(0, Count)) p.Velocity = (into - p.Position) / MathF.Max(p.Life - p.Age, Clock.FrameTime);
    }

    /// <summary>What lives loses this share of its speed and of the life it has left.</summary>
    public void Disperse(float share)
    {
        foreach (ref var p in particles.AsSpan(0, Count))
        {
            p.Velocity *= 1 - share;
            p.Age += (p.Life - p.Age) * share;
        }
    }

    /// <summary>What hangs on a way loses this share of its size and of the life it has left; less the further aside it is, and nothing where only its soft edge reaches in.</summary>
    public void Part(Vector3 from, Vector3 to, float beside, float share)
    {
        const float solid = 0.25f, middle = 0.4f;
        var way = to - from;
        float length = MathF.Max(way.LengthSquared(), 1e-5f);
        foreach (ref var p in particles.AsSpan(0, Count))
        {
            float size = p.Size * Size.At(p.Age / p.Life);
            var place = p.Position - from;
            if (Grounded) place.Y += middle * size;
            float off = (place - way * Maths.Clamp01(Vector3.Dot(place, way) / length)).Length();
            float lost = share * Maths.Clamp01(1 - off / (beside + solid * size));
            p.Age += (p.Life - p.Age) * lost;
            p.Size *= 1 - lost;
        }
    }

    public override void OnLateFrame()
    {
        float seconds = Unscaled ? Clock.UnscaledDelta : Clock.Delta;
        Move(seconds);
        (moved, before) = (Node.Position - before, Node.Position);
        if (moved.LengthSquared() > Jump * Jump) moved = default;
        time += seconds;
        if (!Emitting || time < 0) return;
        if (!burstDone) { burstDone = true; Create((int)(Burst * Density)); }
        due += Density * (Rate * seconds + PerMetre * moved.Length());
        int born = (int)due;
        due -= born;
        Create(born);
        if (Duration <= 0 || time < Duration) return;
        (time, burstDone, Emitting) = (time - Duration, false, Repeats);
    }

    void Move(float seconds)
    {
        float kept = MathF.Max(0, 1 - Drag * seconds);
        int living = 0;
        for (int i = 0; i < Count; i++)
        {
            var p = particles[i];
            p.Age += seconds;
            if (p.Age >= p.Life) continue;
            p.Velocity.Y -= Gravity * seconds;
            p.Velocity *= kept;
            p.Position += p.Velocity * seconds;
            p.Turn += p.Spin * seconds;
            if (Ground > 0 && p.Position.Y < -Ground && p.Velocity.Y < 0) (p.Position.Y, p.Velocity.Y) = (-Ground, -p.Velocity.Y * Bounce);
            particles[living++] = p;
        }
        Count = living;
    }

    void Create(int count)
    {
        count = Math.Min(count, Max - Count);
        if (count <= 0) return;
        if (particles.Length < Max) Array.Resize(ref particles, Max);
        var (position, rotation, scale) = (Node.Position, Node.Rotation, Node.Scale);
        for (int i = 0; i < count; i++)
        {
            var away = new Vector3(Chance(), Chance(), Chance());
            var place = away * Area;
            var velocity = Velocity + new Vector3(Chance(), Chance(), Chance()) * Scatter;
            if (Outward != 0) velocity += Vector3.Normalize(away + new Vector3(1e-5f)) * Outward;
            if (!Attached)
            {
                place = position - moved * Share() + Vector3.Transform(place * scale, rotation);
                velocity = Vector3.Transform(velocity * scale, rotation) + moved * (Inherit / Clock.FrameTime);
            }
            particles[Count++] = new()
            {
                Position = place, Velocity = velocity, Life = MathF.Max(Life.At(Share()), 0.01f),
                Size = Vary.At(Share()) * (Attached ? 1 : scale.X), Turn = Spin == default ? 0 : Share() * 360, Spin = Spin.At(Share()),
            };
        }
    }

    /// <summary>Its own chance: effects must not change what the game's dice show.</summary>
    float Share()
    {
        chance ^= chance << 13;
        chance ^= chance >> 17;
        chance ^= chance << 5;
        return (chance >> 8) / 16777216f;
    }

    float Chance() => Share() * 2 - 1;
}
