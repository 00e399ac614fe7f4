using System.Text.Json.Serialization;

namespace Overdrift.Game;

/// <summary>Answer to a login on the web.</summary>
public sealed class LoginRoot
{
    /// <summary>0 for success.</summary>
    [JsonRequired] public int ret { get; set; }
    [JsonRequired] public User user { get; set; } = new();
    public string session_key { get; set; } = "";
}

/// <summary>The player's account on the web, as far as the game asks for it.</summary>
public sealed class User
{
    public long uid { get; set; }
    public string nickname { get; set; } = "";
    public string imageurl { get; set; } = "";
}

/// <summary>An answer that only says how it went.</summary>
public sealed class CodeRoot
{
    /// <summary>0 for success.</summary>
    [JsonRequired] public int ret { get; set; }
}
