namespace Overdrift.Content;

/// <summary>
/// The names under which the game asks for sprites. An atlas path stands at the start of a line, its sprites below it, set in:
/// <c>name = drawing</c>, or only a drawing that keeps its name. <c>name0..9 = drawing-0</c> stands for ten lines.
/// </summary>
static class AtlasList
{
    public static List<(string Atlas, List<(string Name, string Drawing)> Names)> Read(string file, HashSet<string> drawings, Action<string> wrong)
    {
        var atlases = new List<(string, List<(string Name, string)>)>();
        if (!File.Exists(file)) return atlases;
        int number = 0;
        foreach (string line in File.ReadLines(file))
        {
            number++;
            string text = line.Split("  #")[0].TrimEnd();
            if (text.Length == 0 || text[0] == '#') continue;
            if (!char.IsWhiteSpace(text[0]))
            {
                atlases.Add((text, []));
                continue;
            }
            if (atlases.Count == 0)
            {
                wrong($"{file}:{number}: an atlas path must come first");
                continue;
            }
            string[] sides = text.Split('=', StringSplitOptions.TrimEntries);
            var (name, drawing) = (sides[0].Trim(), sides[^1].Trim());
            foreach (var pair in Series(name, drawing))
            {
                if (!drawings.Contains(pair.Drawing)) wrong($"{file}:{number}: there is no drawing \"{pair.Drawing}\"");
                else if (atlases[^1].Item2.Any(known => known.Name == pair.Name)) wrong($"{file}:{number}: the atlas has a \"{pair.Name}\" already");
                else atlases[^1].Item2.Add(pair);
            }
        }
        return atlases;
    }

    /// <summary>"rank0..9 = num-0" counts both up.</summary>
    static IEnumerable<(string Name, string Drawing)> Series(string name, string drawing)
    {
        int dots = name.IndexOf("..", StringComparison.Ordinal);
        if (dots < 1 || !int.TryParse(name[(dots + 2)..], out int last) || !char.IsDigit(name[dots - 1]))
        {
            yield return (name, drawing);
            yield break;
        }
        int first = name[dots - 1] - '0', from = drawing[^1] - '0';
        for (int i = first; i <= last; i++) yield return ($"{name[..(dots - 1)]}{i}", $"{drawing[..^1]}{from + i - first}");
    }
}
