namespace Overdrift.Engine;

/// <summary>One key: its time, its value and the slopes towards its neighbours.</summary>
public readonly record struct CurveKey(float Time, float Value, float InSlope = 0, float OutSlope = 0);

/// <summary>A smooth line through keys; before the first and after the last it stays level.</summary>
public sealed class Curve(params CurveKey[] keys)
{
    public IReadOnlyList<CurveKey> Keys => keys;

    public static Curve Line(float from = 0, float to = 1) => new(new(0, from, to - from, to - from), new(1, to, to - from, to - from));
    public static Curve Ease(float from = 0, float to = 1) => new(new CurveKey(0, from), new CurveKey(1, to));

    /// <summary>
    /// In templates "0 0; 0.5 1; 1 0": times and values, with straight lines between them. A key may also say how steep the curve
    /// comes in and goes out: "0.5 1 0 0".
    /// </summary>
    public static Curve Parse(string text)
    {
        var parts = text.Split(';', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        var keys = Array.ConvertAll(parts, static part => Array.ConvertAll(part.Split(' ', StringSplitOptions.RemoveEmptyEntries), TemplateReader.Number));
        if (keys.Length == 0 || Array.Exists(keys, static key => key.Length is not (2 or 4))) throw new FormatException("a curve is made of keys: time and value, or time, value and two slopes");
        for (int i = 1; i < keys.Length; i++)
            if (keys[i][0] <= keys[i - 1][0]) throw new FormatException("each key of a curve comes later than the one before");
        return new([.. keys.Select((key, i) => key.Length == 4 ? new CurveKey(key[0], key[1], key[2], key[3]) : new(key[0], key[1], Slope(i), Slope(i + 1)))]);

        float Slope(int to) => to > 0 && to < keys.Length ? (keys[to][1] - keys[to - 1][1]) / (keys[to][0] - keys[to - 1][0]) : 0;
    }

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
