using System.Numerics;

namespace Overdrift.Game;

/// <summary>Draws the pictures of the text above it. Its colour lies over all of them.</summary>
public sealed class SpriteGraphic : Tinted
{
    /// <summary>The atlas that the pictures come from; empty for every drawing of the game.</summary>
    public string Atlas { get; set { field = value; asset = null; } } = "";

    InlineSpriteAsset? asset;
    public InlineSpriteAsset m_spriteAsset { get => asset ??= InlineSpriteAsset.Of(Atlas); set => asset = value; }

    public override void Draw(DrawList list)
    {
        if (Node.Parent?.Get<InlieText>() is not { Enabled: true } text) return;
        // Places count from the text's own origin.
        var origin = new Vector2(Node.LocalPosition.X, Node.LocalPosition.Y);
        foreach (var picture in text.listSprite)
            list.Quad(picture.Low - origin, picture.High - origin, picture.uv, Color, picture.page, UiInk.Sprite);
    }
}
