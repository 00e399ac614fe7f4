/*
 * Chooses by camera distance which of several mesh versions is enabled, anew in each OnFrame. In
 * LODGroupRuntime, setup checks and squares the limits and only then lets update run;
 * LODGroupRuntimeForCar calls that update first and reads the _lodIndex it leaves to switch whole
 * nodes. LODGroupSimple stands apart and compares plain distances.
 */
namespace Overdrift.Game;

/// <summary>What is shown up to a distance from the camera.</summary>
public readonly record struct LODRuntime(List<MeshView> _renderers, float _distance);

public interface ILODGroupRuntime
{
    void setup(List<LODRuntime> levels);
}

/// <summary>Shows one of several versions of a thing by its distance from the main camera; beyond the last, none.</summary>
public class LODGroupRuntime : Component, ILODGroupRuntime
{
    protected List<LODRuntime> _lods = [];
    protected float _sqrDistance;
    /// <summary>−1: too far away to be seen.</summary>
    protected int _lodIndex = -1;
    bool _bUpdate;

    public virtual void setup(List<LODRuntime> levels)
    {
        // Each level is checked against the next, so limits must rise strictly: 10, 30 passes, 30,
        // 30 throws. A throw leaves the earlier levels in use.
        for (int i = 0; i < levels.Count - 1; i++)
        {
            if (levels[i]._renderers is not { Count: > 0 }) throw new ArgumentException($"lod {i} renderers is null or empty ");
            if (levels[i]._distance >= levels[i + 1]._distance) throw new ArgumentException($"{levels[i]._distance} >= {levels[i + 1]._distance}");
        }
        // Squared once so that update can compare with DistanceSquared; 10 and 30 become 100 and
        // 900.
        _lods = levels.ConvertAll(level => level with { _distance = level._distance * level._distance });
        _bUpdate = true;
    }

    public override void OnFrame()
    {
        if (_bUpdate) update();
    }

    public virtual void update()
    {
        if (Camera.Main is not { } camera) return;
        _sqrDistance = System.Numerics.Vector3.DistanceSquared(Node.Position, camera.Node.Position);
        _lodIndex = -1;
        // Going from far to near leaves the nearest level that still reaches: at distance 20, 400
        // fits 900 but not 100, so index 1 stays. At 40 nothing fits, and −1 disables all views
        // below.
        for (int i = _lods.Count - 1; i >= 0; i--)
            if (_lods[i]._distance >= _sqrDistance) _lodIndex = i;
        for (int i = 0; i < _lods.Count; i++)
            foreach (var view in _lods[i]._renderers) view.Enabled = i == _lodIndex;
    }
}

/// <summary>A car beyond its last level also loses its parts and effects.</summary>
public sealed class LODGroupRuntimeForCar : LODGroupRuntime
{
    Node? _parts, _bases, _effect;
    /// <summary>
    /// Equals no index, so the first update gets past the comparison even at −1.
    /// </summary>
    int _lodIndex_last = int.MinValue;

    public override void update()
    {
        _parts ??= Node.Find("Parts");
        _bases ??= Node.Find("Base");
        _effect ??= Node.Find("Base/Effect");
        base.update();
        if (_lodIndex == _lodIndex_last) return;
        _lodIndex_last = _lodIndex;
        if (_parts == null) return;
        bool near = _lodIndex != -1;
        foreach (var node in new[] { _parts, _bases, _effect })
            if (node.IsAlive()) node.Active = near;
    }
}

/// <summary>The same for single renderers.</summary>
public sealed class LODGroupSimple : Component
{
    List<MeshView> _renderers = [];
    float[] _distances = [];

    public void setupLOD(List<MeshView> renderers, float[] distances) => (_renderers, _distances) = (renderers, distances);

    public override void OnFrame()
    {
        if (Camera.Main is not { } camera) return;
        float distance = System.Numerics.Vector3.Distance(Node.Position, camera.Node.Position);
        // The first limit that reaches wins, so distances must ascend; −1 matches no renderer and
        // hides them all.
        int shown = Array.FindIndex(_distances, limit => limit >= distance);
        for (int i = 0; i < _renderers.Count; i++) _renderers[i].Enabled = i == shown;
    }
}
