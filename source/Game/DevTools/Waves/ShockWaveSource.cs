using System.Numerics;

namespace Overdrift.Game;

/// <summary>Where one ripple began, and how long ago.</summary>
public sealed class ShockWaveSource
{
    public Vector3 pos;
    public float t;
    public bool active;

    public void Enable(Vector3 place) => (pos, t, active) = (place, 0, true);
}
