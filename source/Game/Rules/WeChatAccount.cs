namespace Overdrift.Game;

/// <summary>The player's WeChat login, as the platform sees it.</summary>
sealed class WeChatAccount : IWeChatAccount
{
    /// <summary>Logs in on the web and leads into the game. The network connects it.</summary>
    public static Action<string, string>? WebLogin { get; set; }

    static UserEntity user => EntityManager.Instance._userEntity;

    public string OpenId => user._openId;
    public string Token { get => user._token; set => user.save(user._openId, value); }
    public void Forget() => user.save("", "");

    public void LogIn(string openId, string token)
    {
        user.save(openId, token);
        WebLogin?.Invoke(openId, token);
    }
}
