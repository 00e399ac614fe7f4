using System.Numerics;

namespace Overdrift.Game;

/// <summary>One of the pictures that a text can show.</summary>
/// <param name="rect">Left, top, width and height on its page, in pixels.</param>
public sealed record SpriteAssetInfor(int ID, string name, Vector2 pivot, Vector4 rect, Sprite sprite);

/// <summary>The pictures that a text can show, by the names that its tags give them.</summary>
public sealed class InlineSpriteAsset(IEnumerable<Sprite> sprites)
{
    static readonly Vector2 middle = new(0.5f);

    public List<SpriteAssetInfor> listSpriteAssetInfor { get; } = [.. sprites.Select((sprite, i) => new SpriteAssetInfor(i, sprite.Name, middle, RectOf(sprite), sprite))];

    /// <summary>Of an atlas; without one every drawing of the game.</summary>
    public static InlineSpriteAsset Of(string atlas) => new(atlas.Length > 0 ? Sprites.Atlas(atlas) : Sprites.All);

    static Vector4 RectOf(Sprite sprite)
    {
        var (uv, page) = (sprite.Uv, sprite.Page);
        return new(uv.X * page.Width, uv.Y * page.Height, (uv.Z - uv.X) * page.Width, (uv.W - uv.Y) * page.Height);
    }

    /// <summary>The last of that name; the first of all for a name that none has, null only when there are none.</summary>
    public SpriteAssetInfor? Find(string name)
        => listSpriteAssetInfor.FindLast(sprite => sprite.name == name) ?? listSpriteAssetInfor.FirstOrDefault();
}
