using System.Numerics;

namespace Overdrift.Engine;

/// <summary>Shows any texture, or what a camera drew.</summary>
public sealed class RawImage : Tinted
{
    public Texture? Texture { get; set; }

    /// <summary>Part of the texture: left, top, right and bottom, 0 to 1.</summary>
    public Vector4 Uv { get; set; } = new(0, 0, 1, 1);

    /// <summary>Fills the rectangle and cuts what is too much instead of stretching.</summary>
    public bool Cover { get; set; }

    /// <summary>Takes no notice of the texture's own cover.</summary>
    public bool Solid { get; set; }

    public override void Draw(DrawList list)
    {
        if (Texture is not { } texture || Color.W <= 0) return;
        bool grey = list.Grey;
        list.Grey |= Grey;
        var uv = Uv;
        if (Cover) uv = Image.Cut(uv, new((uv.Z - uv.X) * texture.Width, (uv.W - uv.Y) * texture.Height), Rect.Size);
        list.Quad(Rect.Low, Rect.High, uv, Color, texture, Solid ? UiInk.Solid : UiInk.Picture);
        list.Grey = grey;
    }
}
