/*
 * Checks that StepBlend hides the difference between fifty steps and sixty frames a second. Moving
 * shifts its node in steps; for each picture the test sets Loop.Ahead, lets Apply place the node,
 * reads it and calls Restore. Restore must come before the next frame, so that the steps go on
 * from the true place and not from the shown one.
 */
namespace Overdrift.Tests;

public class StepBlendTests : Fresh
{
    sealed class Moving : Component
    {
        public const float Speed = 60;
        public override void OnStep() => Node.LocalPosition += new System.Numerics.Vector3(Speed * Clock.Delta, 0, 0);
    }

    /// <summary>Whatever the screen's pace, what moves evenly is shown moving evenly.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(5)]
    public void Pictures_between_frames_show_even_motion(int picturesPerFrame)
    {
        var node = new Node("Car");
        node.Add(new Moving());
        node.Add(new StepBlend());
        var shown = new List<float>();
        for (int frame = 0; frame < 20; frame++)
        {
            Loop.Frame();
            for (int picture = 1; picture <= picturesPerFrame; picture++)
            {
                // Pictures spread evenly over the frame: with two of them, half a frame ahead and
                // then a whole one.
                Loop.Ahead = Clock.FrameTime * picture / picturesPerFrame;
                StepBlend.Apply();
                shown.Add(node.LocalPosition.X);
                StepBlend.Restore();
            }
            Loop.EndFrame();
        }
        // A frame covers 60 / 60 = 1, so two pictures are 0.5 apart and five 0.2. Unblended, a
        // frame would show a jump of 1.2 or none. The first three frames are left out while the
        // blend gathers its steps.
        float step = Moving.Speed * Clock.FrameTime / picturesPerFrame;
        Assert.All(shown.Skip(picturesPerFrame * 3).Zip(shown.Skip(picturesPerFrame * 3 + 1)), p => Assert.Equal(step, p.Second - p.First, 1e-3));
    }
}
