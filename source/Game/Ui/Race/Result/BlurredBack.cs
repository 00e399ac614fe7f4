using System.Numerics;

namespace Overdrift.Game;

/// <summary>Lays the race blurred behind a result, so that only the result is read. Without a picture the race is seen through its shade.</summary>
public sealed class BlurredBack : Component
{
    const float FadeTime = 0.3f;

    public override void OnShown() => ShaderManager.Instance.openGroundGlass(lay, GroundGlassType.GG_3D);

    void lay(Texture? picture)
    {
        if (picture == null || !this.IsAlive() || Node.Get<RawImage>() is not { } glass) return;
        (glass.Texture, glass.Color) = (picture, Vector4.One with { W = 0 });
        Tween.Run(glass, FadeTime, Ease.Out, share => glass.Color = Vector4.One with { W = share });
    }
}
