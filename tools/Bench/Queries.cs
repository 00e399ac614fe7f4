using System.Diagnostics;

namespace Overdrift.Tools;

/// <summary>What cars ask the collision world all the time, on the longest track.</summary>
static class Queries
{
    const int Count = 200_000, Rounds = 5;
    const string Track = "Coast";

    static Vector3[] Places()
    {
        Loop.Reset();
        Showroom.Open();
        Assets.Create($"Environment/{Track}");
        return [.. WPHelper.loadWay($"Way/{Track}")![0].Select(point => point._position)];
    }

    /// <summary>From above a car down to the road.</summary>
    public static double Ray()
    {
        var places = Places();
        int road = Layers.Mask("Road", "JumpBoard"), missed = 0;
        double time = Fastest(i =>
        {
            var above = places[i % places.Length] + new Vector3(i % 7 - 3, 2, i % 5 - 2);
            if (!CollisionWorld.Ray(above, -Vector3.UnitY, 50, road, out _)) missed++;
        });
        return missed == 0 ? time : throw new InvalidOperationException($"{missed} rays missed the road");
    }

    /// <summary>A car that moves one step at 60 m/s.</summary>
    public static double Sweep()
    {
        var places = Places();
        var car = new Node("Car") { Layer = Layers.Number("Car") };
        var mover = car.Add(new BodyMover());
        return Fastest(i =>
        {
            int at = i % (places.Length - 1);
            car.Position = places[at] + Vector3.UnitY;
            mover.Move(Vector3.Normalize(places[at + 1] - places[at]) * 1.2f);
        });
    }

    /// <summary>Microseconds of one call in the fastest of some rounds: other programs only ever make it slower.</summary>
    static double Fastest(Action<int> call)
    {
        double best = double.MaxValue;
        for (int round = 0; round < Rounds; round++)
        {
            var watch = Stopwatch.StartNew();
            for (int i = 0; i < Count; i++) call(i);
            best = Math.Min(best, watch.Elapsed.TotalMicroseconds / Count);
        }
        return best;
    }
}
