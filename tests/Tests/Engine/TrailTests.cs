/*
 * Draws ribbons behind moving nodes and checks their points: how many there are, where they lie,
 * how they fade and when they take their node along. Drive moves the shared car and runs one frame
 * for each move, so a trail sees the way in even pieces. Points run from the oldest to the newest,
 * which is why the tests look at the first for age and at the last for the node's place.
 */
using System.Numerics;

namespace Overdrift.Tests;

public class TrailTests : Fresh
{
    readonly Node car;

    public TrailTests() => car = new("car");

    /// <summary>Moves the node along z, once each frame.</summary>
    void Drive(float metresAFrame, int frames)
    {
        for (int i = 0; i < frames; i++)
        {
            car.Position += Vector3.UnitZ * metresAFrame;
            Loop.Run(1);
        }
    }

    [Fact]
    public void A_ribbon_grows_with_the_way_and_fades_once_its_node_stands()
    {
        var trail = car.Add(new Trail { Life = 0.5f });
        Loop.Run(1);
        // A node that has not moved has no ribbon yet.
        Assert.False(trail.Alive);
        Drive(0.25f, 20);
        int points = trail.Points.Length;
        // 20 frames over 5 m leave far fewer points than frames; the last one stays with the node.
        Assert.InRange(points, 4, 8);
        Assert.Equal(car.Position, trail.Points[^1].Position);
        Loop.RunSeconds(0.6f);
        Assert.False(trail.Alive);
    }

    [Fact]
    public void Bends_and_a_change_of_strength_take_more_places_than_a_straight()
    {
        // Counts the points left by 40 moves of 0.3 forward. The action comes after the move, so a
        // turn takes effect with the next one; a life of 9 s keeps points from expiring meanwhile.
        int Places(Action<Trail, int> eachFrame)
        {
            var trail = new Node("other").Add(new Trail { Life = 9 });
            for (int i = 0; i < 40; i++)
            {
                trail.Node.Position += trail.Node.Forward * 0.3f;
                eachFrame(trail, i);
                Loop.Run(1);
            }
            return trail.Points.Length;
        }
        int straight = Places((_, _) => { });
        Assert.True(Places((trail, i) => trail.Node.Angles = new(0, i * 8, 0)) > straight);
        Assert.True(Places((trail, i) => trail.Cover = i % 4 < 2 ? 1 : 0.5f) > straight);
    }

    [Fact]
    public void What_was_drawn_drifts_on_and_stays_when_the_drawing_ends()
    {
        var trail = car.Add(new Trail { Life = 9, Drift = Vector3.UnitY });
        Drive(1.1f, 10);
        trail.Drawing = false;
        int points = trail.Points.Length;
        // A further second without drawing adds no points, but the oldest one drifts on to a
        // height of just over 1. The node itself does not drift.
        Drive(1.1f, 60);
        Assert.Equal(points, trail.Points.Length);
        Assert.InRange(trail.Points[0].Position.Y, 0.9f, 1.3f);
        Assert.Equal(0, car.Position.Y);
    }

    [Fact]
    public void A_steep_fall_off_ends_the_drift_sooner()
    {
        float Drifted(float power)
        {
            var trail = car.Add(new Trail { Life = 2, Drift = Vector3.UnitY, velocityFalloffPower = power });
            Drive(1.1f, 60);
            return trail.Points[0].Position.Y;
        }
        Assert.Equal(1, Drifted(0), 0.05f);
        // The drift slows with (1 - age / life) to the given power. Over 1 s of a life of 2 s,
        // power 3 gives 2 · (1 - 0.5⁴) / 4 = 0.47, and power 0 leaves the full 1.
        Assert.Equal(0.47f, Drifted(3), 0.05f);
    }

    [Fact]
    public void A_ribbon_begins_anew_where_its_node_is_and_takes_it_along_in_the_end()
    {
        var trail = car.Add(new Trail { Life = 0.5f, destroyWhenInvisible = true });
        Drive(0.5f, 10);
        trail.ResetMesh();
        Assert.False(trail.Alive);
        var start = car.Position;
        // The new ribbon starts from where the node stood at the reset, not from its place after
        // the first move.
        Drive(0.5f, 10);
        Assert.Equal(start, trail.Points[0].Position);
        // 0.4 s are less than the life of 0.5 s, so the ribbon and its node are still there; 0.2 s
        // more end both.
        Loop.RunSeconds(0.4f);
        Assert.True(car.Alive);
        Loop.RunSeconds(0.2f);
        Assert.False(car.Alive);
    }

    [Fact]
    public void Nodes_without_a_ribbon_go_too()
    {
        var (standing, wiped) = (new Node("standing"), car.Add(new Trail { Life = 9, destroyWhenInvisible = true }));
        standing.Add(new Trail { destroyWhenInvisible = true });
        Drive(0.5f, 10);
        // The node that stood still never had a ribbon and goes within these ten frames, while the
        // car keeps its own.
        Assert.Equal((false, true), (standing.Alive, car.Alive));
        wiped.Drawing = false;
        // Emptying the ribbon ends the node long before the 9 s are over.
        wiped.Clear();
        Loop.Run(2);
        Assert.False(car.Alive);
    }

    [Fact]
    public void A_node_that_is_put_elsewhere_draws_no_line_through_the_air()
    {
        var trail = car.Add(new Trail { Life = 9 });
        Drive(0.5f, 10);
        // A leap of 50 in one frame drops the ribbon that was there, too, instead of stretching
        // it.
        Drive(50, 1);
        Assert.False(trail.Alive);
    }

    [Fact]
    public void Strokes_fade_at_both_ends_and_a_new_one_leaves_the_last_where_it_is()
    {
        var trail = car.Add(new Trail { Life = 9, Taper = 2 });
        // The first stroke runs from 0.5 to 10, as the car moves before the trail first sees it.
        // Then 20 m pass undrawn, and the second runs from 30.5 to 40.
        Drive(0.5f, 20);
        trail.Drawing = false;
        Drive(0.5f, 40);
        trail.Drawing = true;
        Drive(0.5f, 20);
        trail.Drawing = false;
        // One frame without drawing closes the second stroke, so that its end fades as well.
        Drive(0.5f, 1);
        // Takes the point nearest to the given z, since a straight has few of them. With a Taper
        // of 2 the cover is 0 at the ends and full at 5 and 35.
        float CoverAt(float metres) => trail.Points.ToArray().MinBy(point => MathF.Abs(point.Position.Z - metres)).Cover;
        foreach (var (metres, cover) in ((float, float)[])[(0.5f, 0), (5, 1), (10, 0), (30.5f, 0), (35, 1), (40, 0)]) Assert.Equal(cover, CoverAt(metres), 0.01f);
    }
}
