namespace Overdrift.Game;

/// <summary>What those who choose the films are told of the audience.</summary>
public sealed record FilmRequest
{
    /// <summary>Here only samples are shown, which nobody pays for.</summary>
    public IReadOnlyList<string> TestDevices { get; init; } = ["SIMULATOR", "0123456789ABCDEF0123456789ABCDEF", "C27F09B3D1E45A86F0B2C9371DE86A0B"];
    public string Keyword { get; init; } = "game";
    public PlayerConstant.PlayerSex Gender { get; init; } = PlayerConstant.PlayerSex.MALE;
    public DateOnly Birthday { get; init; } = new(1985, 1, 1);
    public bool IsForChildren { get; init; }
    public IReadOnlyDictionary<string, string> Extras { get; init; } = new Dictionary<string, string> { ["color_bg"] = "9B30FF" };
}

/// <summary>Films that reward whoever watches them to the end.</summary>
public interface IRewardedVideo
{
    event Action? Loaded, Opening, Started, Closed, LeavingApplication;
    event Action<string>? FailedToLoad;
    /// <summary>Amount and type of the reward.</summary>
    event Action<double, string>? Rewarded;

    bool isLoaded { get; }
    /// <summary>Before the first film, and harmless after it.</summary>
    void initialize(string applicationId);
    void loadAd(FilmRequest request, string adUnitId);
    void show();
}

/// <summary>A desktop has none: every request is answered so, between two frames.</summary>
public sealed class NoRewardedVideo : IRewardedVideo
{
    public event Action? Loaded { add { } remove { } }
    public event Action? Opening { add { } remove { } }
    public event Action? Started { add { } remove { } }
    public event Action? Closed { add { } remove { } }
    public event Action? LeavingApplication { add { } remove { } }
    public event Action<double, string>? Rewarded { add { } remove { } }
    public event Action<string>? FailedToLoad;

    public bool isLoaded => false;
    public void initialize(string applicationId) { }
    public void loadAd(FilmRequest request, string adUnitId) => Loop.AtFrameEnd(() => FailedToLoad?.Invoke("none available"));
    public void show() { }
}
