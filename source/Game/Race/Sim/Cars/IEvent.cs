namespace Overdrift.Game;

/// <summary>
/// Hears what happens to a car, by the ids of <see cref="Event"/>: that something starts, goes on or ends, with what
/// belongs to it. True: dealt with.
/// </summary>
public interface IEvent
{
    bool onStart(int id, int param);
    bool onStart(int id, float param);
    bool onStart(int id, Contact c);
    bool onStart(int id, Collider? c);
    bool onStart(int id);
    bool onExit(int id, Collider? c);
    bool onExit(int id);
    bool onExit(int id, int param);
    bool onExit(int id, float param);
    bool onExit(int id, Contact c);
    bool onEvent(int id, Contact c);
}
