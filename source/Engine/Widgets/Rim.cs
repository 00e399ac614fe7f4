using System.Numerics;

namespace Overdrift.Engine;

/// <summary>The ways in which a sign is drawn once more, dark, to get a rim.</summary>
static class Rim
{
    const float Slant = 0.7071f;

    public static readonly Vector2[] Ways =
        [new(1, 0), new(Slant, Slant), new(0, 1), new(-Slant, Slant), new(-1, 0), new(-Slant, -Slant), new(0, -1), new(Slant, -Slant)];
}
