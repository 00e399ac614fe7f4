namespace Overdrift.Game;

/// <summary>
/// Hears what happens to a car, by the ids of <see cref="Event"/>: that something starts, goes on or ends, with what
/// belongs to it. True: dealt with. Listeners need to name only what they want to hear.
/// </summary>
public interface IEvent
{
    bool onStart(int id, int param) => false;
    bool onStart(int id, float param) => false;
    bool onStart(int id, Contact c) => false;
    bool onStart(int id, Collider? c) => false;
    bool onStart(int id) => false;
    bool onExit(int id, Collider? c) => false;
    bool onExit(int id) => false;
    bool onExit(int id, int param) => false;
    bool onExit(int id, float param) => false;
    bool onExit(int id, Contact c) => false;
    bool onEvent(int id, Contact c) => false;
}
