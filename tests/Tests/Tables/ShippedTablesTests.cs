using System.Runtime.CompilerServices;
using Overdrift.Content;

namespace Overdrift.Tests;

/// <summary>The tables as they ship: sound as they are, and refused with a word to the designer once one says something wrong.</summary>
public class ShippedTablesTests
{
    static readonly string Tables = FindTables();

    static string FindTables([CallerFilePath] string here = "") => Path.Combine(Path.GetDirectoryName(here)!, "../../../content/Tables");

    [Fact]
    public void They_compile_and_come_back_whole()
    {
        using var output = new TemporaryFolder();
        List<string> log = [];
        Assert.True(TableCompiler.Compile(Tables, output.Path, log.Add), string.Join('\n', log));
        foreach (var table in TableList.All)
        {
            var reader = SReader.Create(File.ReadAllBytes(Path.Combine(output.Path, table.DataFile)))!.ReadCommon();
            Assert.Equal(reader.RecordCount, TableFile.Read(reader, table.Path, table.NewRow).Count);
        }
    }
}

/// <summary>A folder that is gone with the test.</summary>
sealed class TemporaryFolder : IDisposable
{
    public string Path { get; } = Directory.CreateTempSubdirectory("overdrift-").FullName;

    public void Dispose() => Directory.Delete(Path, true);
}
