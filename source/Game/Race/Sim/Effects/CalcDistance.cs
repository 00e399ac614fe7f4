/*
 * Takes the straight-line distance between two nodes anew each frame, and keeps the last value
 * while either node is missing or dead.
 */
using System.Numerics;

namespace Overdrift.Game;

/// <summary>Measures how far apart two things are.</summary>
public sealed class CalcDistance : Component
{
    public Node? trans1 { get; set; }
    public Node? trans2 { get; set; }

    /// <summary>Metres.</summary>
    public float distance { get; private set; }

    public override void OnFrame()
    {
        if (trans1.IsAlive() && trans2.IsAlive()) distance = Vector3.Distance(trans1.Position, trans2.Position);
    }
}
