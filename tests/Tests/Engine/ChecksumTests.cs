/*
 * Checks that the checksums recorded for a folder reveal changed and missing files. The test fills
 * a temporary folder, records it, spoils three of the four files and compares what FindDamaged
 * reports; Dispose deletes the folder afterwards.
 */
namespace Overdrift.Tests;

public sealed class ChecksumTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("overdrift-").FullName;

    public void Dispose() => Directory.Delete(folder, true);

    /// <summary>As a disk does it: not even the time of the file changes.</summary>
    [Fact]
    public void A_flipped_bit_and_a_lost_file_are_found()
    {
        string[] names = ["System/prop_data.qv", "Sounds/engine.ogg", "Templates/A b.xml", ".made/Tables"];
        foreach (string name in names)
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(folder, name))!);
            File.WriteAllText(Path.Combine(folder, name), name);
        }
        // With no record written yet, nothing counts as damaged.
        Assert.Empty(Checksums.FindDamaged(folder));
        Checksums.Write(folder);
        Assert.Empty(Checksums.FindDamaged(folder));

        string table = Path.Combine(folder, names[0]);
        // Put back after the write; as the length stays the same too, the content alone can give
        // the change away.
        var time = File.GetLastWriteTimeUtc(table);
        byte[] bytes = File.ReadAllBytes(table);
        bytes[3] ^= 1;
        File.WriteAllBytes(table, bytes);
        File.SetLastWriteTimeUtc(table, time);
        File.Delete(Path.Combine(folder, names[1]));
        File.Delete(Path.Combine(folder, names[3]));
        // The deleted .made/Tables is not reported, and the sound comes before the table though it
        // was listed after it.
        Assert.Equal([(names[1], false), (names[0], true)], Checksums.FindDamaged(folder).Select(file => (file, Checksums.IsNeeded(file))));
    }
}
