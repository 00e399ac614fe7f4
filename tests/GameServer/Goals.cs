using Overdrift.Tables;

namespace Overdrift.GameServer;

/// <summary>Goals with a reward. The game measures how far its player is; that each reward is taken once is seen to here.</summary>
static class Goals
{
    const int Open = 0, Taken = 2;

    /// <summary>Their ids, by kind from 1.</summary>
    static readonly Lazy<byte[][]> ids = new(() => Array.ConvertAll(["clasical", "item", "role", "mod", "other"],
        (string kind) => TableFile.Load<AchievementData>($"System/achievement_{kind}.qv").Select(goal => goal._id).ToArray()));

    /// <summary>Refuses where the game's content was not compiled: an empty list would leave the player without goals.</summary>
    public static Fields List(Account asking)
    {
        var answer = new Fields().Put(1, ids.Value.All(kind => kind.Length > 0) ? 1 : 0);
        for (int kind = 1; kind <= ids.Value.Length; kind++)
            answer.PutAll(kind + 1, ids.Value[kind - 1].Select(id => new Fields().Put(1, id).Put(3, asking.Goals.Contains(name(kind, id)) ? Taken : Open)));
        return answer;
    }

    public static Fields Take(Account asking, int kind, int id)
    {
        bool isGoal = ids.Value.ElementAtOrDefault(kind - 1)?.Any(known => known == id) == true;
        bool isNew = isGoal && asking.Goals.Add(name(kind, id));
        var answer = new Fields().Put(1, isNew ? 1 : 0).Put(2, kind).Put(3, id);
        return isNew ? asking.Pay(Code.TakeGoal + 1, answer) : answer;
    }

    static string name(int kind, int id) => $"{kind}-{id}";
}
