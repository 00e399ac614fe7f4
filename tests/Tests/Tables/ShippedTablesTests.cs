using System.Runtime.CompilerServices;
using Overdrift.Content;

namespace Overdrift.Tests;

/// <summary>The tables as they ship: sound as they are, and refused with a word to the designer once one says something wrong.</summary>
public class ShippedTablesTests
{
    static readonly string Content = FindContent();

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
            Assert.Equal(reader.RecordCount, TableFile.Read(reader, table.Path, table.NewRow).Count);
        }
    }

    /// <summary>Never more rows than bytes, and no other complaint than one that names the table.</summary>
    [Fact]
    public void Damaged_on_a_disk_they_give_what_is_whole_or_say_so()
    {
        var random = new Random(6);
        var (told, logged) = (DataFiles.LogError, 0);
        DataFiles.LogError = _ => logged++;
        foreach (var table in TableList.All)
        {
            byte[] whole = Assets.Read(table.DataFile)!;
            for (int i = 0; i < 30; i++)
            {
                byte[] bytes = i % 3 == 0 ? whole[..random.Next(whole.Length)] : [.. whole];
                if (i % 3 != 0) random.NextBytes(bytes.AsSpan(random.Next(bytes.Length)) is var rest ? rest[..Math.Min(rest.Length, i)] : default);
                try { Assert.InRange(TableFile.Read(SReader.Create(bytes)!.ReadCommon(), table.Path, table.NewRow).Count, 0, bytes.Length); }
                catch (FormatException fault) { Assert.Contains(table.Path, fault.Message); }
            }
        }
        DataFiles.LogError = told;
        Assert.True(logged > 100);
    }

    /// <summary>Writes one mistake into the shipped tables: what stood there, what stands there now, and what the designer has to hear.</summary>
    [Theory]
    [InlineData("Car/mount_data", "_quality,", "_qualty,", "\"_qualty\" is no column")]
    [InlineData("Car/mount_data", "_cartype,1", "_cartype,one", "mount_data.csv:5: _cartype: \"one\" is not a whole number from 0 to 255")]
    [InlineData("System/role_data", ",yes", ",true", "\"true\" is not yes or no")]
    [InlineData("System/tip_data", "1,", "1,\"a\"b", "a quote is out of place")]
    [InlineData("System/tip_data", "。", "，a,b", "wants quotes around it")]
    [InlineData("Stage/stage_data", "RANK,3", "RANG,3", "\"RANG\" is not one of ConditionType")]
    [InlineData("Stage/stage_data", "2,CLASICAL", "3,CLASICAL", "this one has to be 2")]
    [InlineData("Stage/stage_data", "1,CLASICAL,0", "1,CLASICAL,90", "there is no race 90")]
    [InlineData("Stage/stage_data", "1,CLASICAL", "1,ITEM_NORMAL", "no other race can be started")]
    [InlineData("Stage/stage_data", "\"COLLISION_TIMES,10\"", "", "has 2 conditions, not 3")]
    [InlineData("Stage/stage_data", "前三名完赛;Finish in the top 3", "\"前三名完赛;Top 3, or better\"", "has 4 descriptions, not 3")]
    [InlineData("Stage/stage_data", "GOLD,900", "MOD,900", "has to be gold and nothing else")]
    [InlineData("Stage/stage_data", "stage-coast", "stage-coast.jpg", "has to stand without its ending")]
    [InlineData("Stage/stage_clasical", "1,2,3,4", "1,2,3,400", "stage_clasical.csv:2: _npcArrStr: there is no rival 400")]
    [InlineData("Stage/stage_clasical", ",1,1", ",9,1", "there is no track 9")]
    [InlineData("Stage/stage_pursuit", "0,20", "0,\"20,21\"", "has 2 rivals, not 1")]
    [InlineData("Stage/stage_knockout", "35,50,65", "35,36,65", "36 comes less than 5 seconds after 35")]
    [InlineData("Stage/stage_time", "_totalTime", "_reduceTime,_totalTime", "_reduceTime stands twice")]
    [InlineData("Stage/stage_license", ",5,30,", ",100,30,", "more than 5 seconds after he takes over")]
    [InlineData("Stage/ai_data", "HPR_BEGIN,0", "HPR_BEGIN,7", "there is no row 7 in Stage/ai_1.csv")]
    [InlineData("Stage/ai_16", "50,60", "60,50", "the second one higher")]
    [InlineData("Pay/payInfo_android", "CAR_GTR,12,", "CAR_GTR,12,130", "payInfo_android.csv:2: _diamond: is \"130\", but \"120\" follows from car 3")]
    [InlineData("Car/mount_data", "480", "980", "with a dearest car for 980")]
    [InlineData("Car/mount_data", "_priceType,1,1,6,5", "_priceType,1,1,6,3", "a prize is what gold can't buy")]
    [InlineData("Car/own_cars", "1,18,", "1,26,", "26 is taken by 钻石")]
    [InlineData("Stage/npc_data", "\n7,", "\n9,", "New rows come last")]
    [InlineData("Car/mount_data", "_spoiler,\"1,2,3\"", "_spoiler,\"1,2,9\"", "there is no part 9 in Car/mod_spoiler.csv")]
    [InlineData("Car/mount_data", "_collideRatio,120", "_collideRatio,1", "1 cannot be driven: 30 to 130")]
    [InlineData("Car/mod_spoiler", ",lip_1,", ",\"0,lip_1;1,lip_1\",", "has no model for car 8")]
    [InlineData("Car/mod_spoiler", ",6,", ",5,", "5 stands twice")]
    [InlineData("Car/mod_shell", "1,SHELL", "32,SHELL", "32 is not from 1 to 31")]
    [InlineData("System/license_data", ",3,grade-d", ",2,grade-d", "the store sells cars 3 to 7")]
    [InlineData("System/role_upgrade", "0,0,", "0,99,", "driver 0 has no row for level 0")]
    [InlineData("System/prop_data", "26,钻石", "1,钻石", "GOLD stands twice")]
    [InlineData("System/constant_data", "49,\"200,0.94\"", "49,200", "text 49 is read as 2 numbers")]
    [InlineData("System/constant_data", "[52]", "[52.2]", "there is no number [52.2]")]
    [InlineData("System/constant_data", "57,2", "157,2", "text 57 is missing")]
    [InlineData("System/bad_word_data", "傻逼", "少年", "holds the forbidden word")]
    [InlineData("System/signIn_data", "GOLD,1500;MOD,60", "GOLD,1500;MOD,60;CLIP,1", "one or two awards")]
    [InlineData("System/commodity_data", "Ghost", "Gho;st", "is not \"中文;English\"")]
    [InlineData("System/achievement_clasical", "\"0,1\"", "\"4,1\"", "task 4 can never be finished")]
    [InlineData("System/lottery_data", "11,100", "10,100", "this one has to be 11")]
    [InlineData("Pay/payInfo_android", "\"7,1\"", "\"8,1\"", "has to be 7 (CAR_GTR)")]
    [InlineData("Pay/payInfo_android", "CAR_ROLL,10,100", "CAR_ROLL,10,90", "the lobby takes 100 for it")]
    [InlineData("Item/ladder_short", "1,60,", "1,70,", "the row before it ends at 59")]
    [InlineData("Item/ladder_short", "0,0,0,100", "5,0,0,100", "it may hold no special item")]
    [InlineData("Item/ladderAI_data", "\"0,179\",1", "\"0,179\",0", "group 0 cannot use every item")]
    [InlineData("Sound/Sound_data", "33,", "32,", "sound 33 needs a row")]
    [InlineData("Sound/Sound_data", ",button", ",buton", "there is no sound \"buton\"")]
    [InlineData("System/head_data", "head-1", "head-99", "there is no sprite \"head-99.png\"")]
    [InlineData("System/guide_data", "1,1;3,1", "1,1;3,99", "System/guide_soft has no step 99")]
    [InlineData("System/guide_tip", ",22,", ",99,", "System/guide_button has no place 99")]
    [InlineData("Stage/map_data", "Coast", "Cost", "there is no track \"Cost\"")]
    [InlineData("Car/mod_wheel", ",star,", ",sun,", "/wheel/sun.glb")]
    [InlineData("Item/props-loot_data", "2,2,", "1,2,", "boxes give items from 2 on")]
    public void A_mistake_is_told_with_its_file_and_line(string table, string before, string after, string expected)
    {
        using var folder = new TemporaryFolder();
        var tables = Path.Combine(Content, "Tables");
        foreach (var file in Directory.EnumerateFiles(tables, "*.csv", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(folder.Path, Path.GetRelativePath(tables, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
        var wrong = Path.Combine(folder.Path, table + ".csv");
        var text = File.ReadAllText(wrong);
        var place = text.IndexOf(before, StringComparison.Ordinal);
        Assert.True(place >= 0, $"{before} no longer stands in {table}");
        File.WriteAllText(wrong, text[..place] + after + text[(place + before.Length)..]);

        List<string> log = [];
        Assert.False(TableCompiler.Compile(folder.Path, new ContentNames(Content), Path.Combine(folder.Path, "out"), log.Add));
        Assert.Contains(log, line => line.Contains(expected));
        Assert.All(log, line => Assert.Matches(@"^.+\.csv:\d+: .+", line));
        Assert.False(Directory.Exists(Path.Combine(folder.Path, "out")));
    }
}

/// <summary>A folder that is gone with the test.</summary>
sealed class TemporaryFolder : IDisposable
{
    public string Path { get; } = Directory.CreateTempSubdirectory("overdrift-").FullName;

    public void Dispose() => Directory.Delete(Path, true);
}
