using System.Numerics;
using SharpGLTF.Schema2;

namespace Overdrift.Engine;

/// <summary>Turns the meshes of model files into ours: left-handed, with all of a material in the vertices.</summary>
static class GltfMesh
{
    /// <summary>Rougher than this reflects nothing.</summary>
    const float DullRoughness = 0.9f;

    /// <summary>Vertex bytes for "takes the paint colour", "takes the accent colour" and "bare metal".</summary>
    const float TakesTint = 1, TakesAccent = 0.5f, IsMetal = 0.15f;

    const float MostlyMetal = 0.5f;
    /// <summary>Bright metal in full sun would be a white patch without form.</summary>
    const float MetalShade = 0.76f;

    public static Mesh Read(SharpGLTF.Schema2.Mesh source)
    {
        var builder = new MeshBuilder();
        // Parts with the same shader lie side by side and are drawn at once.
        foreach (var part in source.Primitives.OrderBy(p => Surfaces.Of(p.Material?.Name ?? ""))) Read(part, builder);
        return builder.ToMesh();
    }

    static void Read(MeshPrimitive part, MeshBuilder builder)
    {
        var material = part.Material;
        string name = material?.Name ?? "";
        var positions = part.GetVertexAccessor("POSITION").AsVector3Array();
        var normals = part.GetVertexAccessor("NORMAL")?.AsVector3Array();
        var uvs = part.GetVertexAccessor("TEXCOORD_0")?.AsVector2Array();
        var colors = part.GetVertexAccessor("COLOR_0")?.AsColorArray();
        var own = name is "paint" or "accent" ? Vector4.One : ColorOf(material);
        if (Metal(material) > MostlyMetal) own *= MetalShade;
        uint look = PackLook(material, name);

        builder.Begin(name);
        int first = builder.VertexCount;
        for (int i = 0; i < positions.Count; i++)
        {
            var shade = colors?[i] ?? Vector4.One;
            var color = own;
            float open = shade.W;
            if (Math.Abs(shade.X - shade.Y) < 0.004f && Math.Abs(shade.Y - shade.Z) < 0.004f) open *= shade.X;
            else color *= shade;
            var normal = normals?[i] ?? Vector3.UnitY;
            builder.Add(new()
            {
                Position = Mirror(positions[i]), Normal = Vertex.PackNormal(Mirror(normal)), Uv = uvs?[i] ?? default,
                Color = Vertex.PackColor(color.X, color.Y, color.Z, open), Material = look,
            });
        }
        foreach (var (a, b, c) in part.GetTriangleIndices())
        {
            builder.AddTriangle(first + a, first + c, first + b);
            if (material?.DoubleSided == true) builder.AddTriangle(first + a, first + b, first + c);
        }
    }

    static Vector3 Mirror(Vector3 v) => v with { X = -v.X };

    static uint PackLook(Material? material, string name)
    {
        float rough = Factor(material, "MetallicRoughness", "RoughnessFactor", 1), metal = Metal(material);
        float tint = name switch { "paint" => TakesTint, "accent" => TakesAccent, _ => metal > MostlyMetal ? IsMetal : 0 };
        float gloss = Maths.Clamp01((1 - rough / DullRoughness) * 1.35f) * (1 + metal * 0.4f);
        var glow = material?.FindChannel("Emissive")?.Color ?? default;
        return Vertex.PackMaterial(WorldTexture.Plain, tint, gloss, Math.Max(glow.X, Math.Max(glow.Y, glow.Z)) * 0.5f);
    }

    static float Metal(Material? material) => Factor(material, "MetallicRoughness", "MetallicFactor", 0);

    static float Factor(Material? material, string channel, string parameter, float otherwise)
    {
        if (material?.FindChannel(channel) is not { } found) return otherwise;
        foreach (var value in found.Parameters)
            if (value.Name == parameter) return Convert.ToSingle(value.Value);
        return otherwise;
    }

    /// <summary>Model files hold amounts of light; the game counts in the colours that a screen shows.</summary>
    public static Vector4 ColorOf(Material? material)
    {
        if (material == null) return Vector4.One;
        var glow = material.FindChannel("Emissive")?.Color ?? default;
        var light = material.FindChannel("BaseColor")?.Color ?? Vector4.One;
        if (glow.X + glow.Y + glow.Z > 0) light = glow with { W = light.W };
        return new(MathF.Sqrt(light.X), MathF.Sqrt(light.Y), MathF.Sqrt(light.Z), light.W);
    }
}
