/*
 * Compiles the shipped csv tables with TableCompiler and reads the result back, then harms them in
 * two ways. Damaged data files go through TableFile.Read, which may give fewer rows or throw a
 * FormatException. Spoiled csv files go through ExpectFault, which copies the tables to a
 * temporary folder, lets a callback write one mistake with CsvTable or append a bad line, and
 * checks the compiler's log. Neither way changes the shipped files.
 */
using System.Runtime.CompilerServices;
using Overdrift.Content;

namespace Overdrift.Tests;

/// <summary>The tables as they ship: sound as they are, and refused with a word to the designer once one says something wrong.</summary>
public class ShippedTablesTests
{
    static readonly string Content = FindContent();

    /// <summary>
    /// CallerFilePath is filled in with this source file's path when the tests are compiled, so the
    /// folder is found whatever the working directory is, as long as the sources still lie there.
    /// Three steps up from tests/Tests/Tables is the root that holds content.
    /// </summary>
    static string FindContent([CallerFilePath] string here = "") => Path.Combine(Path.GetDirectoryName(here)!, "../../../content");

    [Fact]
    public void They_compile_and_come_back_whole()
    {
        using var output = new TemporaryFolder();
        List<string> log = [];
        Assert.True(TableCompiler.Compile(Content, output.Path, log.Add), string.Join('\n', log));
        foreach (var table in TableList.All)
        {
            var reader = SReader.Create(File.ReadAllBytes(Path.Combine(output.Path, table.DataFile)))!.ReadCommon();
            // RecordCount is what the header announces and Read gives only whole rows, so equal
            // numbers mean that each announced row was there in full.
            Assert.Equal(reader.RecordCount, TableFile.Read(reader, table.Path, table.NewRow).Count);
        }
    }

    /// <summary>Never more rows than bytes, and no other complaint than one that names the table.</summary>
    [Fact]
    public void Damaged_on_a_disk_they_give_what_is_whole_or_say_so()
    {
        // A fixed seed gives the same damage in each run, so a failure can be repeated.
        var random = new Random(6);
        // The usual handler is kept in told and put back after the loop, since LogError is static
        // and shared with other tests.
        var (told, logged) = (DataFiles.LogError, 0);
        DataFiles.LogError = _ => logged++;
        foreach (var table in TableList.All)
        {
            byte[] whole = Assets.Read(table.DataFile)!;
            for (int i = 0; i < 30; i++)
            {
                // Rounds 0, 3, 6 and so on cut the file off, at least one byte short because Next
                // leaves out its upper bound. The others work on a copy, as whole is needed again
                // for the next round.
                byte[] bytes = i % 3 == 0 ? whole[..random.Next(whole.Length)] : [.. whole];
                // Overwrites up to i bytes from a random place: one byte in round 1, 29 in round
                // 29, fewer where the file ends sooner.
                if (i % 3 != 0) random.NextBytes(bytes.AsSpan(random.Next(bytes.Length)) is var rest ? rest[..Math.Min(rest.Length, i)] : default);
                // A row takes at least one byte, so the byte count bounds the rows. A
                // FormatException is the one failure accepted here; another type of exception
                // fails the test.
                try { Assert.InRange(TableFile.Read(SReader.Create(bytes)!.ReadCommon(), table.Path, table.NewRow).Count, 0, bytes.Length); }
                catch (FormatException fault) { Assert.Contains(table.Path, fault.Message); }
            }
        }
        DataFiles.LogError = told;
        // Damage must not pass in silence: over the tables, at 30 rounds each, LogError has to be
        // called more than 100 times.
        Assert.True(logged > 100);
    }

    /// <summary>Writes one mistake into the shipped tables: the table, the row's first cell, the column, what stands there now, and what the designer has to hear.</summary>
    [Theory]
    [InlineData("Car/mount_data", "", "_quality", "_qualty", "\"_qualty\" is no column")]
    [InlineData("Car/mount_data", "0", "_cartype", "one", "_cartype: \"one\" is not a whole number from 0 to 255")]
    [InlineData("System/role_data", "0", "_isMan", "true", "\"true\" is not yes or no")]
    [InlineData("Stage/stage_data", "1", "_passConditionStr", "RANG,3", "\"RANG\" is not one of ConditionType")]
    [InlineData("Stage/stage_data", "2", "_stageID", "3", "this one has to be 2")]
    [InlineData("Stage/stage_data", "1", "_competitionId", "90", "there is no race 90")]
    [InlineData("Stage/stage_data", "1", "_competitionType", "ITEM_NORMAL", "no other race can be started")]
    [InlineData("Stage/stage_data", "1", "_passConditionStr", "", "has 2 conditions, not 3")]
    [InlineData("Stage/stage_data", "1", "_conditionDesStr", "前三;Top 3,前三;Top 3", "has 4 descriptions, not 3")]
    [InlineData("Stage/stage_data", "1", "_passConditionStr", "RANK,4", "does not say 4")]
    [InlineData("Stage/stage_data", "1", "_passAwardStr", "MOD,900", "has to be gold and nothing else")]
    [InlineData("Stage/stage_data", "1", "_levelIcon", "stage-coast.jpg", "has to stand without its ending")]
    [InlineData("Stage/stage_clasical", "0", "_npcArrStr", "1,2,3,400", "stage_clasical.csv:2: _npcArrStr: there is no rival 400")]
    [InlineData("Stage/stage_clasical", "0", "_mapId", "99", "there is no track 99")]
    [InlineData("Stage/stage_pursuit", "*", "_npcArrStr", "20,21", "has 2 rivals, not 1")]
    [InlineData("Stage/stage_knockout", "*", "_weedoutTimeStr", "35,36,65,80,95,110", "36 comes less than 5 seconds after 35")]
    [InlineData("Stage/stage_time", "", "_lap", "_mapId", "_mapId stands twice")]
    [InlineData("Stage/stage_license", "*", "_breakAotoDriveTime", "100", "more than 5 seconds after he takes over")]
    [InlineData("Stage/stage_license", "*", "_ghostFile", "Ghost/nobody.qv", "there is no examiner's drive")]
    [InlineData("Stage/ai_data", "0", "_aiListStr", "HPR_BEGIN,7", "there is no row 7 in Stage/ai_1.csv")]
    [InlineData("Stage/ai_16", "1", "_probabilityStr", "60,50", "the second one higher")]
    [InlineData("Stage/npc_data", "7", "_row", "9", "New rows come last")]
    [InlineData("Stage/map_data", "1", "_prefabName", "Cost", "there is no track \"Cost\"")]
    [InlineData("Car/mount_data", "7", "_priceRMB", "9999", "with a dearest car for 9999")]
    [InlineData("Car/mount_data", "4", "_priceType", "5", "no day of System/signIn_data.csv gives this car")]
    [InlineData("Car/mount_data", "0", "_spoiler", "1,2,9", "there is no part 9 in Car/mod_spoiler.csv")]
    [InlineData("Car/mount_data", "0", "_collideRatio", "1", "1 cannot be driven: 30 to 130")]
    [InlineData("Car/mount_data", "0", "_topCameraRotation", "0,0,0", "looks past the car")]
    [InlineData("Car/mount_pvp", "0", "_mods", "2,1,1,2,3,1", "EMBRA can't fit 2")]
    [InlineData("Car/own_cars", "1", "_thing", "26", "26 is taken by 钻石")]
    [InlineData("Car/mod_spoiler", "1", "_gamePrefab", "0,lip_1", "has no model for car 1")]
    [InlineData("Car/mod_spoiler", "1", "_lotteryIndex", "5", "5 stands twice")]
    [InlineData("Car/mod_shell", "1", "_modID", "32", "32 is not from 1 to 31")]
    [InlineData("Car/mod_wheel", "1", "_gamePrefab", "sun", "/wheel/sun.glb")]
    [InlineData("System/license_data", "1", "_carId", "2", "the store sells cars 3 to 7")]
    [InlineData("System/license_data", "2", "_challegeNeedLevel", "7", "does not say level 7")]
    [InlineData("System/role_upgrade", "0", "_level", "99", "driver 0 has no row for level 0")]
    [InlineData("System/prop_data", "26", "_idInt", "1", "GOLD stands twice")]
    [InlineData("System/constant_data", "49", "_text", "200", "text 49 is read as 2 numbers")]
    [InlineData("System/constant_data", "13", "_text", "[52.2]", "there is no number [52.2]")]
    [InlineData("System/constant_data", "57", "_text", "1", "a prize is what gold can't buy")]
    [InlineData("System/constant_data", "57", "_id", "157", "text 57 is missing")]
    [InlineData("System/bad_word_data", "1", "_word", "少年", "holds the forbidden word")]
    [InlineData("System/signIn_data", "1", "_moneyAwardsStr", "GOLD,1;MOD,6;CLIP,1", "one or two awards")]
    [InlineData("System/commodity_data", "0", "name", "幽灵;Gho;st", "is not \"中文;English\"")]
    [InlineData("System/achievement_clasical", "1", "_completeDes", "4,1", "task 4 can never be finished")]
    [InlineData("System/achievement_clasical", "1", "_completeDes", "0,2", "does not name stage 2, 山城快跑")]
    [InlineData("System/achievement_mod", "2", "_completeDes", "16,7", "does not say 7")]
    [InlineData("System/lottery_data", "11", "_index", "10", "this one has to be 11")]
    [InlineData("Pay/payInfo_android", "CAR_GTR", "_propInfo", "8,1", "has to be 7 (CAR_GTR)")]
    [InlineData("Pay/payInfo_android", "CAR_GTR", "_diamond", "1", "follows from car 3")]
    [InlineData("Pay/payInfo_android", "CAR_ROLL", "_diamond", "90", "the lobby takes 100 for it")]
    [InlineData("Item/ladder_short", "1", "_min", "70", "the row before it ends at")]
    [InlineData("Item/ladder_short", "0", "_rage", "5", "it may hold no special item")]
    [InlineData("Item/ladderAI_data", "0", "_ai", "0", "group 0 cannot use every item")]
    [InlineData("Sound/Sound_data", "33", "_soundId", "32", "sound 33 needs a row")]
    [InlineData("Sound/Sound_data", "9", "_soundPath", "buton", "there is no sound \"buton\"")]
    [InlineData("System/head_data", "1", "_pictureName", "head-99.png", "there is no sprite \"head-99.png\"")]
    [InlineData("System/guide_data", "*", "_stepsStr", "1,1;3,99", "System/guide_soft has no step 99")]
    [InlineData("System/guide_tip", "1", "_buttons", "99", "System/guide_button has no place 99")]
    [InlineData("Item/props-loot_data", "2", "_itemId", "1", "boxes give items from 2 on")]
    public void A_mistake_is_told_with_its_file_and_line(string table, string row, string column, string text, string expected)
        => ExpectFault(table, file => new CsvTable(file).Write(row, column, text), expected);

    /// <summary>
    /// The bad line is added at the end of the file. In the first case text follows a closing
    /// quote, in the second a text cell has no quotes.
    /// </summary>
    [Theory]
    [InlineData("1,\"a\"b", "a quote is out of place")]
    [InlineData("1,a,b", "wants quotes around it")]
    public void A_line_that_cannot_be_read_is_told(string line, string expected)
        => ExpectFault("System/tip_data", file => File.AppendAllText(file, line + "\n"), expected);

    /// <summary>
    /// The callback spoil gets the path of the one copied csv file to change, and expected is a
    /// piece of a log line, not the whole.
    /// </summary>
    static void ExpectFault(string table, Action<string> spoil, string expected)
    {
        using var folder = new TemporaryFolder();
        var tables = Path.Combine(Content, "Tables");
        foreach (var file in Directory.EnumerateFiles(tables, "*.csv", SearchOption.AllDirectories))
        {
            // The relative path keeps subfolders such as Car or Stage, because table names hold
            // them and messages quote them.
            var copy = Path.Combine(folder.Path, Path.GetRelativePath(tables, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
        spoil(Path.Combine(folder.Path, table + ".csv"));

        List<string> log = [];
        // Names of tracks, sounds, pictures and models are still looked up in the shipped content,
        // since only the tables were copied. Otherwise more than the planted mistake would be
        // reported.
        Assert.False(TableCompiler.Compile(folder.Path, new ContentNames(Content), Path.Combine(folder.Path, "out"), log.Add));
        // One mistake may cause further faults in tables that refer to the spoiled one, so a
        // single matching line is enough.
        Assert.Contains(log, line => line.Contains(expected));
        // Each line needs file, line number and text, as in "stage_clasical.csv:2: _npcArrStr:
        // there is no rival 400".
        Assert.All(log, line => Assert.Matches(@"^.+\.csv:\d+: .+", line));
        // A refused compile must not even create the output folder, so half a set of tables can't
        // be taken for a whole one.
        Assert.False(Directory.Exists(Path.Combine(folder.Path, "out")));
    }
}

/// <summary>A folder that is gone with the test.</summary>
sealed class TemporaryFolder : IDisposable
{
    /// <summary>
    /// CreateTempSubdirectory makes the folder at once and under a unique name, so tests that run
    /// side by side don't meet.
    /// </summary>
    public string Path { get; } = Directory.CreateTempSubdirectory("overdrift-").FullName;

    public void Dispose() => Directory.Delete(Path, true);
}
