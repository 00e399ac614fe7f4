/*
 * Reads the tables in TableList.All from their CSV files into typed rows and collects what is
 * wrong in Faults, so that one run can show many mistakes. Read first takes the sheets in as plain
 * cells, lets FollowingCells work over them together, and only then maps and parses the cells into
 * rows. Rule classes afterwards get rows through Rows and complain through Expect and Report. The
 * sources map leads from a row back to its file and cells, which gives each complaint its line.
 * TableCompiler writes output only when Faults has stayed empty.
 */
namespace Overdrift.Content;

/// <summary>All tables as the game will see them, and where in the CSV files each value was written.</summary>
public sealed class Workbook
{
    readonly Dictionary<string, List<Row>> tables = [];
    /// <summary>
    /// Keyed by the object itself and not by its values, so two rows that say the same still keep
    /// their own lines.
    /// </summary>
    readonly Dictionary<Row, (string file, IReadOnlyDictionary<string, Cell> cells)> sources = new(ReferenceEqualityComparer.Instance);
    readonly string folder;

    Workbook(string folder, ContentNames content)
    {
        this.folder = folder;
        Content = content;
    }

    public ContentNames Content { get; }

    public List<Fault> Faults { get; } = [];

    public static Workbook Read(string folder, ContentNames content)
    {
        var book = new Workbook(folder, content);
        var sheets = TableList.All.ToDictionary(table => table.Path, book.ReadSheet);
        // This needs the whole dictionary of sheets, and has to run before ReadRows turns cells
        // into values.
        new FollowingCells(sheets, content, (path, line, text) => book.Report(book.FileOf(path), line, text)).Fill();
        foreach (var table in TableList.All) book.tables[table.Path] = book.ReadRows(table, sheets[table.Path]);
        // The check the other way round: "System/prop_data.csv" is cut to "System/prop_data" and
        // has to be a known table, so a misspelt file name is reported.
        foreach (var file in Directory.EnumerateFiles(folder, "*.csv", SearchOption.AllDirectories))
            if (!book.tables.ContainsKey(Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/')))
                book.Report(file, 1, "no table of the game has this name");
        return book;
    }

    /// <summary>The rows of a table such as "System/prop_data", in the order of its file.</summary>
    public IReadOnlyList<Row> Rows(string path) => tables[path];

    /// <summary>
    /// ConvertAll builds a new list, so adding to the result leaves the table alone. A T that does
    /// not fit the rows fails in the cast.
    /// </summary>
    public List<T> Rows<T>(string path) where T : Row => tables[path].ConvertAll(row => (T)row);

    public void Report(Row row, string column, string text)
    {
        // The row has to come from this book's ReadRows; another object, even one with equal
        // values, is not found here.
        var (file, cells) = sources[row];
        // A column that the file leaves out has no cell, so the topmost line of the row's cells
        // stands in for it. In a turned table those cells lie on different lines.
        var line = cells.TryGetValue(column, out var cell) ? cell.Line : cells.Values.Min(any => any.Line);
        Report(file, line, $"{column}: {text}");
    }

    public void Report(string path, string text) => Report(FileOf(path), 1, text);

    public void Expect(bool holds, Row row, string column, string text)
    {
        if (!holds) Report(row, column, text);
    }

    public void Expect(bool holds, string path, string text)
    {
        if (!holds) Report(path, text);
    }

    /// <summary>Code finds these rows by their place in the table, so each has to carry its place as its id.</summary>
    public void ExpectIdsInOrder<T>(List<T> rows, string column, Func<T, int> id, int first = 0) where T : Row
    {
        // With first = 1, the third row (i = 2) has to carry the id 3.
        for (var i = 0; i < rows.Count; i++)
            Expect(id(rows[i]) == first + i, rows[i], column, $"is {id(rows[i])}, but rows are found by their place: this one has to be {first + i}");
    }

    public void ExpectUnique<T, K>(IEnumerable<T> rows, string column, Func<T, K> key) where T : Row
    {
        var seen = new HashSet<K>();
        // Add returns false from the second time on, so the later row is blamed and the first is
        // not.
        foreach (var row in rows) Expect(seen.Add(key(row)), row, column, $"{key(row)} stands twice");
    }

    /// <summary>A text in both languages: "中文;English".</summary>
    public void ExpectBothLanguages(string text, Row row, string column) =>
        Expect(text.Split(';') is [not "", not ""], row, column, $"\"{text}\" is not \"中文;English\"; neither text may hold a comma or a semicolon of its own");

    void Report(string file, int line, string text) => Faults.Add(new(file, line, text));

    string FileOf(string path) => Path.Combine(folder, path + ".csv");

    Sheet ReadSheet(TableInfo table)
    {
        var file = FileOf(table.Path);
        // A new row is made here just to list its columns. Sheet.Place joins them, or else "_row"
        // would be reported as unknown.
        if (File.Exists(file)) return Sheet.Read(file, [Sheet.Place, .. ColumnList.Of(table.NewRow()).Select(column => column.Name)], Faults.Add);
        Report(file, 1, "this table is missing");
        // An empty sheet lets the reading go on, so faults in other tables still come out in the
        // same run.
        return new();
    }

    List<Row> ReadRows(TableInfo table, Sheet sheet)
    {
        var file = FileOf(table.Path);
        var rows = new List<Row>();
        foreach (var cells in sheet.Rows)
        {
            var row = table.NewRow();
            sources[row] = (file, cells);
            // The row is not in the list yet, so rows.Count is its own place: the third row has to
            // say 2. A table without this column skips the check.
            if (cells.TryGetValue(Sheet.Place, out var place) && place.Text != $"{rows.Count}")
                Report(file, place.Line, $"{Sheet.Place}: is {place.Text}, but other tables find rows by their place: this one is {rows.Count}. New rows come last");
            row.MapColumns(new CellReader(file, cells, Faults.Add));
            try
            {
                row.ParseCells();
            }
            catch (FormatException fault)
            {
                Report(file, LineOf(fault, cells), fault.Message);
            }
            // Added even after a parsing fault, or the places of the rows that follow would be
            // counted wrongly.
            rows.Add(row);
        }
        return rows;
    }

    /// <summary>A parser quotes the text it stumbled over: the fault lies in the cell that holds it.</summary>
    static int LineOf(FormatException fault, Dictionary<string, Cell> cells)
    {
        var quoted = fault.Message.Split('"') is [_, var text, ..] ? text : "";
        return cells.Values.Where(cell => cell.Text.Contains(quoted)).Select(cell => cell.Line).DefaultIfEmpty(1).First();
    }
}
