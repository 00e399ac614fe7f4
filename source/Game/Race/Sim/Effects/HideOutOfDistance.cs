using System.Numerics;

namespace Overdrift.Game;

/// <summary>Draws a thing only while the camera is near.</summary>
public sealed class HideOutOfDistance : Component
{
    List<MeshView> _renderers = [];
    float _sqrDistMax;

    /// <summary>How near, in metres.</summary>
    public void intitialize(float distance) => (_renderers, _sqrDistMax) = (Node.GetAll<MeshView>(), distance * distance);

    public override void OnFrame()
    {
        if (Camera.Main is not { } camera) return;
        bool isNear = Vector3.DistanceSquared(Node.Position, camera.Node.Position) < _sqrDistMax;
        foreach (var view in _renderers) view.Enabled = isNear;
    }
}
