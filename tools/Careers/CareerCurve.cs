namespace Overdrift.Tools;

/// <summary>A race, what it paid and what the player bought of it. Ladder races belong to no stage.</summary>
public sealed record RaceEntry(int Number, int Stage, int Rating, int Wanted, bool IsWon, int Earned, int Gold, int Mod, int Diamonds, string[] Bought)
{
    public override string ToString()
        => $"{Number,4}  {(Stage == 0 ? "ladder          " : $"{Stage,2}  {Rating,4} / {Wanted,-4}")}  {(IsWon ? "won" : "   ")}  {Earned,6}  {Gold,6}  {Mod,4}  {Diamonds,3}  {string.Join(", ", Bought)}";
}

/// <summary>How a player fared.</summary>
public sealed class CareerCurve
{
    readonly List<RaceEntry> races = [];

    public IReadOnlyList<RaceEntry> Races => races;
    public bool IsComplete => races is [.., { IsWon: true } last] && last.Stage == DaoManager.Instance._stageDao._stageList.Count;

    /// <summary>Races driven when each stage after the first opened.</summary>
    public IEnumerable<int> OpenedAfter => races.Where(race => race.IsWon).Select(race => race.Number);

    public int MostTries => races.Where(race => race.Stage > 0).GroupBy(race => race.Stage).Max(stage => stage.Count());

    /// <summary>The most races in a row that brought neither a stage nor anything bought.</summary>
    public int LongestWait
    {
        get
        {
            int longest = 0, wait = 0;
            foreach (var race in races) longest = Math.Max(longest, wait = race.IsWon || race.Bought.Length > 0 ? 0 : wait + 1);
            return longest;
        }
    }

    public void Add(RaceEntry race) => races.Add(race);
}
