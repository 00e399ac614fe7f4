using System.Numerics;

namespace Overdrift.Game;

/// <summary>Its node comes to its place from the side whenever it is shown; it does not wait for a stopped race.</summary>
public sealed class SlideIn : Component
{
    /// <summary>Where it comes from, in canvas units.</summary>
    public Vector2 From { get; set; } = new(-24, 0);
    public float Seconds { get; set; } = 0.15f;
    public float Delay { get; set; }

    /// <summary>How much of the way it still has before it.</summary>
    Vector3 left;

    public override void OnShown()
    {
        MoveTo(new(From, 0));
        Tween.Run(this, Seconds, Ease.Out, t => MoveTo(new Vector3(From, 0) * (1 - t)), delay: Delay, unscaled: true);
    }

    /// <summary>Hidden on its way it is at home at once, or it would start from there the next time.</summary>
    public override void OnHidden()
    {
        StopRoutines();
        MoveTo(default);
    }

    void MoveTo(Vector3 away)
    {
        Node.LocalPosition += away - left;
        left = away;
    }
}
