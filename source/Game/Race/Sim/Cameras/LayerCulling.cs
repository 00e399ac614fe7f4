namespace Overdrift.Game;

/// <summary>How far away a race's camera still draws a thing, by its layer: from further on it is but a few dots.</summary>
public sealed class LayerCulling : Component
{
    /// <summary>Metres.</summary>
    public float normal { get; set; } = 600;
    public float item { get; set; } = 200;
    public float board { get; set; } = 150;

    public float[] Distances { get; } = new float[32];
    public Camera? camera { get; set; }

    public override void OnStart()
    {
        LayerManager.init();
        Array.Fill(Distances, normal);
        (Distances[LayerManager.LAYER_ITEM], Distances[LayerManager.LAYER_ACCBOARD]) = (item, board);
        // Wheels, sails and balloons stand in the country, and are seen as far as it is.
        Distances[0] = 0;
        camera ??= Node.Get<Camera>();
        if (camera != null) Distances.CopyTo(camera.LayerDistances, 0);
    }
}
