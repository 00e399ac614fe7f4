/*
 * Passes each call straight on: paths to Assets, with Template as the type for prefabs, and layers
 * to the node.
 */
namespace Overdrift.Game;

/// <summary>Resources by their paths.</summary>
public static class Utilities
{
    public static T? GetAsset<T>(string resPath) where T : class => Assets.Load<T>(resPath);
    public static Template? GetPrefab(string resPath) => GetAsset<Template>(resPath);
    public static void SetLayer(Node node, int layer, bool bChild) => node.SetLayer(layer, bChild);
}
