namespace Overdrift.Content;

/// <summary>Turns the tables that designers write into the files that the game reads.</summary>
public static class TableCompiler
{
    /// <summary>
    /// Reads, checks and writes all tables, such as Tables/System/prop_data.csv to System/prop_data.qv.
    /// Says what is wrong through <paramref name="log"/> and then writes nothing.
    /// </summary>
    public static bool Compile(string contentFolder, string outputFolder, Action<string> log) =>
        Compile(Path.Combine(contentFolder, "Tables"), new ContentNames(contentFolder), outputFolder, log);

    public static bool Compile(string tableFolder, ContentNames content, string outputFolder, Action<string> log)
    {
        var book = Workbook.Read(tableFolder, content);
        if (book.Faults.Count == 0) TableChecker.Check(book);
        foreach (var fault in book.Faults) log(fault.ToString());
        if (book.Faults.Count > 0) return false;

        foreach (var table in TableList.All)
        {
            var file = Path.Combine(outputFolder, table.DataFile);
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllBytes(file, TableFile.Write(book.Rows(table.Path)));
        }
        CarTemplates.Write(book, content.Folder, outputFolder);
        return true;
    }
}
