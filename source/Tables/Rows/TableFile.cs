namespace Overdrift.Tables;

/// <summary>
/// Whole tables at once: <c>TableFile.Load&lt;PropData&gt;("System/prop_data.qv")</c> gives every row in file order,
/// its lists and maps parsed. A missing or damaged file is logged and gives the rows that are whole.
/// </summary>
public static class TableFile
{
    const int Version = 100;
    const string Description = "Overdrift";

    public static List<T> Load<T>(string path) where T : Row, new() => Load(path, () => new T());

    /// <summary>For tables whose row class is chosen at run time, such as those of the computer drivers.</summary>
    public static List<T> Load<T>(string path, Func<T> newRow) where T : Row =>
        SReader.Create(path) is { } reader ? Read(reader, path, newRow) : [];

    /// <summary>The rows behind a header already read; the path is only for messages.</summary>
    public static List<T> Read<T>(SReader reader, string path, Func<T> newRow) where T : Row
    {
        var rows = new List<T>();
        var columns = new RecordReader(reader);
        for (var number = 1; number <= reader.RecordCount; number++)
        {
            var row = newRow();
            row.MapColumns(columns);
            if (reader.IsCutOff)
            {
                DataFiles.LogError($"{path} is cut off: it announces {reader.RecordCount} records and holds {number - 1}");
                break;
            }
            try
            {
                row.ParseCells();
            }
            catch (FormatException fault)
            {
                throw new FormatException($"{path}, record {number}: {fault.Message}", fault);
            }
            rows.Add(row);
        }
        reader.Close();
        return rows;
    }

    public static byte[] Write(IReadOnlyCollection<Row> rows)
    {
        var writer = SWriter.Create(4096);
        writer.WriteInt(Version);
        writer.WriteString(Description);
        writer.WriteInt(rows.Count);
        var columns = new RecordWriter(writer);
        foreach (var row in rows) row.MapColumns(columns);
        return writer.GetData();
    }
}
