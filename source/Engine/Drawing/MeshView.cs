namespace Overdrift.Engine;

/// <summary>Shows a mesh at its node.</summary>
public class MeshView : Component
{
    public Mesh? Mesh { get; set; }

    /// <summary>By the names that the mesh's parts give; a name without an entry gets the shared look of that name.</summary>
    public Dictionary<string, Material> Materials { get; } = [];

    public bool CastsShadow { get; set; } = true;

    /// <summary>Shown only between these distances from the camera, in metres.</summary>
    public float From { get; set; }
    public float To { get; set; } = float.MaxValue;
}
