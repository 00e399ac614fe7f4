using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Overdrift.Game;

/// <summary>Answer to a login on the web.</summary>
public sealed class LoginRoot
{
    /// <summary>0 for success.</summary>
    [JsonRequired] public int ret { get; set; }
    [JsonRequired] public User user { get; set; } = new();
    public string session_key { get; set; } = "";

    /// <summary>Read only when somebody asks: no login fails for what it says.</summary>
    [JsonIgnore] public Passport? passport => account.Deserialize<Passport>(Http.replies);
    [JsonInclude, JsonPropertyName("passport"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWriting)] JsonNode? account { get; set; }
}

/// <summary>The player's account on the web, as far as the game asks for it.</summary>
public sealed class User
{
    public long uid { get; set; }
    public string nickname { get; set; } = "";
    public string imageurl { get; set; } = "";
}

/// <summary>The account behind a login. It holds a password: neither the log nor a save may have it.</summary>
public sealed class Passport
{
    public int uid { get; set; }
    public string phone { get; set; } = "";
    public string email { get; set; } = "";
    public string ano { get; set; } = "";
    public int rtype { get; set; }
    public string sitemid { get; set; } = "";
    public string pwd { get; set; } = "";
    public int siteid { get; set; }
    public string unionid { get; set; } = "";
}

/// <summary>An answer that only says how it went.</summary>
public sealed class CodeRoot
{
    /// <summary>0 for success.</summary>
    [JsonRequired] public int ret { get; set; }
}
