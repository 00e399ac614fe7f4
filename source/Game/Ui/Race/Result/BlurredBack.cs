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
        if (picture == null || Node.Get<RawImage>() is not { } glass) return;
        (glass.Texture, glass.Color) = (picture, Vector4.One);
        // Results are made before the race: then it has yet to be seen.
        if (Node.ActiveInTree) Scenes.FindAll<Just4Test>().FirstOrDefault()?.controller?._sceneLoader?.stopRender();
    }
}
