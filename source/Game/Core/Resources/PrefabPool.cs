namespace Overdrift.Game;

/// <summary>Makes screens, cars, items and effects from their templates, with as many particles as the machine can show.</summary>
public sealed class PrefabPool : MonoSingleton<PrefabPool>
{
    readonly Dictionary<string, Template> _pool = [];

    public Template? getPrefab(string path)
    {
        if (_pool.TryGetValue(path, out var known)) return known;
        if (Utilities.GetPrefab(path) is not { } found)
        {
            Log.Error($"[PrefabPool] can not find prefab:{path}");
            return null;
        }
        return _pool[path] = found;
    }

    /// <summary>Textures, sprites, clips.</summary>
    public T? getPrefab<T>(string path) where T : class => Utilities.GetAsset<T>(path);

    /// <summary>A new copy at the top of the scene; null when there is no such template.</summary>
    public Node? getObject(string path) => getObject(getPrefab(path));

    public Node? getObject(Template? template)
    {
        var node = template?.Create();
        QualityManager.Instance.setParticleLevel(node);
        return node;
    }

    /// <summary>With all its particles.</summary>
    public Node? getPrefabCloneNoOpera(string path) => getPrefab(path)?.Create();

    /// <summary>Reads ahead what a scene shows all at once: after a race, its results.</summary>
    public void loadPrefabByScene(SceneType scene)
    {
        if (scene != SceneType.RACESCENE) return;
        foreach (string part in (ReadOnlySpan<string>)["RaceSettle/RaceSettle", "RaceSettle/Info", "RaceSettle/Icon", "RaceSettle/RaceSettleRoomCom", "RaceSettle/InfoRoom", "ItemSttle/ItemSettle"])
            getPrefab("UI/Prefab/RaceScene/" + part);
    }

    public bool removePrefab(string path) => _pool.Remove(path);
    public void Clear() => _pool.Clear();
}
