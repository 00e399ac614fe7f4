using System.Numerics;

namespace Overdrift.Engine;

/// <summary>Large numbers in the game's own leaning digits: 0–9 and / : . x</summary>
public sealed class DigitText : Tinted
{
    const float DrawnHeight = 56, Width = 44, One = 23, Times = 30, Slash = 24, Dot = 20;

    /// <summary>What it says; blanks stay free.</summary>
    public string text { get; set; } = "";

    /// <summary>Height of a digit.</summary>
    public float Size { get; set; } = DrawnHeight;
    public TextAlign Align { get; set; } = TextAlign.Center;
    /// <summary>How far below lies their shade; 0 for none.</summary>
    public float Shadow { get; set; }

    /// <summary>Width of a dark rim, which keeps them readable on snow and white lines; 0 for none.</summary>
    public float Outline { get; set; }

    public float MeasuredWidth
    {
        get
        {
            float width = 0;
            foreach (char sign in text) width += Advance(sign);
            return width * Size / DrawnHeight;
        }
    }

    static float Advance(char sign) => sign switch { '1' => One, 'x' => Times, '/' => Slash, ':' or '.' => Dot, ' ' => Slash, _ => Width };

    static readonly Sprite?[] signs = new Sprite?[128];

    static Sprite? SpriteOf(char sign)
    {
        if (sign is ' ' or >= (char)128) return null;
        return signs[sign] ??= Sprites.Find("num-" + sign switch { '/' => "slash", ':' => "colon", '.' => "dot", _ => sign.ToString() });
    }

    public override void Draw(DrawList list)
    {
        if (Shadow > 0) Draw(list, Colors.Hex(0x0B1026, 0.85f * Color.W), new(0, -Shadow));
        if (Outline > 0)
            foreach (var way in Rim.Ways) Draw(list, Colors.Hex(0x0B1026, Color.W), way * Outline);
        bool grey = list.Grey;
        list.Grey |= Grey;
        Draw(list, Color, default);
        list.Grey = grey;
    }

    void Draw(DrawList list, Vector4 color, Vector2 moved)
    {
        float scale = Size / DrawnHeight, room = Rect.Width - MeasuredWidth;
        float x = Rect.Low.X + room * ((int)Align % 3) / 2 + moved.X, y = Rect.Low.Y + (Rect.Height - Size) * (2 - (int)Align / 3) / 2 + moved.Y;
        foreach (char sign in text)
        {
            if (SpriteOf(sign) is { } sprite) list.Quad(new(x, y), new Vector2(x, y) + sprite.Size * scale, sprite.Uv, color, sprite.Page, UiInk.Sprite);
            x += Advance(sign) * scale;
        }
    }
}
