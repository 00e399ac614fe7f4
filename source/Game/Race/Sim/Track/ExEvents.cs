/*
 * Holds what an event table says should happen at waypoints, one class per kind of event. WPHelper
 * reads the type number, creates the matching class and calls its load, which takes the fields in
 * the table's order. It then copies the waypoint's unique id into the event, without which
 * WP.addExEvent would turn it down.
 */
namespace Overdrift.Game;

public delegate void ExEventHandler(ExEventBase ex);

/// <summary>Something that happens when a car comes to a certain waypoint.</summary>
public class ExEventBase
{
    public short _wayId { get; set; }
    public short _index { get; set; }
    public int _uniqueID { get; set; }
    public short _eventType { get; set; }
    /// <summary>
    /// With no handler set, execute does nothing.
    /// </summary>
    public ExEventHandler? _delegate;

    public virtual void load(SReader r)
    {
        _wayId = r.ReadShort();
        _index = r.ReadShort();
    }

    public virtual void execute() => _delegate?.Invoke(this);

    /// <summary>
    /// An empty string gives no names; splitting it would give one empty name.
    /// </summary>
    protected static string[] ReadNames(SReader r) => r.ReadString() is { Length: > 0 } names ? names.Split(',') : [];
}

public sealed class ExEventVisiable : ExEventBase
{
    public short[] _data = [];

    public ExEventVisiable() => _eventType = Event.EXEVENT_VISIABLE;

    public override void load(SReader r)
    {
        // Way and index come first in the record, so the base must read before the rest.
        base.load(r);
        // The count follows only when the flag is 1; otherwise the list stays empty and no further
        // byte is read.
        _data = r.ReadByte() == 1 ? new short[r.ReadByte()] : [];
        for (int i = 0; i < _data.Length; i++) _data[i] = r.ReadShort();
    }
}

/// <summary>Starts animations of the scenery.</summary>
public sealed class ExEventAnim : ExEventBase
{
    public string[] _childNames = [];

    public ExEventAnim() => _eventType = Event.EXEVENT_SCENEANIM;

    public override void load(SReader r) { base.load(r); _childNames = ReadNames(r); }
}

/// <summary>Shows things, such as fireworks, to the first car that gets here on its last lap.</summary>
public sealed class ExEventLastLap : ExEventBase
{
    public string[] _childNames = [];

    public ExEventLastLap() => _eventType = Event.EXEVENT_SHOW_LASTLAP;

    public override void load(SReader r) { base.load(r); _childNames = ReadNames(r); }
}

/// <summary>Ends a lesson.</summary>
public sealed class ExEventTextBook : ExEventBase
{
    public string[] _childNames = [];

    public ExEventTextBook() => _eventType = Event.EXEVENT_TEXTBOOK_END;

    public override void load(SReader r) { base.load(r); _childNames = ReadNames(r); }
}
