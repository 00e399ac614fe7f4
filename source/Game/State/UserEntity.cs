using System.Text.Json.Serialization;

namespace Overdrift.Game;

/// <summary>Who the player is, what they prefer and what is in their wallet.</summary>
public sealed class UserEntity
{
    public const string UID_NAME = "VX_UID", PSW_NAME = "VX_PASSWORD", VX_ROOT = "VX_ROOT";

    /// <summary>Drawn anew with each profile: the name of whoever has not chosen one.</summary>
    public static string defaultName = "";

    public UserEntity() => defaultName = RandomUtil.getRandomName();

    public long uid { get; set; }
    public string _name { get; set; } = "";
    /// <summary>The WeChat login. It is kept under its own keys, protected.</summary>
    [JsonIgnore] public string _openId { get; set; } = "";
    [JsonIgnore] public string _token { get; set; } = "";
    public bool _isOpenedGame { get; set; }
    public byte _licenseLevel { get; set; }
    public bool _isOpenSound { get; set; }
    /// <summary>Rating of the car in use.</summary>
    public int _PRValue { get; set; }
    public string headURL = "";
    public int headId = -1;
    public Wallet _propMap { get; set; } = [];
    public bool _isHasTourist { get; set; }
    public ulong _serverTime { get; set; }
    /// <summary>A login succeeded, or the player came in offline.</summary>
    public bool _isAuth { get; set; }
    [JsonIgnore] public string session_key { get; set; } = "";
    public List<HistoryAccount> _historyActList = [];
    /// <summary>0 free steering, 1 one key.</summary>
    public int _operateMode { get; set; }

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
