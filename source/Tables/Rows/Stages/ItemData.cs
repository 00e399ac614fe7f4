/*
 * Reads one placed item from either of two binary layouts into the same class, so which fields
 * carry data depends on the layout used. create goes through initWithReader and fills position,
 * rotation, index and delay; createOld goes through initWithReaderOld and fills the waypoint
 * fields. Only _itemID is set by both, and the rest stay at zero.
 */
using System.Numerics;

namespace Overdrift.Tables;

/// <summary>Where an item lies on the road. Tracks bring a file of these for each of their item races.</summary>
public class ItemData
{
    const float DegreesToRadians = MathF.PI / 180;

    public short _itemID;
    public Vector3 _pos;
    public Quaternion _rot;
    public int _item_index;

    /// <summary>Seconds until it is there again.</summary>
    public float _freshCD;

    /// <summary>Older files place items along a waypoint track instead.</summary>
    public short _wayID;
    public float _distance;
    public float _offset;
    public float _height;
    public int _count;
    public float _interval;
    public int _specialFix;

    public static ItemData create(QVReader reader)
    {
        var item = new ItemData();
        item.initWithReader(reader);
        return item;
    }

    public static ItemData createOld(SReader reader)
    {
        var item = new ItemData();
        item.initWithReaderOld(reader);
        return item;
    }

    public virtual bool initWithReaderOld(SReader? reader)
    {
        if (reader == null) return false;
        _itemID = reader.readShort();
        _wayID = reader.readShort();
        _distance = reader.readFloat();
        _offset = reader.readFloat();
        _height = reader.readFloat();
        _count = reader.readInt();
        _interval = reader.readFloat();
        _specialFix = reader.readInt();
        return true;
    }

    /// <summary>
    /// The reads must keep the order in which ItemFile.Write puts them: position, angles, item,
    /// index, delay. A null reader gives false and leaves the fields as they were.
    /// </summary>
    public virtual bool initWithReader(QVReader? reader)
    {
        if (reader == null) return false;
        _pos = reader.readVec3();
        var angles = reader.readVec3() * DegreesToRadians;
        // Yaw comes from Y, pitch from X and roll from Z: stored angles of (0, 90, 0) turn the
        // item by π/2 about the vertical axis.
        _rot = Quaternion.CreateFromYawPitchRoll(angles.Y, angles.X, angles.Z);
        _itemID = reader.readShort();
        _item_index = reader.readInt();
        _freshCD = reader.readFloat();
        return true;
    }

    public string dataToString() =>
        FormattableString.Invariant($"{_itemID} {_wayID} {_distance} {_offset} {_height} {_count} {_interval} {_specialFix}");
}
