using System.Text;

namespace Overdrift.Tests;

/// <summary>A designer's table to write a mistake into: cells by column and row, whichever way it lies and whatever else it holds.</summary>
sealed class CsvTable
{
    readonly string file;
    readonly List<List<string>> lines = [];

    public CsvTable(string file)
    {
        this.file = file;
        List<string> line = [];
        var cell = new StringBuilder();
        bool quoted = false;
        foreach (char sign in File.ReadAllText(file))
        {
            if (sign == '"') quoted = !quoted;
            else if (quoted || sign is not (',' or '\n')) cell.Append(sign);
            else
            {
                line.Add(cell.ToString());
                cell.Clear();
                if (sign == ',') continue;
                if (!line[0].StartsWith('#')) lines.Add(line);
                line = [];
            }
        }
        if (lines[1][0].StartsWith('_')) Turn();
    }

    void Turn()
    {
        var lying = lines.ToArray();
        lines.Clear();
        for (int i = 0; i < lying[0].Count; i++) lines.Add([.. lying.Select(line => line[i])]);
    }

    /// <param name="row">What stands in its first cell, or * for the first row. Nothing: the line of names.</param>
    public void Write(string row, string column, string text)
    {
        int place = lines[0].FindIndex(name => name.TrimEnd(',', ';') == column);
        (row == "" ? lines[0] : lines.Skip(1).First(line => row == "*" || line[0] == row))[place] = text;
        File.WriteAllLines(file, lines.Select(line => string.Join(',', line.Select(cell => $"\"{cell}\""))));
    }
}
