using System.Text.Json;
using Overdrift.Engine;

namespace Overdrift.GameServer;

/// <summary>All players, in a file that outlives the server.</summary>
sealed class Accounts
{
    const uint FirstUid = 1000;

    readonly string file;
    byte[] kept = [];

    public Accounts(string folder)
    {
        file = Path.GetFullPath(Path.Combine(folder, "accounts.json"));
        All = PlayerFiles.Read(file, bytes => JsonSerializer.Deserialize<List<Account>>(bytes)!) ?? [];
    }

    public List<Account> All { get; }

    /// <summary>Whoever comes under a name for the first time is new, and owns it from then on. Nobody for another's name.</summary>
    public Account? Of(string name, string key)
    {
        var known = All.Find(account => account.Name == name || account.Machine == name);
        if (known == null) All.Add(known = new(All.Count == 0 ? FirstUid : All.Max(account => account.Uid) + 1, name) { OwnerHash = Account.hash(key) });
        return known.IsOwnedBy(key) ? known : null;
    }

    /// <summary>Writes what has changed.</summary>
    public void Keep()
    {
        byte[] now = JsonSerializer.SerializeToUtf8Bytes(All);
        if (!now.SequenceEqual(kept) && PlayerFiles.Write(file, now)) kept = now;
    }
}
