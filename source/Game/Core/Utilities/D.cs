namespace Overdrift.Game;

/// <summary>Short names for the log, and the paint of cars without one of their own.</summary>
public static class D
{
    public static void i(object? log) => Log.Info(log?.ToString() ?? "");
    public static void e(object? err) => Log.Error(err?.ToString() ?? "");

    /// <summary>Notes of the makers: written nowhere.</summary>
    public static void c(object? err) { }
    public static void c(string color, object? err) { }

    /// <summary>0xRRGGBB; bright, but never near white.</summary>
    public static int genRandomColor(long seed)
    {
        const int mostRedAndGreen = 400;
        var random = new Random((int)seed | (int)(seed >> 32));
        int r = random.Next(255), g = random.Next(255), b = random.Next(255);
        return toHex(r, g, r + g > mostRedAndGreen ? r + g - mostRedAndGreen : b);
    }

    public static int toHex(int r, int g, int b) => r << 16 | g << 8 | b;
}
