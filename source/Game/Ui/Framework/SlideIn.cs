using System.Numerics;

namespace Overdrift.Game;

/// <summary>Its node comes to its place from the side whenever it is shown; it does not wait for a stopped race.</summary>
public sealed class SlideIn : Component
{
    /// <summary>Where it comes from, in canvas units.</summary>
    public Vector2 From { get; set; } = new(-24, 0);
    public float Seconds { get; set; } = 0.15f;
    public float Delay { get; set; }

    public override void OnShown()
    {
        var place = Node.LocalPosition;
        var start = place + new Vector3(From, 0);
        Node.LocalPosition = start;
        Tween.Run(this, Seconds, Ease.Out, t => Node.LocalPosition = Vector3.Lerp(start, place, t), delay: Delay, unscaled: true);
    }
}
