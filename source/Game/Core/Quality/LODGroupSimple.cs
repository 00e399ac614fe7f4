namespace Overdrift.Game;

/// <summary>One thing in several versions, close to far: each is shown up to its own distance from the camera, and none beyond the last.</summary>
public sealed class LODGroupSimple : Component
{
    public void setupLOD(MeshView[] renderers, float[] distances)
    {
        for (int i = 0; i < renderers.Length; i++) (renderers[i].From, renderers[i].To) = (i == 0 ? 0 : distances[i - 1], distances[i]);
    }
}
