namespace Overdrift.Engine;

/// <summary>The picture that the player looks at, in pixels. Without a window it has the size that screens are designed for.</summary>
public static class Screen
{
    public static int Width { get; private set; } = 1136;
    public static int Height { get; private set; } = 640;
    public static float Aspect => (float)Width / Height;

    public static event Action? Resized;

    /// <summary>The game has the whole screen for itself, and no window. Whoever changes it is followed by the window, and the other way round.</summary>
    public static bool IsFull
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            FullChanged?.Invoke();
        }
    }

    public static event Action? FullChanged;

    public static void Resize(int width, int height)
    {
        if ((width, height) == (Width, Height) || width <= 0 || height <= 0) return;
        (Width, Height) = (width, height);
        Resized?.Invoke();
    }
}
