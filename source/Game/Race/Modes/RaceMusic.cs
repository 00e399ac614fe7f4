namespace Overdrift.Game;

/// <summary>Which piece is played on which track.</summary>
public static class RaceMusic
{
    const string Other = "race_dust";

    static readonly Dictionary<string, string> all = new()
    {
        ["Coast"] = "race_sun", ["Island"] = "race_sun", ["City"] = "race_night",
        ["Canyon"] = "race_dust", ["Town"] = "race_dust", ["Forest"] = "race_frost", ["Snow"] = "race_frost",
    };

    public static string Of(string track) => all.GetValueOrDefault(track, Other);
}
