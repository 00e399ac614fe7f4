using System.Numerics;

namespace Overdrift.Desktop;

/// <summary>Finds nodes as a script names them: by the end of their path, shown ones first.</summary>
public static class LookTree
{
    public static Node? Find(string path)
    {
        Node? hidden = null;
        foreach (var node in Scenes.Everything())
        {
            if (!EndsWith(node, path)) continue;
            if (node.ActiveInTree) return node;
            hidden ??= node;
        }
        return hidden;
    }

    public static Node? FindShown(string path) => Find(path) is { ActiveInTree: true } node ? node : null;

    static bool EndsWith(Node node, string path)
    {
        int last = path.LastIndexOf('/');
        if (node.Name != path[(last + 1)..]) return false;
        return last < 0 || node.Path is var full && full.EndsWith(path, StringComparison.Ordinal)
            && (full.Length == path.Length || full[^(path.Length + 1)] == '/');
    }

    /// <summary>The middle of what the node shows, in pixels; null when it is out of sight.</summary>
    public static Vector2? PlaceOf(Node node)
    {
        if (node.GetAbove<Canvas>() != null && node.Get<UiRect>() is { } rect) return Canvas.ToScreen(node, (rect.Low + rect.High) / 2);
        if (Camera.Main is not { } camera) return null;
        var place = camera.ToScreen(node.Position, Screen.Width, Screen.Height);
        return place.Z > 0 ? new(place.X, place.Y) : null;
    }
}
