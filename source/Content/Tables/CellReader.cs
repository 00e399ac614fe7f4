/*
 * Takes each field by reference with its column's name, looks up the cell and writes the converted
 * text into the field. Numbers and generic values go through Convert; flags and texts have checks
 * of their own. A bad cell is reported with its line and does not stop the columns after it.
 */
namespace Overdrift.Content;

/// <summary>Fills a row from the cells of a sheet. Columns that the sheet leaves out stay zero or empty.</summary>
sealed class CellReader(string file, IReadOnlyDictionary<string, Cell> cells, Action<Fault> report) : Columns
{
    public override void Add(ref byte value, string name) => Convert(ref value, name);
    public override void Add(ref short value, string name) => Convert(ref value, name);
    public override void Add(ref int value, string name) => Convert(ref value, name);
    public override void Add(ref float value, string name) => Convert(ref value, name);
    public override void Add<T>(ref T value, string name) => Convert(ref value, name);

    public override void Add(ref bool value, string name)
    {
        if (!cells.TryGetValue(name, out var cell)) return;
        // Only these exact words count; anything else, even "Yes", is reported and leaves false.
        value = cell.Text == "yes";
        if (!value && cell.Text != "no") report(new(file, cell.Line, $"{name}: \"{cell.Text}\" is not yes or no"));
    }

    public override void Add(ref string value, string name)
    {
        if (!cells.TryGetValue(name, out var cell)) return;
        value = cell.Text;
        // The limit counts UTF-8 bytes, not letters: 10923 Chinese characters of three bytes make
        // 32769, too many.
        var size = System.Text.Encoding.UTF8.GetByteCount(value);
        if (size > short.MaxValue) report(new(file, cell.Line, $"{name}: a text of {size} bytes; {short.MaxValue} fit"));
    }

    void Convert<T>(ref T value, string name)
    {
        if (!cells.TryGetValue(name, out var cell)) return;
        try
        {
            // When this throws, the field keeps its earlier value; only a FormatException becomes
            // a report.
            value = GenericityUtil.convertType<T>(cell.Text);
        }
        catch (FormatException fault)
        {
            report(new(file, cell.Line, $"{name}: {fault.Message}"));
        }
    }
}
