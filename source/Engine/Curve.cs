namespace Overdrift.Engine;

/// <summary>One key: its time, its value and the slopes towards its neighbours.</summary>
public readonly record struct CurveKey(float Time, float Value, float InSlope = 0, float OutSlope = 0);

/// <summary>A smooth line through keys; before the first and after the last it stays level.</summary>
public sealed class Curve(params CurveKey[] keys)
{
    public IReadOnlyList<CurveKey> Keys => keys;

    public static Curve Line(float from = 0, float to = 1) => new(new(0, from, to - from, to - from), new(1, to, to - from, to - from));
    public static Curve Ease(float from = 0, float to = 1) => new(new CurveKey(0, from), new CurveKey(1, to));

    public float At(float time)
    {
        if (keys.Length == 0) return 0;
        if (time <= keys[0].Time) return keys[0].Value;
        if (time >= keys[^1].Time) return keys[^1].Value;
        int i = 1;
        while (keys[i].Time < time) i++;
        var (a, b) = (keys[i - 1], keys[i]);
        float width = b.Time - a.Time, t = (time - a.Time) / width, t2 = t * t, t3 = t2 * t;
        return (2 * t3 - 3 * t2 + 1) * a.Value + (t3 - 2 * t2 + t) * width * a.OutSlope
            + (3 * t2 - 2 * t3) * b.Value + (t3 - t2) * width * b.InSlope;
    }
}
