namespace Overdrift.Game;

public static class MathUtil
{
    /// <summary>Equal but for rounding; 0 is near nothing but itself.</summary>
    public static bool NearlyEqual(float a, float b)
    {
        const float share = 0.0001f;
        if (a == b) return true;
        float apart = MathF.Abs(a - b);
        return a != 0 && b != 0 && apart >= float.Epsilon && apart / (MathF.Abs(a) + MathF.Abs(b)) < share;
    }
}
