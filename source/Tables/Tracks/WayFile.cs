/*
 * Writes a header, the number of ways and, for each way, its number of waypoints followed by the
 * waypoints. Fields go out without names, so their order and widths are the format, and whatever
 * reads the file has to match a change to either.
 */
namespace Overdrift.Tables;

/// <summary>Writes the waypoints of a track, "Way/NAME": ways in order, each a run of waypoints. Races read them.</summary>
public static class WayFile
{
    public const int Version = 102;

    public static void Write(Stream stream, IReadOnlyList<Waypoint[]> ways)
    {
        var writer = new QVWriter();
        writer.init(stream, Version, "way");
        writer.write(ways.Count);
        foreach (var way in ways)
        {
            writer.write(way.Length);
            foreach (var point in way) Write(writer, point);
        }
        writer.close();
    }

    static void Write(QVWriter writer, Waypoint point)
    {
        writer.write(point.Position);
        writer.write(point.GravityMode);
        writer.write(point.Kind);
        writer.write(point.Type);
        // Holds a byte's place between Type and the curve flag; the cast picks the one-byte
        // overload, where a plain 0 would be an int.
        writer.write((byte)0);
        writer.write((byte)(point.IsCurve ? 1 : 0));
        writer.write(point.Forward);
        writer.write(point.Left);
        writer.write(point.Right);
        writer.write(point.Length);
        writer.write(point.LengthToWayEnd);
        writer.write(point.Slope);
        writer.write(point.Far);
        writer.write(point.LerpSpeed);
        // Each list is its length and then its entries: next [1, 2] and previous [] give 2, 1, 2,
        // 0.
        foreach (var ways in (short[][])[point.NextWays, point.PreviousWays])
        {
            writer.write(ways.Length);
            foreach (short way in ways) writer.write(way);
        }
    }
}
