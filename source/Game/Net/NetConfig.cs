namespace Overdrift.Game;

/// <summary>The server of each channel through which the game is given out.</summary>
public static class NetConfig
{
    public enum Channel { TEST = 2000 }

    public const string DEVELOP_URL = "";

    public static Dictionary<Channel, NetData> getNetConfig() => new() { [Channel.TEST] = new(DEVELOP_URL) };
}

public sealed record NetData(string _url);
