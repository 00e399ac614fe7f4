namespace Overdrift.Content;

/// <summary>Makes the painted versions of each car: "EMBRA(2)" is the model "EMBRA" in the colours of its row in the shell table.</summary>
static class PaintTemplates
{
    public static void Write(Workbook book, string outputFolder)
    {
        var shells = book.Rows<ModData>("Car/mod_shell").ToDictionary(shell => shell._modID);
        foreach (var car in book.Rows<MountData>("Car/mount_data"))
            foreach (var shell in car._shellList.Select(id => shells[id]).Where(shell => ModelOf(shell._gamePrefab) != shell._gamePrefab))
            {
                var folder = $"Car/{car._prefab}/shell/";
                var file = Path.Combine(outputFolder, "Templates", folder, shell._gamePrefab + ".xml");
                Directory.CreateDirectory(Path.GetDirectoryName(file)!);
                File.WriteAllText(file, $"""
                    <node name="{shell._gamePrefab}" extends="{folder}{ModelOf(shell._gamePrefab)}">
                      <PaintJob Tint="{Color(shell._colorTwo, 0)}" Accent="{Color(shell._colorTwo, 3)}" />
                    </node>

                    """);
            }
    }

    /// <summary>The model behind a shell's name.</summary>
    public static string ModelOf(string shell) => shell.LastIndexOf('(') is >= 0 and var version ? shell[..version] : shell;

    static string Color(List<float> values, int first) => $"#{(int)values[first]:X2}{(int)values[first + 1]:X2}{(int)values[first + 2]:X2}";
}
