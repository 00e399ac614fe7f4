using System.Numerics;

namespace Overdrift.Game;

/// <summary>Loads a track's waypoints and refuses, by name, a track on which no race could end.</summary>
public static class WPHelper
{
    public const int WP_VER_101 = 101, WP_VER_102 = WayFile.Version;
    public const byte GRAVITY_NORMAL = 0, GRAVITY_DEFINED = 1, GRAVITY_FOLLOW = 2;
    public const byte WP_NORMAL = 0, WP_GRAVITY = 1;

    /// <summary>As many branches as a follower measures.</summary>
    public const int MostNextWays = WayRules.MostNextWays;

    /// <summary>The smallest record: no ways listed.</summary>
    const int WaypointBytes = 81;

    /// <summary>The last stretch may miss the start by this much and still close the circuit.</summary>
    const float WidestGap = 20;

    public static List<WP[]>? loadWay(string path)
    {
        var reader = QVReader.Create(path);
        if (reader == null) return null;
        try
        {
            var ways = new List<WP[]>();
            for (int id = 0; id < reader.RecordCount; id++)
            {
                int count = reader.readInt();
                if (count <= 0) throw new InvalidDataException($"way {id} has no waypoints");
                if (count > short.MaxValue || (long)count * WaypointBytes > reader.Remaining)
                    throw new InvalidDataException($"way {id} claims {count} waypoints, more than the file holds");
                var way = new WP[count];
                for (int i = 0; i < count; i++) way[i] = WP.create((short)id, (short)i, reader, reader.Version);
                WP.linkWay(way);
                ways.Add(way);
            }
            Check(ways);
            return ways;
        }
        catch (InvalidDataException fault)
        {
            Log.Error($"track {path}: {fault.Message}");
            return null;
        }
        finally { reader.close(); }
    }

    /// <summary>Hangs what a table shows and hides on its waypoints: all else needs a race to happen in.</summary>
    public static void loadExEvent(List<WP[]> ways, string path)
    {
        foreach (var (place, happening) in ReadExEvents(ways, path))
            if (happening is ExEventVisiable) place.addExEvent(happening);
    }

    /// <summary>The events of a table with their waypoints; those that name no place of this track are dropped.</summary>
    public static IEnumerable<(WP Place, ExEventBase Happening)> ReadExEvents(List<WP[]> ways, string path)
    {
        if (SReader.Create(path) is not { } table)
        {
            D.e("事件表打开错误" + path);
            yield break;
        }
        for (int i = 0; i < table.RecordCount; i++)
        {
            ExEventBase? happening = table.ReadShort() switch
            {
                Event.EXEVENT_VISIABLE => new ExEventVisiable(),
                Event.EXEVENT_SCENEANIM => new ExEventAnim(),
                Event.EXEVENT_SHOW_LASTLAP => new ExEventLastLap(),
                Event.EXEVENT_TEXTBOOK_END => new ExEventTextBook(),
                _ => null,
            };
            if (happening == null) continue;
            happening.load(table);
            if (ways.ElementAtOrDefault(happening._wayId)?.ElementAtOrDefault(happening._index) is not { } place) continue;
            happening._uniqueID = place._uniqueID;
            yield return (place, happening);
        }
        table.Close();
    }

    /// <summary>What everything that follows the road relies on.</summary>
    public static void Check(List<WP[]> ways)
    {
        if (ways.Count is 0 or > short.MaxValue) throw new InvalidDataException($"{ways.Count} ways");
        foreach (var way in ways)
        {
            foreach (var wp in way) Check(wp, ways.Count);
            if (way[^1] is { _nextWay: null } last && !Closes(last, ways[0][0]))
                throw new InvalidDataException($"the circuit is open: way {last._wayID} doesn't lead back to the start");
        }
        var states = new byte[ways.Count];
        for (int id = 0; id < ways.Count; id++) FindLoop(ways, id, states);
    }

    static void Check(WP wp, int ways)
    {
        string name = $"waypoint {wp._wayID}/{wp._index}";
        float sum = wp._length + wp._lengthToWayEnd + wp._slope + wp._far + wp._lerpSpeed;
        if (!float.IsFinite(sum + Sum(wp._position) + Sum(wp._forward) + Sum(wp._left) + Sum(wp._right)) || !float.IsFinite(Sum(wp._up)))
            throw new InvalidDataException($"{name} has numbers that aren't finite");
        if (wp._length <= 0) throw new InvalidDataException($"{name} has length {wp._length}");
        if (MathF.Abs(wp._forward.Length() - 1) > 0.01f) throw new InvalidDataException($"{name} has no direction of length 1");
        foreach (int id in (wp._nextWay ?? []).Concat(wp._preWay ?? []))
            if (id < 0 || id >= ways) throw new InvalidDataException($"{name} leads to way {id}, which there isn't");
        if (wp._nextWay?.Length > MostNextWays) throw new InvalidDataException($"{name} leads to {wp._nextWay.Length} ways");
    }

    static float Sum(Vector3 v) => v.X + v.Y + v.Z;

    static bool Closes(WP last, WP first) =>
        Vector3.Distance(last._position + last._forward * last._length, first._position) < MathF.Max(WidestGap, last._length);

    /// <summary>A lap ends at a way without next ways, so ways may not run in a circle before it.</summary>
    static void FindLoop(List<WP[]> ways, int id, byte[] states)
    {
        const byte open = 1, done = 2;
        if (states[id] == done) return;
        if (states[id] == open) throw new InvalidDataException($"way {id} leads back to itself before the finish");
        states[id] = open;
        foreach (int next in ways[id][^1]._nextWay ?? []) FindLoop(ways, next, states);
        states[id] = done;
    }
}
