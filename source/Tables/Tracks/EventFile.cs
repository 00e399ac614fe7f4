namespace Overdrift.Tables;

/// <summary>What happens when a car reaches a waypoint.</summary>
public enum TrackEventType : short
{
    /// <summary>The player's car starts the named animations below the track's "Anim" node.</summary>
    Animation = 1002,
    /// <summary>The first car on its last lap shows the named nodes.</summary>
    LastLap = 1003,
    /// <summary>A text-book stage ends.</summary>
    TextBookEnd = 1004,
}

public readonly record struct TrackEvent(TrackEventType Type, short Way, short Index, string Names = "");

/// <summary>Events of a track, "Stage/way_point_event_NAME.qv".</summary>
public static class EventFile
{
    public static void Write(Stream stream, IReadOnlyCollection<TrackEvent> events)
    {
        var writer = new QVWriter();
        writer.init(stream, 100, "events");
        writer.write(events.Count);
        foreach (var happening in events)
        {
            writer.write((short)happening.Type);
            writer.write(happening.Way);
            writer.write(happening.Index);
            writer.write(happening.Names);
        }
        writer.close();
    }
}
