/*
 * Loads spoiled copies of the game's own assets and expects no exception to leave Assets.Load.
 * Damage changes the bytes; Try writes them below a temporary folder that Assets.Folder points to,
 * loads them, and at the end loads the whole file again. Assets.Folder is static, so Dispose puts
 * the usual one back before it clears the cache and deletes the folder.
 */
namespace Overdrift.Tests;

/// <summary>Files that a disk or a stranger's hand has changed, one after the other: each costs itself and nothing else.</summary>
public sealed class DamageTests : Fresh
{
    const int Tries = 12;

    readonly string folder = Directory.CreateTempSubdirectory("overdrift-").FullName, usual = Assets.Folder;
    /// <summary>
    /// The fixed seed repeats the same damage in each run, as long as the files and the order of
    /// the Try calls stay the same.
    /// </summary>
    readonly Random random = new(4);

    public override void Dispose()
    {
        Assets.Folder = usual;
        Assets.Clear();
        Directory.Delete(folder, true);
        base.Dispose();
    }

    /// <summary>
    /// Flips one bit, overwrites a run of up to 39 bytes, or cuts the file off at a random place,
    /// which may leave nothing of it. The input needs at least one byte and is itself left
    /// unchanged.
    /// </summary>
    byte[] Damage(byte[] file)
    {
        byte[] bytes = [.. file];
        int at = random.Next(bytes.Length), length = Math.Min(random.Next(1, 40), bytes.Length - at);
        switch (random.Next(3))
        {
            case 0: bytes[at] ^= (byte)(1 << random.Next(8)); break;
            case 1: random.NextBytes(bytes.AsSpan(at, length)); break;
            default: return bytes[..at];
        }
        return bytes;
    }

    void Try<T>(string file, string path) where T : class
    {
        byte[] whole = File.ReadAllBytes(Path.Combine(usual, file));
        string place = Path.Combine(folder, file);
        Directory.CreateDirectory(Path.GetDirectoryName(place)!);
        for (int i = 0; i < Tries; i++)
        {
            File.WriteAllBytes(place, Damage(whole));
            // Otherwise Load could answer with what it already holds and leave the damaged file
            // unread.
            Assets.Clear();
            // Null and an object are both accepted here; an exception is what fails the test.
            Assets.Load<T>(path);
        }
        File.WriteAllBytes(place, whole);
        Assets.Clear();
        Assert.NotNull(Assets.Load<T>(path));
    }

    [Fact]
    public void Damaged_art_and_sound_are_left_out()
    {
        // Ordinal order picks the same file on any system. The ending is cut off because Load
        // takes the path without it.
        string First(string place, string ending) => Directory.EnumerateFiles(Path.Combine(usual, place), "*" + ending, SearchOption.AllDirectories).Order(StringComparer.Ordinal)
            .Select(file => Path.GetRelativePath(Path.Combine(usual, place), file)[..^ending.Length]).First();
        var (sound, mesh, scenery, template, model, picture) =
            (First("Sounds", ".ogg"), First("Meshes", ".mesh"), First("Meshes", ".scene"), First("Templates", ".xml"), First("Models", ".glb"), First("Textures", ".jpg"));
        (Log.Strict, Assets.Folder) = (false, folder);
        Try<SoundClip>($"Sounds/{sound}.ogg", sound);
        Try<Mesh>($"Meshes/{mesh}.mesh", mesh);
        Try<SceneryFile>($"Meshes/{scenery}.scene", scenery);
        Try<Template>($"Templates/{template}.xml", template);
        Try<Model>($"Models/{model}.glb", model);
        Try<Texture>($"Textures/{picture}.jpg", picture);
    }
}
