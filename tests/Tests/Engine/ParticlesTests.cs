/*
 * Lets particles live for some frames, then checks where they are and how many remain. One test
 * follows sparks down to a ground below a moving node, the other clears clouds away from a line of
 * sight.
 */
using System.Numerics;

namespace Overdrift.Tests;

public class ParticlesTests : Fresh
{
    [Fact]
    public void Sparks_bounce_off_the_road_beside_a_fast_car_and_go_out()
    {
        const float above = 0.4f;
        var car = new Node("car");
        var sparks = car.Add(new Particles { Burst = 40, Rate = 0, Duration = 0.1f, Life = new(0.5f, 0.5f), Attached = true, Ground = above, Gravity = 14, Scatter = new(2, 2, 2) });
        bool fell = false, rose = false;
        // 25 frames are 0.42 s, within the life of 0.5 s. From rest, a fall of 0.4 under a gravity
        // of 14 takes √(0.8 / 14) = 0.24 s, which leaves time to bounce.
        for (int frame = 0; frame < 25; frame++)
        {
            car.Position += Vector3.UnitZ;
            Loop.Run(1);
            foreach (var spark in sparks.Living)
            {
                Assert.InRange(spark.Position.Y, -above, 1);
                fell |= spark.Velocity.Y < 0;
                // Upward motion in the lower half of the fall, after some spark has been seen
                // falling, is taken as the bounce.
                rose |= fell && spark.Velocity.Y > 0 && spark.Position.Y < -above / 2;
            }
        }
        Assert.True(rose);
        Loop.RunSeconds(0.3f);
        Assert.Equal(0, sparks.Count);
    }

    [Fact]
    public void Clouds_part_where_one_looks_through_them()
    {
        var clouds = new Node("clouds").Add(new Particles { Burst = 60, Rate = 0, Life = new(9, 9), Size = new(0.5f), Area = new(4, 0, 0), Duration = 0.1f });
        Loop.Run(1);
        for (int i = 0; i < 60; i++) clouds.Part(new(0, 0, -5), new(0, 0, 5), beside: 1, share: 0.5f);
        Loop.Run(1);
        // Some must go and those off the line must stay; with a life of 9 s age cannot be the
        // cause. The 0.8 below leaves a margin within the 1 given to Part.
        Assert.InRange(clouds.Count, 20, 55);
        foreach (var cloud in clouds.Living) Assert.True(MathF.Abs(cloud.Position.X) > 0.8f);
    }
}
