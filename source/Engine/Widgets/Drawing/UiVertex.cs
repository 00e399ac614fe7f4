using System.Numerics;
using System.Runtime.InteropServices;

namespace Overdrift.Engine;

/// <summary>What a corner's texture coordinates point into.</summary>
public enum UiInk : byte
{
    /// <summary>Nothing: only its own colour.</summary>
    Plain,
    /// <summary>A page of sprites: colours already multiplied by their cover.</summary>
    Sprite,
    /// <summary>The page of glyphs: cover only.</summary>
    Glyph,
    /// <summary>A picture with plain colours and cover.</summary>
    Picture,
    /// <summary>A picture whose cover means nothing.</summary>
    Solid,
}

/// <summary>One corner of a quad of the interface, 24 bytes: pixels from the top left, texture place, colour times cover, ink and greyness.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct UiVertex
{
    public Vector2 Position;
    public Vector2 Uv;
    public uint Color;
    public uint Look;
}

/// <summary>
/// What of the quads is seen: a box in pixels (left, top, right, bottom) and, if there is one, the cover of a mask sprite
/// that lies over the picture at <c>U·(x, y, 1)</c>, <c>V·(x, y, 1)</c>.
/// </summary>
public record struct UiClip(Vector4 Box, Sprite? Mask, Vector3 U, Vector3 V);

/// <summary>Quads that are drawn at once.</summary>
public struct UiBatch
{
    public int FirstQuad, Quads;
    /// <summary>Null when only glyphs are drawn.</summary>
    public Texture? Texture;
    public UiClip Clip;
}
