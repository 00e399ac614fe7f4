using System.Numerics;

namespace Overdrift.Tools;

/// <summary>Where the player was touched.</summary>
public enum Side { Behind, Beside, Front }

/// <summary>One meeting of the player with another car, however often they rub against each other.</summary>
/// <param name="ByRival">The other is to blame.</param>
/// <param name="Cost">The share of his speed that the player lost in it.</param>
public readonly record struct Bump(float Time, Side Side, bool ByRival, float Cost);

/// <summary>Watches a race: who touched the player, how often the computer drivers touched each other, and how they got on.</summary>
public sealed class BumpWatch : Component
{
    const float SameMeeting = 1.5f, BumperToBumper = 3.4f, CostsWithin = 0.5f;
    const float Stands = 4, StartTakes = 6;

    /// <summary>What is known of one car, and its skin.</summary>
    sealed class Feeler : Component, ICollisionListener
    {
        public BumpWatch Watch = null!;
        public CarBase Car = null!;
        public readonly Dictionary<Node, float> Touched = [];
        public float Standing, Longest;

        public void OnContact(in Contact contact, Touch touch)
        {
            if (touch == Touch.End || contact.Other?.Node is not { } node || node.Layer != LayerManager.LAYER_CAR) return;
            float now = Watch.race._eclipseTime;
            bool isNew = now - Touched.GetValueOrDefault(node, -SameMeeting) >= SameMeeting;
            Touched[node] = now;
            if (touch == Touch.Begin && isNew && Watch.feelers.Find(one => one.Node == node) is { } other) Watch.Meet(this, other);
        }

        public void OnTrigger(Collider other, Touch touch) { }
    }

    readonly List<Feeler> feelers = [];
    readonly List<(Bump Bump, float Speed)> open = [];
    RaceControllerBase race = null!;
    int amongRivals, place;

    /// <summary>How often the player lost a place.</summary>
    public int Overtaken { get; private set; }

    public List<Bump> Bumps { get; } = [];
    public float AmongRivals => amongRivals / 2f;

    /// <summary>The longest that a computer driver stood on the road.</summary>
    public float LongestStand => feelers.Max(one => one.Longest);

    /// <summary>Metres a second that the computer drivers covered.</summary>
    public float Pace => feelers.Where(one => !one.Car.isPlayer()).Average(one => (race.getTotalLap() * one.Car.getWpTrack()!._totalLength - one.Car.getTotalRemainDistance()) / race._eclipseTime);

    public static BumpWatch Watch(RaceControllerBase race)
    {
        var watch = race.getPlayerCar()!.getTarget()!.Add<BumpWatch>();
        watch.race = race;
        foreach (var car in race.getCars())
        {
            var feeler = car.getBody()!.Add<Feeler>();
            (feeler.Watch, feeler.Car) = (watch, car);
            watch.feelers.Add(feeler);
        }
        return watch;
    }

    public override void OnStep()
    {
        if (race.getPauseState() != 0) return;
        if (race.getPlayerCar()!.getRank() is var rank && rank > place && place > 0 && race._eclipseTime > StartTakes) Overtaken++;
        place = rank;
        foreach (var one in feelers)
        {
            if (one.Car.getMoveComp() is not { } move) continue;
            bool stands = !one.Car.isPlayer() && race._eclipseTime > StartTakes && one.Car._finishTime < 0 && move.getSpeed() < Stands;
            one.Standing = stands ? one.Standing + Clock.StepTime : 0;
            one.Longest = MathF.Max(one.Longest, one.Standing);
        }
        for (int i = open.Count - 1; i >= 0; i--)
        {
            var (bump, speed) = open[i];
            if (race._eclipseTime - bump.Time < CostsWithin) continue;
            Bumps.Add(bump with { Cost = 1 - race.getPlayerCar()!.getMoveComp()!.getSpeed() / speed });
            open.RemoveAt(i);
        }
    }

    void Meet(Feeler one, Feeler other)
    {
        if (!one.Car.isPlayer())
        {
            if (!other.Car.isPlayer()) amongRivals++;
            return;
        }
        var (own, its) = (one.Car.getTarget()!, other.Car.getTarget()!);
        float ahead = Vector3.Dot(its.Position - own.Position, own.Forward);
        var side = ahead > BumperToBumper ? Side.Front : ahead < -BumperToBumper ? Side.Behind : Side.Beside;
        open.Add((new(race._eclipseTime, side, !one.Car.IsToBlame(other.Car), 0), MathF.Max(one.Car.getMoveComp()!.getSpeed(), 1)));
    }
}
