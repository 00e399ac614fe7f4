using System.Numerics;

namespace Overdrift.Game;

/// <summary>A track without its own camera, and where its road lies: by metres from the finish line and to the right of the middle.</summary>
public sealed class Road
{
    /// <summary>Jumps are no part of the way: the ground is looked for up to this far above and below it.</summary>
    const float Reach = 3;

    readonly WP[] way;

    public Road(string track, Node? above = null)
    {
        Track = Assets.Create($"Environment/{track}", above)!;
        Track.Find("MainCamera")?.Destroy();
        way = RoundTheLap(WPHelper.loadWay($"Way/{track}")!);
    }

    public Node Track { get; }
    public float Length => way.Sum(point => point._length);

    /// <summary>At a fork to the right.</summary>
    static WP[] RoundTheLap(List<WP[]> ways)
    {
        var lap = new List<WP>(ways[0]);
        while (lap[^1]._nextWay is [.., var next]) lap.AddRange(ways[next]);
        return [.. lap];
    }

    /// <summary>A place on the ground, and where the road leads there.</summary>
    public (Vector3 Place, Vector3 Forward) At(float distance, float aside = 0)
    {
        float left = (distance % Length + Length) % Length;
        int i = 0;
        while (i < way.Length - 1 && left >= way[i]._length) left -= way[i++]._length;
        var (here, next) = (way[i], way[(i + 1) % way.Length]);
        float share = left / Math.Max(here._length, 0.01f);
        var place = Vector3.Lerp(here._position, next._position, share) + Vector3.Normalize(here._right) * aside;
        if (CollisionWorld.Ray(place + Vector3.UnitY * Reach, -Vector3.UnitY, Reach * 2, LayerManager.MASK_ALL_ROAD, out var ground)) place = ground.Point;
        return (place, Vector3.Normalize(Vector3.Lerp(here._forward, next._forward, share)));
    }

    /// <summary>Puts something on the road, facing ahead.</summary>
    public void Put(Node node, float distance, float aside = 0)
    {
        var (place, forward) = At(distance, aside);
        (node.Position, node.Rotation) = (place, Maths.LookAlong(forward, Vector3.UnitY));
    }
}
