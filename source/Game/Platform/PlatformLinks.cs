namespace Overdrift.Game;

/// <summary>What the platform's answers lead to in the rules and the player's account. Those connect themselves here.</summary>
public static class PlatformLinks
{
    /// <summary>Gives the player a product that is paid.</summary>
    public static Action<PayConstant.ProductId>? Grant;
    /// <summary>A product bought by its bare number.</summary>
    public static Action<int>? GrantByCode;
    public static IWeChatAccount? WeChat;
}

/// <summary>The player's WeChat login: credentials, so never shown and never logged.</summary>
public interface IWeChatAccount
{
    string OpenId { get; }
    string Token { get; set; }
    void Forget();
    /// <summary>Logs in on the web; success leads into the game.</summary>
    void LogIn(string openId, string token);
}
