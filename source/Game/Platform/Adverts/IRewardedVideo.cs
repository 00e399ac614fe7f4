namespace Overdrift.Game;

/// <summary>Films that reward whoever watches them to the end.</summary>
public interface IRewardedVideo
{
    event Action? Loaded, Opening, Started, Closed, LeavingApplication;
    event Action<string>? FailedToLoad;
    /// <summary>Amount and type of the reward.</summary>
    event Action<double, string>? Rewarded;

    bool isLoaded { get; }
    void loadAd(string adUnitId);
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
    public void loadAd(string adUnitId) => Loop.AtFrameEnd(() => FailedToLoad?.Invoke("none available"));
    public void show() { }
}
