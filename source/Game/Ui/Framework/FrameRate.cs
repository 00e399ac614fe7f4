using System.Diagnostics;

namespace Overdrift.Game;

/// <summary>Writes how many game frames pass in a real second.</summary>
public sealed class FrameRate : Component
{
    readonly Stopwatch watch = Stopwatch.StartNew();
    int frames;

    public override void OnFrame()
    {
        frames++;
        if (watch.Elapsed.TotalSeconds < 1) return;
        Node.Get<Text>()!.text = $"FPS {frames / watch.Elapsed.TotalSeconds:0}";
        frames = 0;
        watch.Restart();
    }
}
