using CsvHelper;

namespace Overdrift.Content;

/// <summary>A cell as its author wrote it, and where.</summary>
public readonly record struct Cell(string Text, int Line);

/// <summary>
/// A CSV table as named cells, one dictionary for each row of the game.
/// Names may stand in the first line (a line for each row) or in the first column (a column for each row: good for wide tables).
/// A long cell may be cut into parts of its own: give each the same name with the sign that joins them,
/// such as "_shell," twice or "_passConditionStr;" three times. Parts left empty are left out.
/// </summary>
public sealed class Sheet
{
    static readonly CsvReaderOptions Csv = new()
    {
        HasHeader = false,
        Separator = ',',
        CommentPrefix = '#',
        TrackLineNumbers = true,
        MalformedData = CsvMalformedDataHandling.Throw,
    };

    /// <summary>A column that any table may have: it counts the rows from 0, for people, and the checker counts along.</summary>
    public const string Place = "_row";

    public List<Dictionary<string, Cell>> Rows { get; } = [];

    public static Sheet Read(string file, IReadOnlyCollection<string> columns, Action<Fault> report)
    {
        var sheet = new Sheet();
        var lines = ReadLines(file, report);
        if (lines.Count == 0)
        {
            report(new(file, 1, $"the table is empty: its first line should name its columns ({string.Join(", ", columns)})"));
            return sheet;
        }

        bool IsColumn(Cell cell) => columns.Contains(Name(cell.Text));
        var lying = lines.Count(line => IsColumn(line[0])) > lines[0].Count(IsColumn);
        if (lying) lines = Turn(lines);

        var header = lines[0];
        foreach (var cell in header.Where(cell => !IsColumn(cell)))
            report(new(file, cell.Line, $"\"{cell.Text}\" is no column of this table; it has {string.Join(", ", columns)}"));
        foreach (var twice in header.GroupBy(cell => cell.Text).Where(group => group.Count() > 1 && Joint(group.Key) == null))
            report(new(file, twice.Last().Line, $"column {twice.Key} stands twice"));

        foreach (var line in lines.Skip(1))
        {
            if (line.Count > header.Count && line.Skip(header.Count).Any(cell => cell.Text != ""))
                report(new(file, line[^1].Line, $"this row has {line.Count} cells for {header.Count} columns: a text with a comma in it wants quotes around it"));
            sheet.Rows.Add(Collect(header, line));
        }
        return sheet;
    }

    static Dictionary<string, Cell> Collect(List<Cell> header, List<Cell> line)
    {
        var row = new Dictionary<string, Cell>();
        foreach (var (column, cell) in header.Zip(line))
        {
            var name = Name(column.Text);
            if (!row.TryGetValue(name, out var before)) row[name] = cell;
            else if (cell.Text != "") row[name] = before with { Text = before.Text == "" ? cell.Text : before.Text + Joint(column.Text) + cell.Text };
        }
        return row;
    }

    static string Name(string header) => header.TrimEnd(',', ';', '|');

    static char? Joint(string header) => header is [.., ',' or ';' or '|'] ? header[^1] : null;

    static List<List<Cell>> ReadLines(string file, Action<Fault> report)
    {
        var lines = new List<List<Cell>>();
        try
        {
            using var reader = CsvReader.FromFile(file, Csv);
            while (reader.Read())
            {
                var line = (int)reader.LineNumber;
                List<Cell> cells = [.. Enumerable.Range(0, reader.FieldCount).Select(field => new Cell(reader.GetString(field), line))];
                if (cells.Exists(cell => cell.Text != "")) lines.Add(cells);
            }
        }
        catch (CsvFormatException fault)
        {
            report(new(file, (int)fault.LineNumber, "a quote is out of place: put quotes around the whole cell and write those inside it twice"));
        }
        return lines;
    }

    static List<List<Cell>> Turn(List<List<Cell>> lines)
    {
        var width = lines.Max(line => line.FindLastIndex(cell => cell.Text != "")) + 1;
        return [.. Enumerable.Range(0, width).Select(column =>
            lines.ConvertAll(line => column < line.Count ? line[column] : new Cell("", line[0].Line)))];
    }
}
