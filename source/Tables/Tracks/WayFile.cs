namespace Overdrift.Tables;

/// <summary>The waypoints of a track, "Way/NAME": ways in order, each a run of waypoints.</summary>
public static class WayFile
{
    const int Version = 102;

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
        foreach (var ways in (short[][])[point.NextWays, point.PreviousWays])
        {
            writer.write(ways.Length);
            foreach (short way in ways) writer.write(way);
        }
    }

    public static Waypoint[][] Read(Stream stream)
    {
        var reader = new QVReader();
        if (!reader.init(stream)) throw new InvalidDataException("the way file cannot be read");
        var ways = new Waypoint[Count(reader, reader.RecordCount)][];
        for (int w = 0; w < ways.Length; w++)
        {
            ways[w] = new Waypoint[Count(reader, reader.readInt())];
            for (int i = 0; i < ways[w].Length; i++) ways[w][i] = ReadPoint(reader);
        }
        return ways;
    }

    static Waypoint ReadPoint(QVReader reader)
    {
        var position = reader.readVec3();
        byte gravity = 0, kind = 0, type = 0;
        if (reader.Version == Version) (gravity, kind, type, _) = (reader.readByte(), reader.readByte(), reader.readByte(), reader.readByte());
        else type = (byte)reader.readInt();
        return new Waypoint
        {
            Position = position, GravityMode = gravity, Kind = kind, Type = type, IsCurve = reader.readByte() != 0,
            Forward = reader.readVec3(), Left = reader.readVec3(), Right = reader.readVec3(),
            Length = reader.readFloat(), LengthToWayEnd = reader.readFloat(), Slope = reader.readFloat(), Far = reader.readFloat(), LerpSpeed = reader.readFloat(),
            NextWays = ReadWays(reader), PreviousWays = ReadWays(reader),
        };
    }

    static short[] ReadWays(QVReader reader)
    {
        var ways = new short[Count(reader, reader.readInt())];
        for (int i = 0; i < ways.Length; i++) ways[i] = reader.readShort();
        return ways;
    }

    /// <summary>No file holds more records than bytes.</summary>
    static int Count(QVReader reader, int count) =>
        count <= reader.Remaining ? Math.Max(0, count) : throw new InvalidDataException($"the way file is cut off: it promises {count} records");
}
