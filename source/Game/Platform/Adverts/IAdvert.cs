namespace Overdrift.Game;

/// <summary>An advert that pays the player nothing: one that fills the screen, or a banner at its edge.</summary>
public interface IAdvert
{
    event Action? Loaded, Opened, Closed, LeftApplication;
    event Action<string>? FailedToLoad;

    bool isLoaded { get; }
    void show();
}
