namespace Overdrift.Game;

/// <summary>Chooses how large the 3D picture is drawn on large screens; the window and the interface keep their size.</summary>
public sealed class AndroidScreenAdapter
{
    const int WidestPicture = 1920;

    public static float DESIGN_WIDTH { get; private set; } = 1136;
    public static float DESIGN_HEIGHT { get; private set; } = 640;

    public float adapterWidth { get; private set; }
    public float adapterHeight { get; private set; }

    bool follows;

    /// <summary>From now on, whatever the player does to the window.</summary>
    public void adapter()
    {
        if (!follows)
        {
            Screen.Resized += fit;
            FreshStart.Before(() => Screen.Resized -= fit);
        }
        follows = true;
        fit();
    }

    void fit()
    {
        (adapterWidth, adapterHeight) = choose(Screen.Width, Screen.Height, QualityManager.Instance._gpuLevel) ?? default;
        RenderSettings.Current = RenderSettings.Current with { MaxWidth = (int)adapterWidth, MaxHeight = (int)adapterHeight };
    }

    /// <summary>Null: the screen's own size will do.</summary>
    public static (float Width, float Height)? choose(int width, int height, QualityLevel grade)
    {
        if (grade == QualityLevel.HIGH)
        {
            if (width <= WidestPicture) return null;
            // One more than the widest: an odd width tells an adapted picture from the screen's own.
            return (WidestPicture + 1, height / ((float)width / WidestPicture));
        }
        if (grade == QualityLevel.WORST) makeSmaller();
        float shape = (float)width / height;
        var picture = DESIGN_WIDTH / DESIGN_HEIGHT < shape
            ? (Width: MathF.Floor(shape * DESIGN_HEIGHT), Height: DESIGN_HEIGHT)
            : (Width: DESIGN_WIDTH, Height: MathF.Floor(DESIGN_WIDTH / shape));
        return picture.Width < width ? picture : null;
    }

    /// <summary>For the rest of the run.</summary>
    static void makeSmaller()
    {
        FreshStart.Before(static () => (DESIGN_WIDTH, DESIGN_HEIGHT) = (1136, 640));
        (DESIGN_WIDTH, DESIGN_HEIGHT) = (854, 480);
    }
}
