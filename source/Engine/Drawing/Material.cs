using System.Numerics;

namespace Overdrift.Engine;

/// <summary>How a surface is lit. One word chooses the shader.</summary>
public enum Surface
{
    /// <summary>Scenery: lit per vertex, shadows, textures of the world's array.</summary>
    World,
    /// <summary>Scenery that moves in the wind.</summary>
    Leaves,
    /// <summary>Paint, dark plastic, metal: reflections and highlights.</summary>
    Gloss,
    /// <summary>See-through with reflections.</summary>
    Glass,
    Water,
    /// <summary>A polished floor that mirrors what stands on it.</summary>
    Floor,
    /// <summary>Its own colour and texture, no light; the vertex's alpha is its cover.</summary>
    Unlit,
    /// <summary>Adds its colour to what is behind.</summary>
    Glow,
}

/// <summary>
/// Paint for meshes. Meshes name their materials, and each name has a shared look; <see cref="MeshView.Materials"/>
/// replaces one for a single view. Colours are as a screen shows them.
/// </summary>
public sealed class Material
{
    static readonly Dictionary<string, Material> shared = [];

    static Material()
    {
        foreach (string name in (ReadOnlySpan<string>)["paint", "accent", "mask", "dark", "farglass", "rubber", "metal", "light", "tail", "gloss"])
            Share(new() { Name = name, Surface = Surface.Gloss });
        Share(new() { Name = "leaves", Surface = Surface.Leaves });
        Share(new() { Name = "glass", Surface = Surface.Glass });
        Share(new() { Name = "water", Surface = Surface.Water });
        Share(new() { Name = "floor", Surface = Surface.Floor });
        Share(new() { Name = "unlit", Surface = Surface.Unlit });
        Share(new() { Name = "glow", Surface = Surface.Glow });
    }

    public string Name { get; init; } = "";
    public Surface Surface { get; set; }
    /// <summary>Red, green, blue and cover.</summary>
    public Vector4 Color { get; set; } = Vector4.One;
    public Texture? Texture { get; set; }
    /// <summary>0 dull – 1 mirror.</summary>
    public float Gloss { get; set; }
    public float Glow { get; set; }

    public Material Copy() => (Material)MemberwiseClone();

    /// <summary>What every mesh part of this name looks like from now on.</summary>
    public static void Share(Material material) => shared[material.Name] = material;

    /// <summary>The shared look of a name. "floor-blue" is lit like "floor"; a name that nobody set is scenery.</summary>
    public static Material Named(string name)
    {
        if (shared.TryGetValue(name, out var material)) return material;
        int kind = name.IndexOf('-');
        return shared[name] = new() { Name = name, Surface = kind > 0 ? Named(name[..kind]).Surface : Surface.World };
    }
}
