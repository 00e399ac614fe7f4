using System.Numerics;

namespace Overdrift.Game;

/// <summary>One waypoint: where the road is here, how it lies, and what happens when a car comes by.</summary>
public sealed class WP
{
    public int _type;
    public byte _gravityType { get; set; }
    public byte _WPType { get; set; }
    public bool _isCruve { get; set; }
    public Vector3 _up { get; set; }

    /// <summary>Neighbours on the same way; ways are joined by <see cref="_nextWay"/> and <see cref="_preWay"/> alone.</summary>
    public WP? _pre { get; set; }
    public WP? _next { get; set; }
    public int[]? _preWay { get; set; }
    public int[]? _nextWay { get; set; }

    public short _wayID;
    public short _index;
    public Vector3 _position { get; set; }
    public Vector3 _forward { get; set; }

    /// <summary>From the position to the road's edges.</summary>
    public Vector3 _left { get; set; }
    public Vector3 _right { get; set; }

    /// <summary>Length of the stretch up to the next waypoint.</summary>
    public float _length { get; set; }
    public float _distance { get; set; }
    public float _lengthToWayEnd { get; set; }
    public float _slope { get; set; }

    /// <summary>Above 0: how far behind the car the camera stays here, and how fast it turns.</summary>
    public float _far { get; set; }
    public float _lerpSpeed { get; set; }

    public int _uniqueID { get; set; }
    public List<ExEventBase>? _exEvents;
    public Vector3 _gravity;

    /// <summary>The finish line of a lap lies behind it.</summary>
    public bool isEndPoint => _next == null && _nextWay == null;
    public bool isBeginPoint => _pre == null && _preWay == null;

    public static WP create(short way, short index, IReader br, int ver)
    {
        var wp = new WP { _wayID = way, _index = index, _uniqueID = way << 16 | (ushort)index, _position = br.readVec3() };
        if (ver == WPHelper.WP_VER_102)
        {
            wp._gravityType = br.readByte();
            wp._WPType = br.readByte();
            wp._type = br.readByte();
            br.readByte();
        }
        else wp._type = br.readInt();
        wp._isCruve = br.readByte() != 0;
        wp._forward = br.readVec3();
        wp._left = br.readVec3();
        wp._right = br.readVec3();
        wp._length = br.readFloat();
        wp._lengthToWayEnd = br.readFloat();
        wp._slope = br.readFloat();
        wp._far = br.readFloat();
        wp._lerpSpeed = br.readFloat();
        wp._nextWay = ReadWays(br);
        wp._preWay = ReadWays(br);
        wp._up = Vector3.Normalize(Vector3.Cross(wp._forward, wp._right));
        return wp;
    }

    /// <summary>Waypoints list few ways; a count beyond any track's is damage, not a list to make room for.</summary>
    static int[]? ReadWays(IReader br)
    {
        int count = br.readInt();
        if (count <= 0) return null;
        if (count > short.MaxValue) throw new InvalidDataException($"a waypoint lists {count} ways");
        var ways = new int[count];
        for (int i = 0; i < count; i++) ways[i] = br.readShort();
        return ways;
    }

    public static void linkWay(WP[] way)
    {
        float distance = 0;
        for (int i = 0; i < way.Length - 1; i++)
        {
            way[i]._next = way[i + 1];
            way[i + 1]._pre = way[i];
            way[i]._distance = distance;
            distance += way[i]._length;
        }
    }

    public Vector3 getGravity()
    {
        if (!Maths.Same(_gravity, Vector3.Zero)) return _gravity;
        return _gravity = _gravityType switch
        {
            WPHelper.GRAVITY_FOLLOW => _pre?.getGravity() ?? -Vector3.UnitY,
            WPHelper.GRAVITY_DEFINED => -_up,
            _ => -Vector3.UnitY,
        };
    }

    /// <summary>Cars stick to the road here, whichever way it turns.</summary>
    public bool clingWay() => _WPType == WPHelper.WP_GRAVITY;

    public void addExEvent(ExEventBase e)
    {
        if (e._uniqueID == _uniqueID) (_exEvents ??= new(5)).Add(e);
    }
}
