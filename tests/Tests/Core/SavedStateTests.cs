/*
 * Checks that the player's data survives restarts, damage, full disks, a second window and a
 * killed process. Each test works in its own temporary folder. Opening Preferences again plays the
 * part of a new run, Flush writes at once, and opening null writes what is pending and lets go of
 * the file. Most values go through PlayerPrefsHelper; a few tests cover the helpers that open or
 * copy files. The last test starts a second program on the same folder and kills it again and
 * again.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using System.Text;

namespace Overdrift.Tests;

public sealed class SavedStateTests : Fresh
{
    /// <summary>
    /// Field initializers run before the constructor body, so the usual folder is noted before it
    /// is replaced.
    /// </summary>
    readonly string folder = Directory.CreateTempSubdirectory("overdrift-").FullName, usual = PlayerFiles.Folder;

    public SavedStateTests() => PlayerFiles.Folder = folder;

    public override void Dispose()
    {
        // Closing comes first: it may still write, and that has to happen while the temporary
        // folder exists and is the current one.
        Preferences.Open(null);
        PlayerFiles.Folder = usual;
        Directory.Delete(folder, true);
        base.Dispose();
    }

    public enum Prop { Gold = 1, Diamond = 26 }

    /// <summary>
    /// Mixes what a serializer may treat differently: properties and plain fields, enum and number
    /// keys, a null, a preset value and a property that cannot be set.
    /// </summary>
    public class Garage
    {
        public Dictionary<Prop, int> Props { get; set; } = [];
        public Dictionary<short, float[]> Cars { get; set; } = [];
        public System.Numerics.Vector3 Place;
        public string? Name;
        public int Level { get; set; } = 7;
        public int Worth => 3;
    }

    [Fact]
    public void Keeps_values_of_each_kind_across_runs()
    {
        Preferences.Open("player.json");
        // NaN has no form in standard JSON, so saving this array needs special handling.
        PlayerPrefsHelper.Save("garage", new Garage { Props = { [Prop.Diamond] = 5 }, Cars = { [3] = [0.5f, float.NaN] }, Place = new(1, 2, 3) });
        PlayerPrefsHelper.SaveInt("number", 2);
        PlayerPrefsHelper.SaveBool("on", true);
        // The general Save stores a bool in another form than SaveBool, and GetBool below does not
        // take it for true.
        PlayerPrefsHelper.Save("text true", true);
        Loop.Run(1);
        Preferences.Open("player.json");

        var garage = PlayerPrefsHelper.Get<Garage>("garage")!;
        Assert.Equal((5, 0.5f, 3f, 7), (garage.Props[Prop.Diamond], garage.Cars[3][0], garage.Place.Z, garage.Level));
        // Enum keys are stored by name, so renaming a member would orphan saved entries while
        // renumbering would not.
        Assert.Contains("\"Diamond\":5", PlayerPrefsHelper.GetString("garage"));
        Assert.True(PlayerPrefsHelper.GetBool("on"));
        Assert.False(PlayerPrefsHelper.GetBool("number") || PlayerPrefsHelper.GetBool("text true"));
        // Reading a value as the wrong kind gives the default and does not throw.
        Assert.Equal(("", 0), (PlayerPrefsHelper.GetString("number"), PlayerPrefsHelper.GetInt("garage")));
        // Saving null or under an empty key is refused and reported with false.
        Assert.False(PlayerPrefsHelper.Save<Garage>("garage", null) || PlayerPrefsHelper.Save("", garage));
        Assert.Null(PlayerPrefsHelper.Get<Garage>("missing"));
    }

    [Fact]
    public void A_damaged_part_is_kept_aside_and_the_rest_stays()
    {
        PlayerPrefsHelper.SaveString("garage", "{\"Level\":");
        PlayerPrefsHelper.SaveInt("gold", 5);
        // This read finds the broken text and, besides giving null, stores it under the key with
        // ".damaged" added, which the next line relies on.
        Assert.Null(PlayerPrefsHelper.Get<Garage>("garage"));
        Assert.Equal("{\"Level\":", PlayerPrefsHelper.GetString("garage.damaged"));
        Assert.Equal(5, PlayerPrefsHelper.GetInt("gold"));
    }

    [Theory]
    [InlineData("/")]
    [InlineData("\\")]
    public void A_file_is_found_by_its_whole_path_on_every_system(string separator)
    {
        File.WriteAllBytes(PlayerFiles.PathOf("ghost"), [1, 2]);
        // The bytes are not an archive and come back as they are.
        Assert.Equal([1, 2], FileUtils.UnZipFile(folder + separator + "ghost"));
    }

    [Fact]
    public void Files_that_are_missing_empty_or_closed_to_us_open_as_nothing()
    {
        File.WriteAllBytes(PlayerFiles.PathOf("empty"), []);
        File.WriteAllBytes(PlayerFiles.PathOf("closed"), [1]);
        Assert.Equal(1, PathHelper.OpenFile("file://" + PlayerFiles.PathOf("closed"))!.Length);
        using var other = new FileStream(PlayerFiles.PathOf("closed"), FileMode.Open, FileAccess.Read, FileShare.None);
        foreach (string name in new[] { "missing", "empty", "closed" }) Assert.Null(PathHelper.OpenFile(PlayerFiles.PathOf(name)));
    }

    [Fact]
    public void A_file_of_the_game_is_copied_while_frames_go_by_and_a_failure_is_logged()
    {
        // Within this test the name folder means the game's folder and hides the field of the test
        // class.
        const string folder = "System/", name = "prop_data.qv", copying = "[XTool] CopyStreamingAssetsToPersistentAssets ";
        string copy = PlayerFiles.PathOf(folder + name);
        XTool.Instance.CopyStreamingAssetsToPersistentAssets(folder, name);
        // The file exists before its last byte is written, so the length is compared as well.
        Patience.Until(() => File.Exists(copy) && new FileInfo(copy).Length == Assets.Read(folder + name)!.Length);

        var lines = new ConcurrentQueue<string>();
        // A named function lets the same handler be taken off again below. The queue is a
        // concurrent one because lines may arrive from another thread.
        void Note(Log.Level level, string text, string trace) => lines.Enqueue(text);
        Log.Written += Note;
        XTool.Instance.CopyStreamingAssetsToPersistentAssets(folder, "missing");
        // Further text may follow this message, so its beginning is compared; the other one must
        // match in full.
        Patience.Until(() => lines.Any(line => line.StartsWith(copying + "WWW Error", StringComparison.Ordinal)));
        // A folder in the way stops the write as a full disk would.
        File.Delete(copy);
        Directory.CreateDirectory(copy);
        XTool.Instance.CopyStreamingAssetsToPersistentAssets(folder, name);
        Patience.Until(() => lines.Contains(copying + "IO Error"));
        Log.Written -= Note;
    }

    /// <summary>
    /// An empty file, a JSON text cut short and a run of zero bytes, as broken writes may leave
    /// behind.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("{\"gold\": 4")]
    [InlineData("\0\0\0\0")]
    public void A_damaged_file_costs_only_the_last_save(string rubbish)
    {
        Preferences.Open("player.json");
        PlayerPrefsHelper.SaveInt("gold", 3);
        Preferences.Flush();
        PlayerPrefsHelper.SaveInt("gold", 4);
        // The second write turns the file with 3 into the spare. When the newest file proves
        // damaged, 3 is read from there and 4 is lost.
        Preferences.Flush();
        File.WriteAllText(PlayerFiles.PathOf("player.json"), rubbish);
        Preferences.Open("player.json");
        Assert.Equal(3, PlayerPrefsHelper.GetInt("gold"));
        // The damaged file is set aside once, not deleted.
        Assert.Single(Directory.GetFiles(folder, "*.damaged*"));
    }

    /// <summary>Every single bit of the file, one after another.</summary>
    [Fact]
    public void No_flipped_bit_goes_unnoticed()
    {
        Preferences.Open("player.json");
        PlayerPrefsHelper.SaveString("name", "阿柚");
        // Two writes are needed: the first becomes the ".old" spare with 3, the second the current
        // file with 4.
        foreach (int gold in new[] { 3, 4 })
        {
            PlayerPrefsHelper.SaveInt("gold", gold);
            Preferences.Flush();
        }
        Preferences.Open(null);
        string path = PlayerFiles.PathOf("player.json");
        byte[] good = File.ReadAllBytes(path), spare = File.ReadAllBytes(path + ".old");
        for (int bit = 0; bit < 8 * good.Length; bit++)
        {
            byte[] bad = [.. good];
            // Bit 13, for example, is in byte 1 with mask 1 << 5 = 32. Many flips leave valid
            // JSON, such as the digit 4 (0x34) turning into 5 (0x35), so parsing alone would not
            // notice them.
            bad[bit / 8] ^= (byte)(1 << bit % 8);
            File.WriteAllBytes(path, bad);
            // Opening may move or rewrite both files, so each round puts both back.
            File.WriteAllBytes(path + ".old", spare);
            Preferences.Open("player.json");
            // The answer must come from the spare each time: a 4 would mean that the flipped file
            // had been accepted.
            Assert.Equal((3, "阿柚"), (PlayerPrefsHelper.GetInt("gold"), PlayerPrefsHelper.GetString("name")));
        }
    }

    /// <summary>Without a spare, damage costs what it has hit.</summary>
    [Theory]
    [InlineData("gold", "g\0ld", 0, "阿柚")]
    [InlineData("柚\"", "柚", 3, "")]
    public void The_rest_of_a_damaged_file_is_saved(string whole, string broken, int gold, string name)
    {
        Preferences.Open("player.json");
        PlayerPrefsHelper.SaveInt("gold", 3);
        PlayerPrefsHelper.SaveString("name", "阿柚");
        // Both values reach the disk in one write, so no earlier file exists to serve as a spare.
        Preferences.Open(null);
        string path = PlayerFiles.PathOf("player.json");
        File.WriteAllText(path, File.ReadAllText(path).Replace(whole, broken));
        Preferences.Open("player.json");
        // A broken key costs gold and leaves the name; a lost closing quote costs the name and
        // leaves gold.
        Assert.Equal((gold, name), (PlayerPrefsHelper.GetInt("gold"), PlayerPrefsHelper.GetString("name")));
    }

    [Fact]
    public void Files_without_a_checksum_are_read_and_odd_entries_left_out()
    {
        File.WriteAllText(PlayerFiles.PathOf("player.json"), "{\n  \"gold\": 5,\n  \"odd\": null,\n  \"half\": 0.5,\n  \"name\": \"阿柚\"\n}");
        Preferences.Open("player.json");
        // Saving null must not upset the file: after reopening, the key reads as empty and the
        // others are intact.
        PlayerPrefsHelper.SaveString("none", null!);
        Preferences.Open("player.json");
        Assert.Equal((5, "阿柚", ""), (PlayerPrefsHelper.GetInt("gold"), PlayerPrefsHelper.GetString("name"), PlayerPrefsHelper.GetString("none")));
    }

    /// <summary>Neither a second window nor a file that cannot be opened changes anything.</summary>
    [Theory]
    [InlineData(SaveTrouble.InUse)]
    [InlineData(SaveTrouble.Unreadable)]
    public void What_is_not_ours_to_write_stays_as_it_is(SaveTrouble trouble)
    {
        Preferences.Open("player.json");
        PlayerPrefsHelper.SaveInt("gold", 3);
        Preferences.Open(null);
        string path = PlayerFiles.PathOf("player.json");
        // FileMode.Open requires that the lock file is still there after closing. Holding it
        // without sharing is what a second window would do.
        using var other = trouble == SaveTrouble.InUse ? new FileStream(path + ".lock", FileMode.Open, FileAccess.Read, FileShare.None) : null;
        if (other == null)
        {
            // Nobody can read a folder as a file, whoever runs the test.
            File.Delete(path);
            Directory.CreateDirectory(path);
        }
        // Taken before opening, so that setting a file aside or creating a new one would show up
        // in the comparison below.
        string[] before = Directory.GetFileSystemEntries(folder);
        Preferences.Open("player.json");
        Assert.Equal(trouble, Preferences.Trouble);
        PlayerPrefsHelper.SaveInt("gold", 4);
        // Even an explicit flush must not touch the disk while there is trouble.
        Preferences.Flush();
        Assert.Equal(before, Directory.GetFileSystemEntries(folder));
        if (other != null) Assert.Contains("3", File.ReadAllText(path));
    }

    [Fact]
    public void A_failed_save_keeps_the_old_file_and_is_repeated()
    {
        Preferences.Open("player.json");
        PlayerPrefsHelper.SaveInt("gold", 3);
        Preferences.Flush();
        // A folder in the way of the new file stops the write as a full disk would.
        string blocker = PlayerFiles.PathOf("player.json.new");
        Directory.CreateDirectory(blocker);
        PlayerPrefsHelper.SaveInt("gold", 4);
        Preferences.Flush();
        // The new content goes to a ".new" file first, so a failure there leaves the current file
        // whole.
        Assert.Contains("3", File.ReadAllText(PlayerFiles.PathOf("player.json")));
        Directory.Delete(blocker);
        // With the way clear, reopening first repeats the failed save and then reads, which is why
        // 4 comes back and not 3.
        Preferences.Open("player.json");
        Assert.Equal(4, PlayerPrefsHelper.GetInt("gold"));
    }

    /// <summary>Set OVERDRIFT_KILLS for more.</summary>
    [Fact]
    public void A_killed_process_loses_at_most_its_last_moment()
    {
        int kills = int.TryParse(Environment.GetEnvironmentVariable("OVERDRIFT_KILLS"), out int wanted) ? wanted : 25, before = 0;
        // A fixed seed repeats the same delays in each run, although the moment at which a kill
        // hits still varies.
        var random = new Random(1);
        for (int i = 0; i < kills; i++)
        {
            using var saver = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, [typeof(Saver).Assembly.Location, "save", folder])
                { RedirectStandardOutput = true })!;
            // The saver first prints the count it has loaded, which must be the one read here
            // after the previous kill. Waiting for that line also makes sure that it is running.
            Assert.Equal(before, int.Parse(saver.StandardOutput.ReadLine()!));
            // Before the first save there is nothing to lose, so the kill waits until a file
            // exists.
            if (before == 0) SpinWait.SpinUntil(() => File.Exists(PlayerFiles.PathOf("player.json")), TimeSpan.FromMinutes(1));
            Thread.Sleep(random.Next(1, 40));
            saver.Kill();
            // The next Open needs the lock that the dying process may still hold.
            saver.WaitForExit();

            Preferences.Open("player.json");
            int count = PlayerPrefsHelper.GetInt("count");
            string twin = PlayerPrefsHelper.GetString("twin");
            Assert.True(count >= before);
            // The twin is the same count followed by padding. If they differ, the file mixes two
            // saves.
            if (count > 0) Assert.Equal(count, int.Parse(twin.TrimEnd('x')));
            before = count;
            // Lets go of the file, so the next saver can open it.
            Preferences.Open(null);
        }
        Assert.True(before > 0);
        // A kill may cost the newest save but must not leave a file that has to be set aside.
        Assert.Empty(Directory.GetFiles(folder, "*.damaged*"));
    }
}
