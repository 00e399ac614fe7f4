namespace Overdrift.GameServer;

/// <summary>A player whom the server knows. The key is given at the login on the web and shown at the one here.</summary>
sealed class Account(uint uid, string name, string key)
{
    public uint Uid => uid;
    public string Name => name;
    public string Key => key;

    public int Score { get; set; }
    /// <summary>Their ladder car, as the game writes it; others meet it in their matches.</summary>
    public string LadderCar { get; set; } = "";
    /// <summary>Opponents of the match that is not settled yet.</summary>
    public HashSet<uint>? Match { get; set; }
    /// <summary>The car driven in it.</summary>
    public ulong MatchCar { get; set; }
    /// <summary>Settled matches, newest first.</summary>
    public List<Fields> Races { get; } = [];
    /// <summary>How many days each kind of card has paid.</summary>
    public Dictionary<ulong, int> CardDays { get; } = [];
}
