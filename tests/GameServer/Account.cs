using System.Security.Cryptography;
using System.Text;

namespace Overdrift.GameServer;

/// <summary>A player whom the server knows.</summary>
sealed class Account(uint uid, string name)
{
    public uint Uid => uid;
    /// <summary>Nobody is called by the number of a machine.</summary>
    public string Name { get; } = IsMachine(name) ? $"玩家{uid}" : name;
    /// <summary>Under whose number a player has come who gave no name.</summary>
    public string Machine { get; init; } = IsMachine(name) ? name : "";
    /// <summary>Of the key that the last login on the web gave, and that the one here must show.</summary>
    public string KeyHash { get; set; } = "";

    /// <summary>Of the key that the player's game keeps: nobody else comes in under this name.</summary>
    public string OwnerHash { get; init; } = "";

    /// <summary>A race wants so many; this server takes none.</summary>
    public const int CardsForRace = 20;
    public int RoomCards { get; init; } = 1000;

    public int Score { get; set; }
    /// <summary>In which it was won.</summary>
    public string Season { get; set; } = "";
    /// <summary>Their ladder car, as the game writes it; others meet it in their matches.</summary>
    public string LadderCar { get; set; } = "";
    /// <summary>Opponents of the match that is not settled yet.</summary>
    public HashSet<uint>? Match { get; set; }
    /// <summary>The car driven in it.</summary>
    public ulong MatchCar { get; set; }
    /// <summary>Settled matches as messages, newest first.</summary>
    public List<byte[]> Races { get; init; } = [];
    /// <summary>How many days each kind of card has paid.</summary>
    public Dictionary<ulong, int> CardDays { get; init; } = [];
    /// <summary>Goals whose reward was taken.</summary>
    public HashSet<string> Goals { get; init; } = [];

    /// <summary>Sets this player's prizes apart from those of other players and servers.</summary>
    public uint Book { get; set; } = NewBook();
    public uint LastPrize { get; set; }
    /// <summary>Oldest first, for a game that has missed them.</summary>
    public List<Prize> Prizes { get; init; } = [];
    /// <summary>Games from before there were receipts would book a prize each time it comes.</summary>
    public bool TakesReceipts { get; set; }

    static bool IsMachine(string name) => Guid.TryParseExact(name, "N", out _);
    static uint NewBook() => (uint)Random.Shared.NextInt64(1, uint.MaxValue);

    public string NewKey()
    {
        string key = Guid.NewGuid().ToString("N");
        KeyHash = hash(key);
        return key;
    }

    /// <summary>Every prize goes through here on its way: should it get lost, the next login brings it again.</summary>
    public Fields Pay(Code message, Fields prize)
    {
        const int mostKept = 50, receipt = 100;
        if (!TakesReceipts) return prize;
        prize.Put(receipt, (ulong)Book << 32 | ++LastPrize);
        Prizes.Add(new(LastPrize, message, prize.ToBytes()));
        if (Prizes.Count > mostKept) Prizes.RemoveAt(0);
        return prize;
    }

    /// <summary>What the game has not booked yet, by its last receipts.</summary>
    public IEnumerable<Prize> Missed(List<ulong> receipts)
    {
        TakesReceipts = receipts.Count > 0;
        uint booked = (uint)receipts.Find(receipt => receipt >> 32 == Book);
        // This server is back at an older file, or another one has written into its book.
        if (booked > LastPrize)
        {
            (Book, LastPrize, booked) = (NewBook(), 0, 0);
            Prizes.Clear();
        }
        return TakesReceipts ? Prizes.Where(prize => prize.Number > booked) : [];
    }

    public bool IsOpenedBy(string key) => KeyHash == hash(key);

    public bool IsOwnedBy(string key) => OwnerHash == hash(key);

    /// <summary>Where this player's face is, for one who has found the server by another name.</summary>
    public string Face(Guest reader) => $"{reader.Account?.Web}{Faces.Path}{Uid}";

    /// <summary>The web side's address, as this player's game calls it.</summary>
    public string Web { get; set; } = "";

    public static string hash(string key) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(key)));
}

/// <summary>A message that pays something, under its number in the player's book.</summary>
sealed record Prize(uint Number, Code Message, byte[] Body);
