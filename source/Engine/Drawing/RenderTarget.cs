namespace Overdrift.Engine;

/// <summary>A picture that a camera draws into.</summary>
public sealed class RenderTarget(int width, int height) : Texture(width, height)
{
    /// <summary>Set when a camera has drawn into it; without a window it never is.</summary>
    public bool Drawn { get; set; }

    /// <summary>Copies what was drawn into <see cref="Texture.Pixels"/>; they stay null without a window.</summary>
    public void ReadBack() => Camera.Painter?.ReadBack(this);
}
