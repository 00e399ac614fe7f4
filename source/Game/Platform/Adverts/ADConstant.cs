namespace Overdrift.Game;

/// <summary>Places where a banner or a full-screen advert may appear.</summary>
public static class ADConstant
{
    public const short
        AD_BANBER_GARAGE_MOD = 1, AD_BANBER_SPLASH = 2, AD_BANNER_RANK = 3,
        AD_INTERSTITIAL_RACE_FINISH = 21, AD_INTERSTITIAL_ITEM_FINISH = 22, AD_INTERSTITIAL_PAUSE = 23,
        AD_INTERSTITIAL_SIGIN = 24, AD_INTERSTITIAL_BOX = 25;

    public enum ADTYPE { SPLASH = 1, INTERSTITIAL, BANNER, MOVE, NETMONITOR }
    public enum BANNERTYPE { down, up }
}
