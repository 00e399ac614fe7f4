using System.Text.Json.Serialization;

namespace Overdrift.Game;

/// <summary>How the player logs in.</summary>
public class AccountEntity
{
    public const string UID_NAME = "VX_UID", PSW_NAME = "VX_PASSWORD", VX_ROOT = "VX_ROOT";

    /// <summary>The WeChat login. It is kept under its own keys, protected.</summary>
    [JsonIgnore] public string _openId { get; set; } = "";
    [JsonIgnore] public string _token { get; set; } = "";
    /// <summary>What the web answered to it, with the key of that session.</summary>
    [JsonIgnore] public LoginRoot? _root { get; set; }
    public ulong _serverTime { get; set; }
    /// <summary>A login succeeded, or the player came in offline.</summary>
    public bool _isAuth { get; set; }
    public List<HistoryAccount> _historyActList = [];

    /// <summary>Keeps the WeChat login; two empty texts forget it.</summary>
    public void save(string uid, string psw)
    {
        if (uid != SecretPrefs.Get(UID_NAME)) SecretPrefs.Save(UID_NAME, _openId = uid);
        if (psw != SecretPrefs.Get(PSW_NAME)) SecretPrefs.Save(PSW_NAME, _token = psw);
    }

    public void load() => (_openId, _token) = (SecretPrefs.Get(UID_NAME), SecretPrefs.Get(PSW_NAME));
}

/// <summary>A name once typed on the login screen.</summary>
public sealed class HistoryAccount
{
    public string uname = "";
    public string? pwd;
}
