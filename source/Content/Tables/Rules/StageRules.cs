/*
 * Checks the career from the stages down to the races, rivals and maps they rest on. Check passes
 * the stages to CheckStage, then the rows of all tables in Competitions to CheckRace, whether a
 * stage uses them or not, and looks at the maps last. CheckRace holds what races have in common
 * and adds tests for knockout, item and licence races by the type of the row. Stages, races and
 * rivals are linked by position in a table, but races and maps by id.
 */
using System.Globalization;
using static Overdrift.Tables.StageConstant;

namespace Overdrift.Content;

/// <summary>The career: stages, the races behind them, their tracks and rivals.</summary>
static class StageRules
{
    const int Stages = 24;
    const int Stars = 3;
    /// <summary>Up to here a text may say "first" or "twice".</summary>
    const float HighestInWords = 3;
    const int MostRivals = 5;
    /// <summary>
    /// The least gap between two moments in CheckKnockout; a gap of exactly 5 passes.
    /// </summary>
    const int LeastSecondsBetweenKnockouts = 5;
    /// <summary>
    /// In metres. At one and two and a half minutes these come to about 42 and 39 metres a second,
    /// so both ends assume nearly the same pace.
    /// </summary>
    const int ShortestLap = 2500, LongestLap = 5800;

    /// <summary>
    /// The table of races for each type. CheckStage finds a stage's race through it, and Check uses
    /// it to visit the races, so a type without an entry has its races left unchecked.
    /// </summary>
    static readonly Dictionary<CompetitionType, string> Competitions = new()
    {
        [CompetitionType.CLASICAL] = "Stage/stage_clasical",
        [CompetitionType.TIME] = "Stage/stage_time",
        [CompetitionType.KNOCKOUT] = "Stage/stage_knockout",
        [CompetitionType.PURSUIT] = "Stage/stage_pursuit",
        [CompetitionType.ITEM_RANK] = "Stage/stage_item",
        [CompetitionType.LICENSE] = "Stage/stage_license",
        [CompetitionType.TEXTBOOK] = "Stage/stage_textbook",
        [CompetitionType.PVP_AUTO_DRIVE] = "Stage/stage_pvp_auto_drive",
    };

    public static void Check(Workbook book)
    {
        var stages = book.Rows<StageData>("Stage/stage_data");
        book.Expect(stages.Count == Stages, "Stage/stage_data", $"the career has {Stages} stages, not {stages.Count}");
        book.ExpectIdsInOrder(stages, nameof(StageData._stageID), stage => stage._stageID, 1);
        foreach (var stage in stages) CheckStage(book, stage);
        // The cast needs each of these tables to hold rows derived from CompetitionData; another
        // row type would throw here. The type handed on is that of the table.
        foreach (var (type, path) in Competitions)
            foreach (var race in book.Rows(path)) CheckRace(book, type, (CompetitionData)race);

        var maps = book.Rows<MapData>("Stage/map_data");
        book.ExpectUnique(maps, nameof(MapData._mapID), map => map._mapID);
        foreach (var map in maps)
        {
            book.Expect(book.Content.Tracks.Contains(map._prefabName), map, nameof(map._prefabName), $"there is no track \"{map._prefabName}\"");
            book.Expect(book.Content.Tracks.Contains(map._wayPointPath), map, nameof(map._wayPointPath), $"there is no track \"{map._wayPointPath}\"");
            CommonRules.ExpectPicture(book, map, nameof(map._smallMap), map._smallMap, true);
            // The length is tested only if there is a course for the track; without one this step
            // is passed over.
            if (book.Content.CourseOf(map._prefabName) is { } course)
                book.Expect(course.Length is >= ShortestLap and <= LongestLap, map, nameof(map._prefabName), $"a lap is {course.Length:0} m long; {ShortestLap} to {LongestLap} m take one to two and a half minutes");
        }
    }

    static void CheckStage(Workbook book, StageData stage)
    {
        // Compares the numbers of the enum, so the four career types have to stay next to each
        // other. The return leaves out the other checks of this stage, which need a race table
        // that fits a career stage.
        if (stage._competitionType is < CompetitionType.CLASICAL or > CompetitionType.PURSUIT)
        {
            book.Report(stage, nameof(stage._competitionType), "a stage is CLASICAL, TIME, KNOCKOUT or PURSUIT: no other race can be started from the career");
            return;
        }
        var races = book.Rows(Competitions[stage._competitionType]);
        book.Expect(stage._competitionId < races.Count, stage, nameof(stage._competitionId), $"there is no race {stage._competitionId} in {Competitions[stage._competitionType]}.csv, which counts from 0");

        // The first three belong together: one condition, one description and one short
        // description for each of the three stars. The lines of the result are free in number, but
        // each needs its own description.
        Count(nameof(stage._passConditionStr), "conditions", stage._passCondition.Count, Stars);
        Count(nameof(stage._conditionDesStr), "descriptions", stage._conditionDesArr.Length, Stars);
        Count(nameof(stage._conditionDesStr2), "short descriptions", stage._conditionDesArr2.Length, Stars);
        Count(nameof(stage._passArawdParamStr), "numbers", stage._passArawdParamsArr.Length, 2);
        Count(nameof(stage._resultStatisticsParamStr), "numbers", stage._resultStatisticsParamsArr.Length, 3);
        Count(nameof(stage._resultStatisticsDesStr), "descriptions", stage._resultStatisticsDesArr.Length, stage._resultStatisticsArr.Length);
        foreach (var text in stage._conditionDesArr) book.ExpectBothLanguages(text, stage, nameof(stage._conditionDesStr));
        // Zip stops at the shorter list, so a missing description does not throw here; Count has
        // tested the numbers already. A condition of 60 needs "60" in each part of the text
        // between semicolons, while one of 3 or less may be put in words.
        foreach (var (condition, text) in stage._passCondition.Zip(stage._conditionDesArr))
            book.Expect(condition._value <= HighestInWords || text.Split(';').All(language => language.Contains($"{condition._value}")), stage, nameof(stage._conditionDesStr), $"\"{text}\" does not say {condition._value}, which the star asks for");
        foreach (var text in stage._conditionDesArr2) book.ExpectBothLanguages(text, stage, nameof(stage._conditionDesStr2));
        foreach (var text in stage._resultStatisticsDesArr) book.ExpectBothLanguages(text, stage, nameof(stage._resultStatisticsDesStr));
        book.Expect(stage._resultStatisticsArr.Length > 0, stage, nameof(stage._resultStatisticsStr), "the result needs at least one line");
        // Both halves are needed: the count keeps other props out, and the key makes sure that the
        // one prop is gold.
        book.Expect(stage._passAward.Count == 1 && stage._passAward.ContainsKey(UserConstant.PropType.GOLD), stage, nameof(stage._passAwardStr), "has to be gold and nothing else: the race is paid through its gold icon");
        CommonRules.ExpectPicture(book, stage, nameof(stage._levelIcon), stage._levelIcon, false);

        // The index and the count are tested before they are used below. Without that, an id past
        // the last race or a stage with no conditions would throw instead of leaving a report.
        if (stage._competitionType == CompetitionType.TIME && stage._competitionId < races.Count && stage._passCondition.Count > 0)
        {
            var limit = ((TimeCompetitionData)races[stage._competitionId])._totalTime;
            // The first star has to match the race's own clock: if _totalTime is 90, the condition
            // has to be LIMIT_TIME with exactly 90. A change to one table therefore needs the same
            // change in the other.
            var first = stage._passCondition[0];
            book.Expect(first._type == StageConstant.ConditionType.LIMIT_TIME && first._value == limit, stage, nameof(stage._passConditionStr), $"a time trial is passed by LIMIT_TIME, within the {limit} seconds to whose end the race counts down");
        }

        // Takes book and stage from the method around it, so the calls above name just the column
        // and the numbers.
        void Count(string column, string what, int count, int expected) =>
            book.Expect(count == expected, stage, column, $"has {count} {what}, not {expected}");
    }

    static void CheckRace(Workbook book, CompetitionType type, CompetitionData race)
    {
        book.Expect(book.Rows<MapData>("Stage/map_data").Exists(map => map._mapID == race._mapId), race, nameof(race._mapId), $"there is no track {race._mapId}");
        book.Expect(race._lap > 0, race, nameof(race._lap), "a race has at least one lap");
        book.Expect(book.Content.Tracks.Contains(race._carPosition), race, nameof(race._carPosition), $"there is no track \"{race._carPosition}\" to stand on");

        // Rivals are positions in the table: with 40 rows, 0 to 39 are there.
        var rivals = book.Rows("Stage/npc_data").Count;
        foreach (var rival in race._npcArr)
            book.Expect(rival >= 0 && rival < rivals, race, nameof(race._npcArrStr), $"there is no rival {rival} in Stage/npc_data.csv, which counts from 0");
        // Classic and knockout races take 1 to 5 rivals and a pursuit exactly one. The other
        // types, such as time trials and ladder races, fall to the last arm and have to leave
        // their list empty.
        var (least, most) = type switch
        {
            CompetitionType.CLASICAL or CompetitionType.KNOCKOUT => (1, MostRivals),
            CompetitionType.PURSUIT => (1, 1),
            _ => (0, 0),
        };
        book.Expect(race._npcArr.Length >= least && race._npcArr.Length <= most, race, nameof(race._npcArrStr), $"has {race._npcArr.Length} rivals, not {(least == most ? least : $"{least} to {most}")}");

        if (race is KnockoutCompetitionData knockout) CheckKnockout(book, knockout);
        if (race is ItemCompetitionData item) book.Expect(book.Content.Tracks.Contains(item._itemGroupId), item, nameof(item._itemGroupId), $"there is no track \"{item._itemGroupId}\" with items");
        if (race is LicenseCompetitionData test)
        {
            // The limit itself is not enough: if the driver takes over at 10 seconds, a race time
            // of 15 fails and anything above it passes.
            book.Expect(test._raceTime > test._breakAotoDriveTime + 5, test, nameof(test._raceTime), "has to leave the driver more than 5 seconds after he takes over");
            // Looks on the disk, below the content folder, so the drive has to be there as a file
            // when the check runs.
            book.Expect(File.Exists(Path.Combine(book.Content.Folder, test._ghostFile)), test, nameof(test._ghostFile), $"there is no examiner's drive \"{test._ghostFile}\"");
        }
    }

    static void CheckKnockout(Workbook book, KnockoutCompetitionData race)
    {
        var times = race._weedoutTimeArr;
        // Three rivals need at least four moments; more are allowed.
        book.Expect(times.Length > race._npcArr.Length, race, nameof(race._weedoutTimeStr), $"has {times.Length} moments, but {race._npcArr.Length} rivals need one more than they are");
        // Starts at 1 because each moment is compared with the one before it. After 30, the next
        // may be 35 but not 34, and a moment earlier than the last fails too, as the difference is
        // negative. With fewer than two moments there is nothing to compare.
        for (var i = 1; i < times.Length; i++)
            book.Expect(times[i] - times[i - 1] >= LeastSecondsBetweenKnockouts, race, nameof(race._weedoutTimeStr), $"{times[i]} comes less than {LeastSecondsBetweenKnockouts} seconds after {times[i - 1]}");
    }
}
