using System.Numerics;

namespace Overdrift.Game;

/// <summary>The main camera looks down on a thing that runs in circles.</summary>
public sealed class DemoShow : Component
{
    const float Above = 30, Ahead = 10, DegreesPerFrame = 10;

    public Node? m_trans;
    public Vector3 m_pos0;

    public override void OnStart()
    {
        (m_trans, m_pos0) = (Node, Node.Position);
        if (Camera.Main?.Node is { } eye)
        {
            eye.Position = m_pos0 + m_trans.Up * Above;
            // Straight down, "up" has no direction of its own.
            eye.LookAt(m_pos0, m_trans.Forward);
        }
        m_trans.Position += m_trans.Forward * Ahead;
    }

    public override void OnFrame()
    {
        var turn = Quaternion.CreateFromAxisAngle(Vector3.UnitY, DegreesPerFrame / Maths.Degrees);
        m_trans!.Position = m_pos0 + Vector3.Transform(m_trans.Position - m_pos0, turn);
        m_trans.Rotation = turn * m_trans.Rotation;
    }
}
