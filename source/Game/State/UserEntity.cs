using System.Text.Json.Serialization;

namespace Overdrift.Game;

/// <summary>Who the player is, what they prefer and what is in their wallet.</summary>
public sealed class UserEntity : AccountEntity
{
    /// <summary>Drawn anew with each profile: the name of whoever has not chosen one.</summary>
    public static string defaultName = "";

    public UserEntity() => defaultName = RandomUtil.getRandomName();

    public long uid { get; set; }
    public string _name { get; set; } = "";
    public bool _isOpenedGame { get; set; }
    public byte _licenseLevel { get; set; }
    public bool _isOpenSound { get; set; }
    /// <summary>Rating of the car in use.</summary>
    public int _PRValue { get; set; }
    public string headURL = "";
    public int headId = -1;
    public Wallet _propMap { get; set; } = [];
    public bool _isHasTourist { get; set; }
    [JsonIgnore] public string session_key { get; set; } = "";
    /// <summary>0 free steering, 1 one key.</summary>
    public int _operateMode { get; set; }
}
