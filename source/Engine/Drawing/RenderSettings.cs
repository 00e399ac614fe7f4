namespace Overdrift.Engine;

/// <summary>
/// What the game wants of its pictures on this machine. The renderer knows its graphics card and may do less,
/// never more than the size asked for.
/// </summary>
public sealed record RenderSettings
{
    public static RenderSettings Current { get; set; } = new();

    /// <summary>Largest 3D picture in pixels; 0 = as large as the window.</summary>
    public int MaxWidth { get; init; }
    public int MaxHeight { get; init; }

    /// <summary>Pictures come at the screen's own pace.</summary>
    public bool VerticalSync { get; init; } = true;
    /// <summary>Pictures, not game frames: those are always 60.</summary>
    public int PicturesPerSecond { get; init; } = 60;
}
