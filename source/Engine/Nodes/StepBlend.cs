using System.Numerics;

namespace Overdrift.Engine;

/// <summary>
/// Put it on what moves in physics steps (cars, their camera): pictures then show it between its last two
/// poses, so that 60 frames over 50 steps look smooth. The game itself never sees the blended pose.
/// </summary>
public sealed class StepBlend : Component
{
    /// <summary>Further than this in one step is a jump to another place, and is not blended.</summary>
    const float LongestMove = 8;

    static readonly List<StepBlend> all = [];

    Vector3 earlier, before, now;
    Quaternion turnedEarlier = Quaternion.Identity, turnedBefore = Quaternion.Identity, turnedNow;

    public override void OnCreated()
    {
        all.Add(this);
        Jump();
    }

    public override void OnDestroyed() => all.Remove(this);

    /// <summary>After a cut: where the node is now, nobody saw it come.</summary>
    public void Jump()
    {
        Take();
        Take();
    }

    void Take()
    {
        (earlier, turnedEarlier) = (before, turnedBefore);
        (before, turnedBefore) = (Node.LocalPosition, Node.LocalRotation);
    }

    internal static void BeforeStep()
    {
        for (int i = 0; i < all.Count; i++) all[i].Take();
    }

    /// <summary>Shows blended poses while a picture is drawn; <see cref="Restore"/> must follow.</summary>
    public static void Apply()
    {
        float share = Loop.StepShare;
        foreach (var blend in all)
        {
            var node = blend.Node;
            (blend.now, blend.turnedNow) = (node.LocalPosition, node.LocalRotation);
            if (share >= 0) blend.Show(blend.before, blend.turnedBefore, blend.now, blend.turnedNow, share);
            else blend.Show(blend.earlier, blend.turnedEarlier, blend.before, blend.turnedBefore, share + 1);
        }
    }

    void Show(Vector3 from, Quaternion turnedFrom, Vector3 to, Quaternion turnedTo, float share)
    {
        bool jumped = Vector3.DistanceSquared(from, to) > LongestMove * LongestMove;
        Node.LocalPosition = jumped ? to : from + (to - from) * share;
        Node.LocalRotation = jumped ? turnedTo : Quaternion.Slerp(turnedFrom, turnedTo, share);
    }

    public static void Restore()
    {
        foreach (var blend in all) (blend.Node.LocalPosition, blend.Node.LocalRotation) = (blend.now, blend.turnedNow);
    }
}
