/*
 * Measures the time and garbage of drawn frames on a scene that the constructor builds anew. The
 * first instance tries the tracks and keeps the one with the most triangles in hardest, so later
 * ones go straight to it; the window is shared in the same way. Time and Garbage then call Draw
 * twenty times.
 */
using System.Diagnostics;

namespace Overdrift.Gallery;

/// <summary>Pictures of six cars on the track that is hardest to draw, at 1280 × 720.</summary>
sealed class Frames
{
    const int Tracks = 6, Counted = 20, Settling = 3;

    static int? hardest;

    static Window? opened;

    readonly Window window = opened ??= new(1280, 720);
    readonly Renderer renderer;

    Frames(Grade grade)
    {
        Window.FollowScreen(false);
        renderer = Host.NewRenderer(grade);
        Loop.Reset();
        FreshStart.Run();
        new ParadeScene().Build();
        // Needs the renderer and the scene in place, since choosing a track already draws frames.
        Choose(hardest ??= Enumerable.Range(0, Tracks).MaxBy(TrianglesOf));
    }

    int TrianglesOf(int track)
    {
        Choose(track);
        return Gpu.Triangles;
    }

    void Choose(int track)
    {
        Input.Press(Key.Digit1 + track);
        Input.Release(Key.Digit1 + track);
        // Lets a few frames pass, so that the change of track stays out of the triangle count and
        // the measurements.
        for (int i = 0; i < Settling; i++) Draw();
    }

    void Draw()
    {
        window.ReadEvents();
        Loop.Frame();
        renderer.Draw(Screen.Width, Screen.Height);
        Loop.EndFrame();
        window.Show();
        // Waits until the GPU is done; otherwise the clock could stop while drawing is still
        // queued.
        Gpu.Gl.Finish();
    }

    /// <summary>Milliseconds of the middle one.</summary>
    public static double Time(Grade grade)
    {
        var frames = new Frames(grade);
        double[] times = new double[Counted];
        for (int i = 0; i < Counted; i++)
        {
            long start = Stopwatch.GetTimestamp();
            frames.Draw();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        // Of 20 sorted times this takes index 10, the eleventh, so a few slow frames hardly
        // matter.
        return times.Order().ElementAt(Counted / 2);
    }

    /// <summary>Bytes that a frame and its picture leave to be collected.</summary>
    public static double Garbage()
    {
        var frames = new Frames(Grade.Low);
        // Starts after the constructor, which leaves loading out, and counts this thread's
        // allocations only.
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < Counted; i++) frames.Draw();
        return (GC.GetAllocatedBytesForCurrentThread() - before) / (double)Counted;
    }
}
