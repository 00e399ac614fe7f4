using Overdrift.Tables;

namespace Overdrift.Desktop;

/// <summary>How much the machine can draw. Chosen once at start.</summary>
public enum Grade { Least, Low, Mid, High, Ultra }

/// <summary>What a grade means.</summary>
public sealed record Quality
{
    /// <summary>Size of the 3D picture against the window's.</summary>
    public float Scale { get; init; } = 1;
    /// <summary>Texels along one side; 0 = no shadows.</summary>
    public int Shadow { get; init; } = 2048;
    public bool SoftShadows { get; init; } = true;
    /// <summary>Samples a pixel, for real graphics cards only.</summary>
    public int Samples { get; init; }
    public bool SmoothEdges { get; init; } = true;
    public bool Bloom { get; init; } = true;
    public bool Streaks { get; init; } = true;
    public bool Reflections { get; init; } = true;
    public int SkySize { get; init; } = 1024;
    /// <summary>Stretches the distances at which models become simpler.</summary>
    public float Detail { get; init; } = 1;
    /// <summary>Metres beyond which small things are left out.</summary>
    public float Reach { get; init; } = 900;
    /// <summary>Sharper roads at flat angles. Without a graphics card a single picture then takes a minute.</summary>
    public int Anisotropy { get; init; }

    public static Quality Of(Grade grade) => grade switch
    {
        Grade.Least => new()
        {
            Scale = 0.5f, Shadow = 0, SmoothEdges = false, Bloom = false, Streaks = false, Reflections = false, SkySize = 512, Detail = 0.5f, Reach = 300,
        },
        Grade.Low => new()
        {
            Scale = 0.6f, Shadow = 1024, SoftShadows = false, Bloom = false, Streaks = false, SkySize = 512, Detail = 0.7f, Reach = 450,
        },
        Grade.Mid => new() { Scale = 0.75f, Shadow = 1024, SoftShadows = false, Detail = 0.8f, Reach = 330 },
        Grade.High => new() { Detail = 1.6f },
        _ => new() { Samples = 4, SmoothEdges = false, Detail = 3, Reach = 1500, Anisotropy = Gpu.IsSoftware ? 0 : 8 },
    };

    /// <summary>As the game grades the machine; only how far the highest grade goes is the card's own matter.</summary>
    public static Grade Choose()
    {
        var game = QualityManager.Instance;
        game.gradeForWindow();
        return game._isShaderAdapter ? Grade.Least : game._gpuLevel switch
        {
            QualityLevel.WORST => Grade.Least,
            QualityLevel.LOW => Grade.Low,
            QualityLevel.MID => Grade.Mid,
            _ => Gpu.IsSoftware || IsOldAndBuiltIn(Gpu.Name) ? Grade.High : Grade.Ultra,
        };
    }

    /// <summary>Such as Intel's "HD Graphics 530" and "UHD Graphics 620".</summary>
    static bool IsOldAndBuiltIn(string card) => card.Contains("HD Graphics", StringComparison.OrdinalIgnoreCase);
}
