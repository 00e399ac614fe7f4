using System.Numerics;

namespace Overdrift.Engine;

/// <summary>A picture of the interface, a piece of an atlas page. Sizes are canvas units; pages are drawn at twice that.</summary>
public sealed record Sprite
{
    /// <summary>As its atlas calls it.</summary>
    public required string Name { get; init; }
    /// <summary>As its drawing is called.</summary>
    public required string Drawing { get; init; }
    public required Texture Page { get; init; }
    public float Width { get; init; }
    public float Height { get; init; }
    public Vector2 Size => new(Width, Height);

    /// <summary>Left, top, right and bottom on the page, 0 to 1.</summary>
    public Vector4 Uv { get; init; }

    /// <summary>Widths of the borders that keep their size when it is stretched: left, top, right, bottom; zero for none.</summary>
    public Vector4 Slices { get; init; }

    /// <summary>It is scaled to its rectangle's height and only its middle is stretched: a stretched slant would break.</summary>
    public bool Leans { get; init; }

    /// <summary>How far shade and lip reach below its rectangle.</summary>
    public float Below { get; init; }

    /// <summary>One picture by itself.</summary>
    public static Sprite Whole(string name, Texture picture)
        => new() { Name = name, Drawing = name, Page = picture, Width = picture.Width, Height = picture.Height, Uv = new(0, 0, 1, 1) };

    public bool Equals(Sprite? other) => ReferenceEquals(this, other);
    public override int GetHashCode() => Name.GetHashCode();
}
