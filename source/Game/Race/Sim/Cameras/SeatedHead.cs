using System.Numerics;

namespace Overdrift.Game;

/// <summary>A driver's head goes on when the car turns, brakes or drops: it leans out of bends, nods, and sinks after a bump.</summary>
sealed class SeatedHead
{
    /// <summary>Metres and degrees for each metre a second squared.</summary>
    const float Lean = 0.0016f, Nod = 0.045f, Tilt = 0.05f;
    /// <summary>What a neck holds: a car that is put elsewhere throws nobody's head off.</summary>
    const float Strongest = 18;
    const float Follows = 7;

    Vector3 place, speed, felt;

    /// <summary>From its seat, in the car's body.</summary>
    public Vector3 Leans => -felt * Lean;
    public Vector3 Nods => new(-felt.Z * Nod, 0, felt.X * Tilt);

    public void Follow(Node body, float dt)
    {
        var now = (body.Position - place) / dt;
        var push = Vector3.Transform((now - speed) / dt, Quaternion.Conjugate(body.Rotation));
        (place, speed) = (body.Position, now);
        float strength = push.Length();
        if (strength > Strongest) push *= Strongest / strength;
        felt += (push - felt) * MathF.Min(1, Follows * dt);
    }
}
