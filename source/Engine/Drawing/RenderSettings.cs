namespace Overdrift.Engine;

public enum Anisotropy { Off, On, Forced }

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

    public int PixelLights { get; init; } = 6;
    /// <summary>Samples a pixel.</summary>
    public int Samples { get; init; }
    public Anisotropy Anisotropy { get; init; }
    /// <summary>How often textures are halved before use.</summary>
    public int TextureHalvings { get; init; }
    public bool VerticalSync { get; init; } = true;
    /// <summary>Pictures, not game frames: those are always 60.</summary>
    public int PicturesPerSecond { get; init; } = 60;
}
