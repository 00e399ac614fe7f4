using System.Numerics;

namespace Overdrift.Tests;

public class SuspensionTests : Fresh
{
    /// <summary>The widest nods after a hit, one from behind, nitro, and a hit in the middle of the nitro's nod.</summary>
    [Fact]
    public void Each_hit_and_boost_nods_anew_and_levels_out()
    {
        var pitch = new SuspensionX(new Node("body"), 40) { _maxAngleX = 5 };
        pitch.updateX(40, Clock.StepTime);
        float Widest(float seconds)
        {
            float widest = 0;
            for (float t = 0; t < seconds; t += Clock.StepTime)
                if (pitch.updateX(40, Clock.StepTime) is var now && MathF.Abs(now) > MathF.Abs(widest)) widest = now;
            return widest;
        }
        void Hit(int side) => pitch.Hit(new(null!, Vector3.UnitZ * side, default));

        Hit(1);
        Assert.Equal(5, Widest(0.5f), 0.01f);
        pitch.Boost();
        Widest(0.2f);
        Assert.Equal(-1.5f, Widest(0.5f), 0.01f);
        Hit(1);
        Assert.Equal(5, Widest(1.1f), 0.01f);
        Hit(-1);
        Assert.Equal(-2, Widest(1.1f), 0.01f);
        Assert.Equal(0, pitch.updateX(40, Clock.StepTime), 0.01f);
    }
}
