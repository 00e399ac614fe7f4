namespace Overdrift.Game;

/// <summary>
/// Ticks every screen and other <see cref="LoopBaseObject"/> in the order of their making.
/// Objects join and leave only between passes, so a pass may open and close screens freely.
/// </summary>
public sealed class MainLoop : Singleton<MainLoop>
{
    readonly List<LoopBaseObject> _loopBaseObject = [], _listPendingAdd = [], _listPendingRemove = [];

    /// <summary>Hosts the routines of everything that is no component itself.</summary>
    public Component mono { get; set; } = null!;

    public void init(Component mono) => this.mono = mono;

    public void addRaceObject(LoopBaseObject obj) => _listPendingAdd.Add(obj);
    public void removeRaceObject(LoopBaseObject obj) => _listPendingRemove.Add(obj);

    public void gameUpdate() => pass(static o => o.onUpdate());
    public void gameFixedUpdate() => pass(static o => o.onFixedUpdate());
    public void gameLateUpdate() => pass(static o => o.onLateUpdate());

    void pass(Action<LoopBaseObject> hook)
    {
        foreach (var joining in _listPendingAdd) addObject(joining);
        _listPendingAdd.Clear();
        foreach (var leaving in _listPendingRemove) removeObject(leaving);
        _listPendingRemove.Clear();

        int count = _loopBaseObject.Count;
        for (int i = 0; i < count; i++)
        {
            try { hook(_loopBaseObject[i]); }
            catch (EngineException e) { Log.Info(e.Message); }
        }
    }

    public void clear()
    {
        foreach (var leaving in _listPendingRemove) removeObject(leaving);
        _listPendingRemove.Clear();
        _listPendingAdd.Clear();
    }

    void addObject(LoopBaseObject obj) => _loopBaseObject.Add(obj);
    void removeObject(LoopBaseObject obj) => _loopBaseObject.Remove(obj);
}
