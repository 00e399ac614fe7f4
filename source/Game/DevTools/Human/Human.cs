using System.Numerics;

namespace Overdrift.Game;

/// <summary>
/// A player who knows car and track, but has human hands: they act 0.2 s after his eyes, no key is held for less than 0.1 s, and he
/// sees neither places nor angles exactly. He tries out in his mind what steering or a drift would lead to, and does what serves best.
/// </summary>
public sealed class Human : IDriver
{
    public const float Reaction = 0.2f, ShortestPress = 0.1f;
    const float MisjudgedMetres = 0.5f, MisjudgedDegrees = 1.5f;

    /// <summary>How many seconds he thinks ahead, and in what steps.</summary>
    const float Foresight = 3.6f, Step = 0.04f;
    const float LooksAhead = 8, LooksAheadTime = 0.3f, Straight = 1.5f;
    /// <summary>On the inside of a bend a car gets further along the road than it drives: at most by this factor.</summary>
    const float Shortcut = 1.6f;
    /// <summary>What each of these costs a plan, in metres of road; speed at its end is worth some.</summary>
    const float WallTouched = 50, Respect = 4, NearWall = 6, CarTouched = 10, SpeedIsWorth = 0.9f, KeepsHisMind = 0.4f;
    /// <summary>He presses nitro when it will push him for at least so many seconds at full strength.</summary>
    const float NitroIsWorth = 1.6f, EnoughNitro = 0.6f;

    /// <summary>Seconds from straight wheels to the end of a drift.</summary>
    const float DriftEnds = 0.34f;
    /// <summary>Degrees out of his way from which he slides into a bend, and how far beyond it the nose may point before he lets go.</summary>
    const float SlidesFrom = 24, PointsBeyond = 8;

    readonly record struct Keys(int Turn, bool Brakes);
    /// <summary>Follows a line, then drifts to one side, then follows another line.</summary>
    readonly record struct Plan(float Line, float Wait, int Drift, float Held, float Then)
    {
        /// <summary>Seconds until two plans begin to differ.</summary>
        public float Parts(in Plan other) =>
            Line != other.Line ? 0
            : Wait != other.Wait ? MathF.Min(Wait, other.Wait)
            : Drift != other.Drift ? Wait
            : Wait + MathF.Min(Held, other.Held);
    }

    /// <summary>Where a plan would take the car, step by step. Plans that begin alike share that beginning instead of working it out again.</summary>
    sealed class Thought
    {
        public readonly record struct Moment(Forecast Car, RoadAhead.Spot At, float Way, float Cost, float Hit);

        public readonly Moment[] Looks = new Moment[(int)(Foresight / Step / 2) + 2];
        public Plan Plan;
        public int Count;

        /// <summary>The last look that a plan has in common with it.</summary>
        public int Common(in Plan plan)
        {
            float parts = Plan.Parts(plan);
            int look = 0;
            while (look + 1 < Count && Looks[look].Car.Time < parts) look++;
            return look;
        }
    }

    readonly Random chance;
    readonly List<(float At, Keys Keys, bool Burns)> decided = [];
    readonly List<Plan> plans = [];
    readonly Thought inTheMiddle = new(), aside = new();
    readonly List<(float Ahead, float Aside, float Speed)> others = [];
    RoadAhead? road;
    RoadAhead.Spot spot;
    Keys now;
    float nextLook, steeredAt, misjudgedPlace, misjudgedAngle;
    Plan plan;

    public CarPlayer Car { get; }
    public bool Drifts { get; set; } = true;
    public bool UsesNitro { get; set; } = true;
    public int Turn => now.Turn;
    public bool Brakes => now.Brakes;
    public bool Burns { get; private set; }

    public Human(CarPlayer car, int mood = 1) => (Car, chance) = (car, new(mood));

    public void Look()
    {
        if (Car.getTarget() is not { Alive: true }) return;
        float time = Car.getTime();
        while (decided.Count > 0 && time >= decided[0].At)
        {
            (_, now, Burns) = decided[0];
            decided.RemoveAt(0);
        }
        if (now.Turn != 0) steeredAt = time;
        if (time < nextLook) return;
        nextLook = time + ShortestPress;
        road ??= new(Car.getWpTrack()!.getWPList());
        Decide(time);
    }

    void Decide(float time)
    {
        var wp = Car.getWpTrack()!.getCurWP();
        spot = new(wp._wayID, wp._index, 0, 0);
        misjudgedPlace += (chance.NextSingle() * 2 - 1) * MisjudgedMetres * 0.5f - misjudgedPlace * 0.2f;
        misjudgedAngle += (chance.NextSingle() * 2 - 1) * MisjudgedDegrees * 0.5f - misjudgedAngle * 0.2f;
        var (car, able) = (Forecast.Of(Car, time - steeredAt), Abilities.Of(Car));
        road!.Follow(ref spot, car.Place);

        // His hands still do what he decided before.
        var keys = now;
        int next = 0;
        for (float ahead = 0; ahead < Reaction; ahead += Step)
        {
            if (next < decided.Count && time + ahead >= decided[next].At) keys = decided[next++].Keys;
            car.Step(able, keys.Turn, keys.Brakes, Step);
        }
        car.Place += new Vector2(car.Forward.Y, -car.Forward.X) * misjudgedPlace;
        car.Heading += misjudgedAngle;
        road.Follow(ref spot, car.Place);
        car.Time = 0;
        SeeOthers();

        MakePlans(car);
        float most = Choose(car, able, out var best);
        bool burns = false;
        if (UsesNitro && !car.Drifts && able.PushEnds == 0 && Car.getNOS() > EnoughNitro)
        {
            float price = NitroIsWorth * (able.Push - 1) * able.TopSpeed * Car.getNOS();
            if (Choose(car, able.WithNitro(Car), out var fast, most + price - 0.01f) - most > price) (burns, best) = (true, fast);
        }
        plan = best;
        decided.Add((time + Reaction, Act(car, spot, plan), burns));
    }

    /// <param name="most">What a plan has to be worth at least.</param>
    float Choose(in Forecast car, in Abilities able, out Plan best, float most = float.MinValue)
    {
        best = plan;
        inTheMiddle.Count = aside.Count = 0;
        foreach (var one in plans)
        {
            float worth = Imagine(car, able, one, one.Line == 0 ? inTheMiddle : aside, most - KeepsHisMind) + (one.Drift == plan.Drift ? KeepsHisMind : 0);
            if (worth > most) (best, most) = (one, worth);
        }
        return most;
    }

    void SeeOthers()
    {
        others.Clear();
        foreach (var other in Car._race.getCars())
        {
            if (other == Car || other._track == null || other.getMoveComp() is not { } move) continue;
            float ahead = Car.MetresTo(other);
            if (ahead is > -12 and < 60) others.Add((ahead + (move.getSpeed() - Car.getMoveComp()!.getSpeed()) * Reaction, other._track._offset, move.getSpeed()));
        }
    }

    static readonly float[] lines = [-0.75f, -0.4f, 0, 0.4f, 0.75f], waits = [0, 0.15f, 0.4f, 0.8f, 1.3f], holds = [0.4f, 0.7f, 1, 1.4f, 1.8f, 2.3f], rests = [0, 0.12f, 0.25f, 0.45f, 0.7f, 1, 1.4f, 1.9f];

    void MakePlans(in Forecast car)
    {
        plans.Clear();
        if (car.Drifts)
        {
            int side = car.Tail < 0 ? -1 : 1;
            foreach (float rest in rests)
                for (int line = 0; line < 5; line += 2) plans.Add(new(0, 0, side, rest, lines[line]));
            foreach (float hold in holds) plans.Add(new(0, 0, -side, hold, 0));
            return;
        }
        foreach (float line in lines)
            foreach (float then in lines) plans.Add(new(line, 0.9f, 0, 0, then));
        float bend = Drifts ? road!.Bend(spot, 0, 40 + car.Speed * 1.6f) : 0;
        if (MathF.Abs(bend) < 25) return;
        int to = MathF.Sign(bend);
        foreach (float wait in waits)
            foreach (float hold in holds)
            {
                plans.Add(new(wait > 0.5f ? -to * 0.75f : 0, wait, to, hold, 0));
                plans.Add(new(-to * 0.75f, wait, to, hold, -to * 0.6f));
            }
    }

    Keys Act(in Forecast car, in RoadAhead.Spot at, in Plan plan)
    {
        if (car.Time < plan.Wait) return new(Towards(car, at, plan.Line), false);
        if (plan.Drift != 0 && car.Time < plan.Wait + plan.Held) return new(plan.Drift, true);
        // A drift ends with straight wheels.
        if (car.Drifts && car.Time < plan.Wait + plan.Held + DriftEnds) return default;
        return Follow(car, at, plan.Then);
    }

    /// <summary>How he goes on after what he plans: whatever bend comes then, he takes it sliding if it is tight.</summary>
    Keys Follow(in Forecast car, in RoadAhead.Spot at, float line)
    {
        float angle = Aim(car, at, line);
        int to = MathF.Abs(angle) < Straight ? 0 : MathF.Sign(angle);
        if (car.Drifts) return to != 0 && to * (angle - car.Tail) > -PointsBeyond ? new(to, true) : default;
        return new(to, Drifts && MathF.Abs(angle) > SlidesFrom);
    }

    int Towards(in Forecast car, in RoadAhead.Spot at, float line)
    {
        float angle = Aim(car, at, line);
        return MathF.Abs(angle) < Straight ? 0 : MathF.Sign(angle);
    }

    float Aim(in Forecast car, in RoadAhead.Spot at, float line)
    {
        var (left, right) = road!.Room(at);
        var way = road.At(at, LooksAhead + car.Speed * LooksAheadTime, line * (line < 0 ? left : right)) - car.Place;
        return RoadAhead.Difference(MathF.Atan2(way.X, way.Y) * Maths.Degrees, car.Heading);
    }

    /// <summary>How far a plan would take him, less what touching walls and cars would cost.</summary>
    float Imagine(Forecast car, in Abilities able, in Plan plan, Thought last, float needed)
    {
        float fastest = MathF.Max(car.Speed, able.TopSpeed * able.Push);
        var at = spot;
        float way = 0, cost = 0, hit = 0;
        Keys keys = default;
        int look = last.Common(plan);
        if (look > 0) (car, at, way, cost, hit) = last.Looks[look];
        last.Plan = plan;
        for (int i = look * 2; car.Time < Foresight; i++)
        {
            if (i % 2 == 0)
            {
                last.Looks[i / 2] = new(car, at, way, cost, hit);
                last.Count = i / 2 + 1;
                // However well it went on, another plan is better.
                if (way - cost + fastest * ((Foresight + Step - car.Time) * Shortcut + SpeedIsWorth) < needed) return float.MinValue;
                keys = Act(car, at, plan);
            }
            car.Step(able, keys.Turn, keys.Brakes, Step);
            way += road!.Follow(ref at, car.Place);
            float yaw = road.Yaw(at), reach = car.Reach(yaw);
            var (left, right) = road.Room(at);
            float over = MathF.Max(at.Aside + reach - right, -at.Aside + reach - left);
            hit -= Step;
            if (over > -Respect) cost += (over + Respect) * (over + Respect) * Step * NearWall;
            if (over > -0.35f)
            {
                if (car.Drifts) car.EndDrift();
                int wall = MathF.Sign(at.Aside);
                float squarely = MathF.Max(0, wall * MathF.Sin(RoadAhead.Difference(car.Heading, yaw) / Maths.Degrees));
                if (hit <= 0) (car.Speed, cost, hit) = (car.Speed * (1 - squarely), cost + WallTouched * (1 + squarely), 0.3f);
                if (over > 0) car.Place -= new Vector2(MathF.Cos(yaw / Maths.Degrees), -MathF.Sin(yaw / Maths.Degrees)) * (wall * over);
            }
            foreach (var (ahead, aside, speed) in others)
                if (MathF.Abs(ahead + speed * car.Time - way) < 5 && MathF.Abs(aside - at.Aside) < 2.7f)
                {
                    cost += CarTouched * Step * 4;
                    break;
                }
        }
        return way + car.Speed * SpeedIsWorth - cost;
    }
}
