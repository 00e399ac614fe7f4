using System.Numerics;

namespace Overdrift.Content;

/// <summary>The road as cars feel it, without looks: what wheels stand on and what stops them.</summary>
sealed class RoadShape(Course course)
{
    /// <summary>Cars feel walls from below the road, where their centre lies, to well above themselves.</summary>
    const float Bottom = -2.5f, Top = 5, TopAtJumps = 14;

    /// <summary>The road as rays feel it: five points across, shared exactly by neighbours.</summary>
    public Mesh BuildGround() => Solid(GroundRows, (station, side) => station.At(course.Across(station, side)), (_, _) => true);

    float[] GroundRows => [-course.HalfWidth - 0.8f, -course.Asphalt - Course.Kerb, 0, course.Asphalt + Course.Kerb, course.HalfWidth + 0.8f];

    /// <summary>The walls as cars feel them; higher where cars fly.</summary>
    public Mesh BuildWalls(IEnumerable<JumpRamp> jumps)
    {
        var ramps = jumps.ToArray();
        Vector3 Wall(Station station, float row)
        {
            int side = row < 2 ? -1 : 1;
            bool top = row is 0 or 3;
            float height = !top ? Bottom : ramps.Any(r => r.FliesOver(station.Distance, course.Length)) ? TopAtJumps : Top;
            return station.At(side * station.Half, height);
        }
        return Solid([0, 1, 2, 3], Wall, (_, column) => column != 1);   // from foot to foot lies the road
    }

    Mesh Solid(float[] rows, Func<Station, float, Vector3> at, Func<int, int, bool> belongs)
    {
        int n = course.Stations.Length, width = rows.Length;
        var vertices = new Vertex[n * width];
        for (int i = 0; i < n; i++)
            for (int k = 0; k < width; k++) vertices[i * width + k].Position = at(course[i], rows[k]);
        var indices = new List<int>();
        for (int i = 0; i < n; i++)
            for (int k = 0; k + 1 < width; k++)
            {
                if (!belongs(i, k)) continue;
                int a = i * width + k, b = (i + 1) % n * width + k;
                indices.AddRange([b, b + 1, a, a, b + 1, a + 1]);
            }
        return new Mesh(vertices, [.. indices]);
    }

    /// <summary>Walls round the islands of forks; null without any.</summary>
    public Mesh? BuildIslands()
    {
        var mesh = new ShapeBuilder();
        for (int i = 0; i < course.Stations.Length; i++)
        {
            Station a = course[i], b = course[i + 1];
            if (a.Island <= 0 && b.Island <= 0) continue;
            foreach (int side in (int[])[-1, 1])
            {
                Vector3 near = a.At(side * a.Island, Bottom), far = b.At(side * b.Island, Bottom), up = Vector3.UnitY * (Top - Bottom);
                if (side > 0) mesh.Face(far + up, near + up, near, far, Paint.White);
                else mesh.Face(near + up, far + up, far, near, Paint.White);
            }
        }
        return mesh.IsEmpty ? null : mesh.Build();
    }
}
