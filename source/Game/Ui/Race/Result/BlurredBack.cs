using System.Numerics;

namespace Overdrift.Game;

/// <summary>
/// Lays the race blurred behind a result, so that only the result is read. The result waits unseen for the moment in which the
/// picture is taken. Without a picture the race is seen through its shade.
/// </summary>
public sealed class BlurredBack : Component
{
    public override void OnShown()
    {
        cover(0);
        ShaderManager.Instance.openGroundGlass(lay, GroundGlassType.GG_UI);
    }

    void cover(float alpha) => Node.Parent!.GetOrAdd<Group>().Alpha = alpha;

    void lay(Texture? picture)
    {
        if (!this.IsAlive()) return;
        cover(1);
        if (picture != null && Node.Get<RawImage>() is { } glass) (glass.Texture, glass.Color) = (picture, Vector4.One);
    }
}
