using System.Numerics;

namespace Overdrift.Game;

/// <summary>
/// Put it on a pop-up's template: what was on the screen lies blurred and darkened behind it, and all that is on it comes forward.
/// </summary>
public sealed class PopUp : Component
{
    const float InTime = 0.18f, OutTime = 0.12f, FarScale = 0.92f;
    static readonly Vector4 shade = Colors.Parse("#0E14308C");

    Node backdrop = null!;
    Group group = null!;
    bool comes, isSeen, leaves;

    public override void OnCreated()
    {
        group = Node.Get<Group>() ?? Node.Add<Group>();
        backdrop = new Node("Backdrop", Node) { SiblingIndex = 0 };
        backdrop.Add(new RawImage { Cover = true, Solid = true, Alpha = 0, Catches = true });
        var tint = new Node("Shade", backdrop);
        tint.Add(new Image { Color = shade });
    }

    public override void OnShown() => (group.Alpha, comes) = (0, true);

    /// <summary>Shows nothing until the picture behind it is taken: it must not be on it.</summary>
    public override void OnFrame()
    {
        if (!comes) return;
        comes = false;
        ShaderManager.Instance.openGroundGlass(comeIn, GroundGlassType.GG_UI);
    }

    void comeIn(Texture? picture)
    {
        if (!this.IsAlive()) return;
        if (picture != null && backdrop.Get<RawImage>() is { } image) (image.Texture, image.Alpha) = (picture, 1);
        isSeen = true;
        move(InTime, Ease.BackOut, 0, 1);
    }

    void move(float seconds, Ease ease, float from, float to, Action? done = null)
        => Tween.Run(this, seconds, ease, t =>
        {
            float share = from + (to - from) * t;
            group.Alpha = Maths.Clamp01(share);
            float scale = FarScale + (1 - FarScale) * share;
            (Node.LocalScale, backdrop.LocalScale) = (new(scale), new(1 / scale));
        }, done, unscaled: true);

    /// <summary>Goes back and is destroyed; cannot be touched any more. Who was not seen yet is not seen going.</summary>
    public void Leave()
    {
        if (leaves) return;
        leaves = true;
        // Its buttons keep their colours.
        group.TakesFocus = group.BlocksTouches = false;
        if (!isSeen || !Node.ActiveInTree) Node.DestroyLater();
        else move(OutTime, Ease.In, 1, 0, Node.DestroyLater);
    }
}
