using System.Numerics;

namespace Overdrift.Desktop;

/// <summary>
/// The light that lamps, signs and shop windows throw on the road at night. What glows low above the ground shines: nobody lists lamps.
/// </summary>
sealed class LampPools
{
    /// <summary>Metres above its foot up to which a thing's glow reaches the road.</summary>
    const float Highest = 9;
    const float LeastGlow = 0.5f, LeastArea = 0.25f;
    /// <summary>Half a pool's width for each metre of height, and how far ahead of the lamp it lies, in half widths.</summary>
    const float Wide = 1.25f, Ahead = 0.9f;
    const float Reach = 110, Brightness = 0.30f, Lift = 0.06f;

    record struct Pool(Vector3 Lamp, Vector3 Towards, Vector3 Color, float Size, Vector3 Middle, Vector3 Normal, bool Found);

    readonly List<Pool> pools = [];

    /// <summary>Adds a pool for each copy of a thing that glows.</summary>
    public void Add(Mesh mesh, ReadOnlySpan<Instance> copies)
    {
        if (!FindGlow(mesh, out var middle, out var color, out bool takesTint)) return;
        foreach (ref readonly var copy in copies)
        {
            Vector3 lamp = copy.Place(middle), foot = copy.Place(middle with { X = 0, Z = 0 });
            var towards = (lamp - foot) with { Y = 0 };
            towards = towards.LengthSquared() > 0.01f ? Vector3.Normalize(towards) : default;
            var tint = takesTint ? new Vector3(copy.Tint.X, copy.Tint.Y, copy.Tint.Z) : Vector3.One;
            pools.Add(new(lamp, towards, color * tint * tint, middle.Y * Wide, default, default, false));
        }
    }

    /// <summary>Middle and colour of all that glows, by area.</summary>
    static bool FindGlow(Mesh mesh, out Vector3 middle, out Vector3 color, out bool takesTint)
    {
        (middle, color, takesTint) = (default, default, false);
        float area = 0;
        var (vertices, indices) = (mesh.Vertices, mesh.Indices);
        for (int i = 0; i + 2 < indices.Length; i += 3)
        {
            ref readonly var a = ref vertices[indices[i]];
            if ((a.Material >> 24) / 255f < LeastGlow || a.Position.Y > Highest) continue;
            Vector3 b = vertices[indices[i + 1]].Position, c = vertices[indices[i + 2]].Position;
            float size = Vector3.Cross(b - a.Position, c - a.Position).Length() / 2;
            area += size;
            middle += (a.Position + b + c) / 3 * size;
            color += new Vector3(a.Color & 255, a.Color >> 8 & 255, a.Color >> 16 & 255) / 255 * size;
            takesTint |= (a.Material >> 8 & 255) > 128;
        }
        if (area < LeastArea) return false;
        (middle, color) = (middle / area, color / area);
        color *= color;
        return middle.Y > 1;
    }

    public void Draw(SoftSprites into, Vector3 eye)
    {
        int road = Layers.Mask("Road");
        for (int i = 0; i < pools.Count; i++)
        {
            var pool = pools[i];
            float distance = Vector3.Distance(pool.Lamp, eye);
            if (distance > Reach) continue;
            if (!pool.Found)
            {
                // The road is there by now: pools lie on it however it leans.
                var above = pool.Lamp + pool.Towards * (pool.Size * Ahead) + Vector3.UnitY * 2;
                bool hit = CollisionWorld.Ray(above, -Vector3.UnitY, Highest + 6, road, out var ground);
                pool = pool with { Found = true, Middle = ground.Point, Normal = hit ? ground.Normal : default };
                pools[i] = pool;
            }
            if (pool.Normal == default) continue;
            var across = Vector3.Normalize(Vector3.Cross(pool.Normal, Vector3.UnitZ));
            var along = Vector3.Cross(across, pool.Normal);
            float fades = Brightness * Math.Min(1, (Reach - distance) / 30);
            into.AddGround(pool.Middle + pool.Normal * Lift, across * pool.Size, along * pool.Size, pool.Color * fades);
        }
    }
}
