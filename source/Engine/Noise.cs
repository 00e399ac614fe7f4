using System.Numerics;

namespace Overdrift.Engine;

/// <summary>Smooth randomness that is the same in every build.</summary>
public static class Noise
{
    /// <summary>0 to 1 for a pair of whole numbers.</summary>
    public static float At(int x, int y)
    {
        uint h = (uint)x * 374761393u + (uint)y * 668265263u;
        h = (h ^ h >> 13) * 1274126177u;
        return ((h ^ h >> 16) & 0xffffff) / 16777215f;
    }

    /// <summary>0 to 1, soft between whole numbers.</summary>
    public static float Smooth(float x, float y)
    {
        int ix = (int)MathF.Floor(x), iy = (int)MathF.Floor(y);
        float fx = x - ix, fy = y - iy;
        fx = fx * fx * (3 - 2 * fx);
        fy = fy * fy * (3 - 2 * fy);
        return Mix(Mix(At(ix, iy), At(ix + 1, iy), fx), Mix(At(ix, iy + 1), At(ix + 1, iy + 1), fx), fy);
    }

    /// <summary>Hills on hills; about 0 to 1 with its middle near 0.47.</summary>
    public static float Hills(float x, float y, int layers = 4)
    {
        float strength = 0.5f, sum = 0;
        for (int i = 0; i < layers; i++)
        {
            sum += strength * Smooth(x, y);
            (x, y, strength) = (x * 2.03f + 5.1f, y * 2.03f + 1.7f, strength / 2);
        }
        return sum;
    }

    public static float Mix(float a, float b, float t) => a + (b - a) * t;
    public static Vector3 Mix(Vector3 a, Vector3 b, float t) => a + (b - a) * t;

    /// <summary>0 before <paramref name="from"/>, 1 after <paramref name="to"/>, soft between; they may be in either order.</summary>
    public static float Step(float from, float to, float x)
    {
        float t = Math.Clamp((x - from) / (to - from), 0, 1);
        return t * t * (3 - 2 * t);
    }
}
