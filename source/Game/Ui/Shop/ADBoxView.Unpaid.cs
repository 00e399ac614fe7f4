/*
 * Holds one interstitial and one banner, both static. Whatever is assigned goes through note(),
 * which hooks log lines to its events before it is stored, and ShowInterstitial() shows the stored
 * one only if it has loaded.
 */
namespace Overdrift.Game;

/// <summary>Adverts that pay nothing. The game notes what they do and leaves it at that; a desktop has none.</summary>
public sealed partial class ADBoxView
{
    public static IAdvert? Interstitial { get; set => field = note(value, "Interstitial", "InterstitialFailedToLoad"); }
    public static IAdvert? Banner { get; set => field = note(value, "Ad", "FailedToReceiveAd"); }

    public static void ShowInterstitial()
    {
        if (Interstitial is { isLoaded: true } advert) advert.show();
        else Log.Info("Interstitial is not ready yet");
    }

    /// <summary>
    /// Each call adds handlers that nothing here removes, so assign an advert once, or its events
    /// are logged twice. Null empties the slot.
    /// </summary>
    static IAdvert? note(IAdvert? advert, string name, string failed)
    {
        if (advert == null) return null;
        advert.Loaded += () => Log.Info($"Handle{name}Loaded event received");
        advert.Opened += () => Log.Info($"Handle{name}Opened event received");
        advert.Closed += () => Log.Info($"Handle{name}Closed event received");
        advert.LeftApplication += () => Log.Info($"Handle{name}LeftApplication event received");
        advert.FailedToLoad += why => Log.Info($"Handle{failed} event received with message: {why}");
        return advert;
    }
}
