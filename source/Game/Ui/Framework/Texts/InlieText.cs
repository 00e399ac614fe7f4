using System.Numerics;
using System.Text.RegularExpressions;

namespace Overdrift.Game;

/// <summary>A tag in the text that stands for a picture.</summary>
/// <param name="index">Where it begins in the text.</param>
/// <param name="size">Width and height.</param>
public readonly record struct SpriteTagInfor(string name, int index, Vector2 size);

/// <summary>A picture where it is seen.</summary>
/// <param name="textpos">Its lower left corner, in the text's own units.</param>
/// <param name="uv">Left, top, right and bottom on its page, 0 to 1.</param>
public readonly record struct InlineSpriteInfor(string name, Vector2 textpos, Vector2 size, Vector4 uv, Texture page)
{
    public Vector2 Low => textpos;
    public Vector2 High => textpos + size;

    public bool Holds(Vector2 point) => point.X >= Low.X && point.X <= High.X && point.Y >= Low.Y && point.Y <= High.Y;
}

/// <summary>
/// A text with pictures from its own set, as in the chat: &lt;quad name=smile size=40 width=1 /&gt;. They can be pressed.
/// A child with a <see cref="SpriteGraphic"/> says which pictures there are; without one the game's drawings do.
/// </summary>
public sealed partial class InlieText : Text, IText
{
    [GeneratedRegex(@"<quad name=(.+?) size=(\d*\.?\d+%?) width=(\d*\.?\d+%?) />", RegexOptions.Singleline)]
    private static partial Regex m_spriteTagRegex { get; }

    HrefClickEvent? m_OnHrefClick;
    SpriteGraphic? m_spriteGraphic;

    public List<SpriteTagInfor> listTagInfor { get; private set; } = [];
    /// <summary>The pictures as they were last drawn.</summary>
    public List<InlineSpriteInfor> listSprite { get; private set; } = [];

    public void addListener(HrefClickEvent listener) => m_OnHrefClick += listener;
    public void removeListener(HrefClickEvent listener) => m_OnHrefClick -= listener;
    public T? GetComponent<T>() where T : class => Node.Get<T>();
    public void Refresh() => MarkChanged();

    public override void OnShown() => MarkChanged();

    public override void MarkChanged()
    {
        base.MarkChanged();
        listTagInfor = [];
        foreach (var tag in m_spriteTagRegex.Matches(text).AsEnumerable())
            listTagInfor.Add(new(tag.Groups[1].Value, tag.Index, TextLayout.PictureSize(tag.Groups[2].ValueSpan, tag.Groups[3].ValueSpan, Size)));
    }

    SpriteGraphic findGraphic()
    {
        foreach (var child in Node.Children)
            if (child.Get<SpriteGraphic>() is { } placed) return placed;
        return new Node("Sprites", Node) { Layer = Node.Layer }.Add<SpriteGraphic>();
    }

    /// <summary>They are not part of the letters: the node below draws them.</summary>
    protected override void AddPictures()
    {
        listSprite = [];
        if (listTagInfor.Count == 0) return;
        if (!m_spriteGraphic.IsAlive()) m_spriteGraphic = findGraphic();
        foreach (var tag in listTagInfor)
        {
            // What only looks like a tag is shown as letters.
            if (Layout.Cells[tag.index].Picture == null || m_spriteGraphic.m_spriteAsset.Find(tag.name) is not { } found) continue;
            var (rect, page) = (found.rect, found.sprite.Page);
            var uv = new Vector4(rect.X, rect.Y, rect.X + rect.Z, rect.Y + rect.W) / new Vector4(page.Width, page.Height, page.Width, page.Height);
            listSprite.Add(new(tag.name, PictureAt(tag.index), tag.size, uv, page));
        }
    }

    // ---- Presses ------------------------------------------------------------------------------------------------------

    public override bool Wants(TouchKind kind) => kind is TouchKind.Down or TouchKind.Up ? m_OnHrefClick != null : base.Wants(kind);

    public override void OnTouch(TouchKind kind, PointerEvent touch)
    {
        base.OnTouch(kind, touch);
        if (kind == TouchKind.Up) m_OnHrefClick?.Invoke("", touch.Position, false);
        if (kind != TouchKind.Down) return;
        var point = Canvas.ToLocal(Node, touch.Position);
        foreach (var picture in listSprite)
            if (picture.Holds(point)) m_OnHrefClick?.Invoke(picture.name, touch.Position, true);
    }
}
