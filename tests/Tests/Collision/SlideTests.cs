/*
 * Tries the sliding ball and the ray search on triangles built here, without a scene or a loop.
 * Corridor makes the wall tree, Walls hands the sweeps of Slide.Move on to it, and the tests feed
 * each returned place into the next move. The random numbers have fixed seeds, so a failure comes
 * back on the next run. The ray test builds an uneven road of its own.
 */
using System.Numerics;

namespace Overdrift.Tests;

public class SlideTests
{
    const float Radius = 1;

    /// <summary>A corridor 16 m wide made of many uneven wall triangles, closed at its far end by a wedge of 20 degrees.</summary>
    static Bvh Corridor()
    {
        var walls = new List<Triangle>();
        var random = new Random(4);
        float z = -10;
        while (z < 400)
        {
            float next = z + 0.7f + random.NextSingle() * 3;
            foreach (float x in (float[])[-8, 8]) Wall(new(x, 0, z), new(x, 0, next));
            z = next;
        }
        // Each side closes in by 8 over a length of 45, which is about 10 degrees, so both
        // together make the 20.
        Wall(new(-8, 0, z), new(0, 0, z + 45));
        Wall(new(8, 0, z), new(0, 0, z + 45));
        return new Bvh(walls);

        void Wall(Vector3 a, Vector3 b)
        {
            Vector3 down = new(0, -2, 0), up = new(0, 3, 0);
            walls.Add(new(a + down, b + down, a + up));
            walls.Add(new(a + up, b + down, b + up));
        }
    }

    struct Walls(Bvh tree) : IObstacles
    {
        public readonly bool Sweep(Vector3 centre, float radius, Vector3 way, ref SweepHit hit) => tree.Sweep(centre, radius, way, ref hit);
    }

    [Fact]
    public void A_ball_pressed_against_a_wall_of_many_pieces_is_never_braked()
    {
        var walls = new Walls(Corridor());
        float angle = 5 / Maths.Degrees;
        Vector3 step = new Vector3(MathF.Sin(angle), 0, MathF.Cos(angle)) * 1.2f, place = new(6, 0.1f, 0);
        // At 5 degrees the ball drifts about 0.1 sideways a step and needs some ten steps from 6
        // to 7, where it touches the wall. The speed is checked only after that, and 300 steps of
        // 1.2 still end before the wedge.
        for (int i = 0; i < 300; i++)
        {
            var next = Slide.Move(ref walls, place, step, Radius);
            if (i > 20) Assert.InRange(next.Z - place.Z, step.Z * 0.99f, step.Z * 1.01f);
            Assert.InRange(next.X, 5.9f, 7.0001f);
            place = next;
        }
    }

    [Theory]
    [InlineData(1.2f)]
    [InlineData(4)]
    [InlineData(20)]
    public void Nothing_gets_through_walls_or_out_of_a_wedge(float speed)
    {
        var walls = new Walls(Corridor());
        var random = new Random(7);
        for (int run = 0; run < 200; run++)
        {
            var place = new Vector3(random.NextSingle() * 13 - 6.5f, 0, 300);
            var way = Vector3.Normalize(new Vector3(random.NextSingle() * 2 - 1, 0, 0.6f)) * speed;
            for (int i = 0; i < 100; i++)
            {
                // Turned sideways now and then, so that both walls and both sides of the wedge are
                // hit.
                if (i % 15 == 14) way.X = -way.X;
                place = Slide.Move(ref walls, place, way, Radius);
                Assert.InRange(place.X, -7.01f, 7.01f);
                // The tip of the wedge lies below 449, as the last wall piece ends less than 3.7
                // after 400.
                Assert.InRange(place.Z, 299, 450);
            }
        }
    }

    [Fact]
    public void A_ray_finds_the_road_exactly_on_every_seam_and_corner()
    {
        var random = new Random(2);
        const int Rows = 40, Columns = 12;
        var corners = new Vector3[Rows, Columns];
        // Far from the origin, where floats are coarser and a gap at a seam would show.
        for (int i = 0; i < Rows; i++)
            for (int j = 0; j < Columns; j++)
                corners[i, j] = new(j * 1.7f - 300 + random.NextSingle() * 0.6f, random.NextSingle(), i * 3.1f + 900 + random.NextSingle());
        var road = new List<Triangle>();
        for (int i = 0; i + 1 < Rows; i++)
            for (int j = 0; j + 1 < Columns; j++)
            {
                road.Add(new(corners[i, j], corners[i + 1, j], corners[i, j + 1]));
                road.Add(new(corners[i, j + 1], corners[i + 1, j], corners[i + 1, j + 1]));
            }
        var tree = new Bvh(road);

        // The outermost corners are left out, so every point asked for has road on all sides.
        for (int i = 1; i + 2 < Rows; i++)
            for (int j = 1; j + 2 < Columns; j++)
                for (int k = 0; k <= 20; k++)
                    foreach (var end in (Vector3[])[corners[i + 1, j], corners[i, j + 1]])
                    {
                        var point = corners[i, j] + (end - corners[i, j]) * (k / 20f);
                        Assert.True(tree.Ray(point + Vector3.UnitY * 5, -Vector3.UnitY, 50, true, out var hit));
                        Assert.InRange(hit.Distance, 4.999f, 5.001f);
                        // With the same flag the road is hit from above but not from beneath.
                        Assert.False(tree.Ray(point - Vector3.UnitY * 5, Vector3.UnitY, 50, true, out _));
                    }
    }
}
