using System.Numerics;

namespace Overdrift.Game;

/// <summary>
/// What the player hears of all that he comes by: the air that cars push at each other, bridges that swish over his head,
/// and tunnels that throw his noise back.
/// </summary>
public sealed class PassingSound(CarBase car) : Component
{
    /// <summary>Metres a second between two things that are hardly heard to pass, and that are heard as loud as any.</summary>
    const float Slow = 4, Fast = 40;
    const float Loudest = 0.9f, HighestPitch = 1.25f, LowestPitch = 0.8f;
    /// <summary>Metres between cars side by side, and from a car to the middle of what spans the road.</summary>
    const float Beside = 6, Below = 20;
    /// <summary>Metres in a frame that nobody drives.</summary>
    const float Jump = 12;
    /// <summary>Metres round the middle of a piece of tunnel, and how fast the ear gets used to it, each second.</summary>
    const float Inside = 13, Follow = 5;

    /// <summary>What can be passed: cars have a speed of their own.</summary>
    sealed record Thing(Node Node, CarBase? Car)
    {
        public float Ahead = float.NaN;
    }

    readonly List<Thing> things = [];
    Node place = null!;
    Voice air = null!;

    public override void OnStart()
    {
        place = new("Passing", Node);
        air = place.Add(new Voice { Clip = Assets.Load<SoundClip>("pass"), InSpace = true });
        foreach (var other in car._race.getCars())
            if (other != car && other.getTarget() is { } node) things.Add(new(node, other));
        foreach (var roof in car._race._sceneLoader?._sceneModelRoot?.GetAll<Roof>() ?? [])
            if (!roof.IsTunnel) things.Add(new(roof.Node, null));
    }

    public override void OnFrame()
    {
        var (here, forward) = (Node.Position, Node.Forward);
        foreach (var thing in things)
        {
            if (!thing.Node.Alive) continue;
            var way = thing.Node.Position - here;
            float before = thing.Ahead;
            thing.Ahead = Vector3.Dot(way, forward);
            if (before * thing.Ahead < 0 && MathF.Abs(before - thing.Ahead) < Jump && way.Length() < (thing.Car == null ? Below : Beside)) Pass(thing);
        }
        Mixer.Echoes = Maths.Clamp01(Mixer.Echoes + (Roof.IsTunnelNear(here, Inside) ? Follow : -Follow) * Clock.Delta);
    }

    void Pass(Thing thing)
    {
        float speed = MathF.Abs((car._move?.getSpeed() ?? 0) - (thing.Car?._move?.getSpeed() ?? 0));
        if (speed < Slow || car._race.getPauseState() != 0 || !AudioManager.IsSoundOpen) return;
        float share = MathF.Min(speed / Fast, 1);
        place.Position = thing.Node.Position;
        (air.Volume, air.Pitch) = (Loudest * MathF.Sqrt(share), Maths.Lerp(LowestPitch, HighestPitch, share));
        air.PlayOnce(air.Clip);
    }

    public override void OnDestroyed() => Mixer.Echoes = 0;
}
