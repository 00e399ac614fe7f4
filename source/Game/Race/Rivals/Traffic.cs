using System.Numerics;

namespace Overdrift.Game;

/// <summary>
/// The cars around a computer driver, and how he gets past them: he tries out in his mind where each place on the road would lead him,
/// and takes the one with the least trouble, or lifts off and waits.
/// </summary>
public sealed class Traffic(CarNPC driver, RaceControllerBase race)
{
    /// <summary>What he foresees, in seconds, and how often he thinks again.</summary>
    const int Steps = 16;
    const float Step = 0.125f, Decides = 0.06f;
    const float SeesAhead = 50, SeesBehind = 25, Beside = 2;

    /// <summary>Room that he leaves other computer drivers, and people, who drift and change their minds.</summary>
    const float Length = 5.5f, Width = 3.4f, PlayersLength = 10, PlayersWidth = 7;
    /// <summary>Who comes from behind has to look out himself; he is let past all the same.</summary>
    const float FromBehind = 0.3f, PlayerFromBehind = 0.6f;

    /// <summary>What other places and lifting off cost, measured in metres of overlap with somebody.</summary>
    const float LaneStep = 1.5f, AnyChange = 0.1f, Detour = 0.06f, BrakeCost = 0.08f, KeepsHisMind = 0.3f;
    /// <summary>Off the throttle, and hard on the brakes.</summary>
    static readonly float[] brakes = [0, 7, 16];
    const float Slowest = 0.5f;

    /// <summary>The circle that computer drivers plan with.</summary>
    const float TurnRadius = 30;
    const float KeepsTurning = 0.3f, Straightens = 0.7f, QuickestTurn = 2, FromWall = 1.5f;

    /// <summary>Metres from where a car is now, and to the right of the road's middle, after each step.</summary>
    sealed class Way
    {
        public readonly float[] Ahead = new float[Steps], Aside = new float[Steps];
    }

    readonly float[] bends = new float[Steps + 4];
    readonly Way players = new();
    Way tried = new(), chosen = new();
    Vector3 playersForward = Vector3.UnitZ;
    float? lane;
    float braking, wait, own, speed, heading, band, left, right;

    /// <summary>The place on the road to steer for, null for wherever the road takes him, and how hard to brake.</summary>
    public (float? Lane, float Braking) Choose(float? wish, float band, float left, float right, float dt)
    {
        wait -= dt;
        if (wait > 0) return (lane, braking);
        wait += Decides;
        var track = driver.getWpTrack()!;
        (own, speed, heading) = (track._offset, MathF.Max(driver.getMoveComp()!.getSpeed(), 1), Sideways(driver));
        (this.band, this.left, this.right) = (band, left, right);
        SeeRoad(track);
        GuessPlayer();

        float? before = lane;
        float least = float.MaxValue;
        foreach (float brake in brakes)
        {
            // Nobody waits for those who come from behind.
            if (brake > 0 && !SomebodyAhead()) break;
            Try(wish, brake, wish, before, ref least);
            for (float to = left; to <= right; to += LaneStep) Try(to, brake, wish, before, ref least);
        }
        return (lane, braking);
    }

    void Try(float? to, float brake, float? wish, float? before, ref float least)
    {
        float cost = brake * BrakeCost;
        if (to is { } place)
        {
            if (to != wish) cost += AnyChange + MathF.Abs(place - (wish ?? own)) * Detour;
            if (before is { } kept && MathF.Abs(kept - place) < LaneStep / 2) cost -= KeepsHisMind;
        }
        else if (wish != null) cost += AnyChange;
        if (cost >= least) return;
        Foresee(to, brake);
        cost += Trouble();
        if (cost >= least) return;
        (least, lane, braking) = (cost, to, brake);
        (tried, chosen) = (chosen, tried);
    }

    /// <summary>Sine of the angle between a car's way and the road.</summary>
    static float Sideways(CarBase car) => Vector3.Dot(car.getTarget()!.Forward, Vector3.Normalize(car.getWpTrack()!.getCurWP()._right));

    /// <summary>How far the road turns to the right in each metre of the way ahead.</summary>
    void SeeRoad(WPTrack track)
    {
        var here = track.getWP(0, out _);
        float metres = speed * Step;
        for (int i = 0; i < bends.Length; i++)
        {
            var next = track.getWP(metres * (i + 1), out _);
            bends[i] = Vector3.Dot(next._forward, Vector3.Normalize(here._right)) / metres;
            here = next;
        }
    }

    /// <summary>Where steering for a place would really take him: he cuts bends.</summary>
    void Foresee(float? to, float brake)
    {
        float aside = own, angle = heading, way = 0, v = speed, look = driver.Sight(speed);
        int half = (int)(look / 2 / (speed * Step));
        for (int i = 0; i < Steps; i++)
        {
            float aim = to ?? Math.Clamp(Math.Clamp(aside, -band, band), left, right);
            float wanted = (aim - aside + bends[Math.Min(i + half, bends.Length - 1)] * look * look / 2) / look;
            float turns = v / TurnRadius * Step;
            angle += Math.Clamp(wanted - angle, -turns, turns);
            aside += angle * v * Step;
            angle -= bends[i] * v * Step;
            way += v * Step;
            v = MathF.Max(v - brake * Step, speed * Slowest);
            (tried.Ahead[i], tried.Aside[i]) = (way, aside);
        }
    }

    /// <summary>People go on turning as they do now for a moment, then follow the road.</summary>
    void GuessPlayer()
    {
        if (race.getPlayerCar() is not { _track: { } track } player || player.getMoveComp() is not { } move) return;
        var (forward, up) = (player.getTarget()!.Forward, player.getTarget()!.Up);
        float turns = Math.Clamp(Vector3.Dot(forward, Vector3.Cross(up, playersForward)) / Decides, -QuickestTurn, QuickestTurn);
        playersForward = forward;
        float v = move.getSpeed(), angle = Sideways(player), aside = track._offset, way = 0;
        var here = track.getWP(0, out _);
        for (int i = 0; i < Steps; i++)
        {
            aside = Math.Clamp(aside + angle * v * Step, FromWall - here._left.Length(), here._right.Length() - FromWall);
            way += v * Step;
            var next = track.getWP(way, out _);
            angle = (i + 1) * Step < KeepsTurning ? angle + turns * Step - Vector3.Dot(next._forward, Vector3.Normalize(here._right)) : angle * Straightens;
            here = next;
            (players.Ahead[i], players.Aside[i]) = (way, aside);
        }
    }

    bool SomebodyAhead()
    {
        foreach (var other in race.getCars())
            if (other != driver && other._track != null && driver.MetresTo(other) is > -Beside and < SeesAhead) return true;
        return false;
    }

    /// <summary>How soon and how squarely the way that he tries would meet somebody's.</summary>
    float Trouble()
    {
        float trouble = 0;
        foreach (var other in race.getCars())
        {
            if (other == driver || other._track == null || other.getMoveComp() == null) continue;
            float gap = driver.MetresTo(other);
            if (gap < -SeesBehind || gap > SeesAhead) continue;
            trouble += other is CarNPC rival
                ? Meeting(rival.Traffic.chosen, gap, Length, Width) * (gap < -Length ? FromBehind : 1)
                : Meeting(players, gap, PlayersLength, PlayersWidth) * (gap < -Length ? PlayerFromBehind : 1);
        }
        return trouble;
    }

    float Meeting(Way other, float gap, float length, float width)
    {
        float worst = 0;
        for (int i = 0; i < Steps; i++)
        {
            if (MathF.Abs(gap + other.Ahead[i] - tried.Ahead[i]) > length) continue;
            float overlap = width - MathF.Abs(other.Aside[i] - tried.Aside[i]);
            worst = MathF.Max(worst, overlap * (1 - i / (Steps + 4f)));
        }
        return worst;
    }
}
