namespace Overdrift.Engine;

/// <summary>How a surface is lit. One word chooses the shader.</summary>
public enum Surface
{
    /// <summary>Scenery: lit per vertex, shadows, textures of the world's array.</summary>
    World,
    /// <summary>The same, in the player's headlights at night.</summary>
    Land,
    /// <summary>The same as land, and damp at night.</summary>
    Road,
    /// <summary>Scenery that moves in the wind.</summary>
    Leaves,
    /// <summary>Paint, dark plastic, metal: reflections and highlights.</summary>
    Gloss,
    /// <summary>See-through with reflections.</summary>
    Glass,
    Water,
    /// <summary>A polished floor that mirrors what stands on it.</summary>
    Floor,
    /// <summary>A driver's mirror: it shows the road behind.</summary>
    Mirror,
    /// <summary>Its own colour, no light; the vertex's alpha is its cover.</summary>
    Unlit,
    /// <summary>Adds its colour to what is behind.</summary>
    Glow,
}

/// <summary>Parts of meshes are named after what they are made of, and that says how they are lit.</summary>
public static class Surfaces
{
    static readonly Dictionary<string, Surface> known = new()
    {
        ["paint"] = Surface.Gloss, ["accent"] = Surface.Gloss, ["mask"] = Surface.Gloss, ["dark"] = Surface.Gloss, ["farglass"] = Surface.Gloss,
        ["rubber"] = Surface.Gloss, ["metal"] = Surface.Gloss, ["light"] = Surface.Gloss, ["tail"] = Surface.Gloss, ["gloss"] = Surface.Gloss,
        ["leaves"] = Surface.Leaves, ["glass"] = Surface.Glass, ["water"] = Surface.Water, ["floor"] = Surface.Floor, ["mirror"] = Surface.Mirror, ["unlit"] = Surface.Unlit, ["glow"] = Surface.Glow,
    };

    /// <summary>"floor-blue" is lit like "floor"; any other name is scenery.</summary>
    public static Surface Of(string material) => known.GetValueOrDefault(material.Split('-')[0], Surface.World);
}
