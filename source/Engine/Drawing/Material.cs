using System.Numerics;

namespace Overdrift.Engine;

/// <summary>How a surface is lit. One word chooses the shader.</summary>
public enum Surface
{
    /// <summary>Scenery: lit per vertex, shadows, textures of the world's array.</summary>
    World,
    /// <summary>Paint, glass, metal: reflections and highlights.</summary>
    Gloss,
    Water,
    /// <summary>Its own colour and texture, no light.</summary>
    Unlit,
    /// <summary>Adds its colour to what is behind.</summary>
    Glow,
}

/// <summary>Paint for meshes. Meshes name their materials; a <see cref="MeshView"/> says what each name looks like.</summary>
public sealed class Material
{
    public string Name { get; init; } = "";
    public Surface Surface { get; set; }
    /// <summary>Linear red, green, blue and cover.</summary>
    public Vector4 Color { get; set; } = Vector4.One;
    public Texture? Texture { get; set; }
    /// <summary>0 dull – 1 mirror.</summary>
    public float Gloss { get; set; }
    public float Glow { get; set; }
    public bool TwoSided { get; set; }

    public Material Copy() => (Material)MemberwiseClone();
}
