/*
 * Checks the ladder's tables in a workbook and passes what it finds to Expect, with the row or
 * table, often the column, and a message. Check starts with grades and tiers, goes on to the odds
 * of the item boxes, and ends with the tracks and two tables of score bands. CheckRanges is
 * shared: grades, ELO bands and the ranges of computer drivers go through it, with a function that
 * reads both ends of a row. No state is kept here; the workbook supplies the rows.
 */
using static Overdrift.Tables.StageConstant;

namespace Overdrift.Content;

/// <summary>Grades, scores and tracks of the ladder.</summary>
static class LadderRules
{
    public static void Check(Workbook book)
    {
        CheckGrades(book);
        CheckOdds(book);

        const string path = "Stage/stage_ladder";
        var tracks = book.Rows<LadderRaceData>(path);
        var races = book.Rows("Stage/stage_item");
        book.Expect(tracks.Exists(track => track._id == 1) && tracks.Exists(track => track._id == 2), path, "tracks 1 and 2 have to be there: matches and records name them");
        foreach (var track in tracks)
        {
            book.Expect(track._competitionType == CompetitionType.ITEM_RANK, track, nameof(track._competitionType), "a ladder race is ITEM_RANK");
            CommonRules.ExpectPicture(book, track, nameof(track._levelIcon), track._levelIcon, false);
            // The id is a position in the list of races: with 10 races the last one is 9, and 10
            // is already reported.
            book.Expect(track._competitionId < races.Count, track, nameof(track._competitionId), $"there is no race {track._competitionId} in Stage/stage_item.csv, which counts from 0");
        }

        CheckRanges(book, book.Rows<ELOData>("Item/ELO_data"), nameof(ELOData.min), band => (band.min, band.max));
        // The casts to int drop a fraction before the ends are compared: an end of 99.5 would
        // count as 99, and the next range would have to start at 100.
        CheckRanges(book, book.Rows<LadderAIData>("Item/ladderAI_data"), nameof(LadderAIData._range), range => ((int)range._min, (int)range._max));
    }

    const int FirstItem = 2, FirstSpecialItem = 50;

    static void CheckOdds(Workbook book)
    {
        const string path = "Item/props-loot_data";
        var odds = book.Rows<ItemOddsData>(path);
        book.ExpectUnique(odds, nameof(ItemOddsData._itemId), row => (row._carCount, row._itemId));
        foreach (var row in odds)
        {
            book.Expect(row._itemId is >= FirstItem and < FirstSpecialItem, row, nameof(row._itemId), $"boxes give items from {FirstItem} on, and {ItemOddsData.Nothing} stands for nothing");
            book.Expect(row._carCount is >= 2 and <= 8, row, nameof(row._carCount), "a race has 2 to 8 cars");
        }
        // There are seven numbers of cars from 2 to 8. Seven rows prove full cover only together
        // with the unique pairs and the limits tested above: then no number can be there twice
        // while another is missing.
        foreach (var item in odds.GroupBy(row => row._itemId))
            book.Expect(item.Count() == 7, item.First(), nameof(ItemOddsData._itemId), $"item {item.Key} needs a line for each number of cars from 2 to 8");
        // Adds up the weights of all items for one number of cars and one place, so a single item
        // may weigh 0 there if another does not. rank counts from 0, and a row needs at least as
        // many weights as cars: with 8 cars, 0 to 7 are read.
        for (var cars = 2; cars <= 8; cars++)
            for (var rank = 0; rank < cars; rank++)
                book.Expect(odds.Where(row => row._carCount == cars).Sum(row => row._weights[rank]) > 0, path, $"boxes are always empty for place {rank + 1} of {cars}");
    }

    static void CheckGrades(Workbook book)
    {
        var grades = book.Rows<SmallGradeData>("Item/ladder_short");
        var tiers = book.Rows<BigGradeData>("Item/ladder_long");
        book.ExpectIdsInOrder(grades, nameof(SmallGradeData._grade), grade => grade._grade);
        CheckRanges(book, grades, nameof(SmallGradeData._min), grade => (grade._min, grade._max));
        // An empty table fails this pattern too. CheckRanges lets the -1 through because it stands
        // in the last row.
        book.Expect(grades is [.., { _max: -1 }], "Item/ladder_short", "the last grade is open upwards: its _max is -1");
        book.Expect(grades is [{ _rage: 0, _ghost: 0, _bossy: 0, _none: > 0 }, ..], "Item/ladder_short", "rivals of the career count as the lowest grade: it may hold no special item (_rage, _ghost and _bossy 0, _none above 0)");

        foreach (var tier in tiers) CommonRules.ExpectPicture(book, tier, nameof(tier._tex), tier._tex, false);

        // Joins the tiers' lists in table order. With five grades, tiers of "0,1", "2,3" and "4"
        // give 0 to 4 and pass; a grade left out, repeated or out of order does not.
        var listed = tiers.SelectMany(tier => QVParseUtil.parseIntList(tier._allGrade)).ToList();
        book.Expect(listed.SequenceEqual(Enumerable.Range(0, grades.Count)), "Item/ladder_long", $"_allGrade has to list grades 0 to {grades.Count - 1} once each, low to high");
        // A comma means more than one grade. The count is tested first, since tiers[^1] throws on
        // an empty table.
        book.Expect(tiers.Count > 0 && !tiers[^1]._allGrade.Contains(','), "Item/ladder_long", "the highest tier has a single grade");
    }

    /// <summary>Every score from 0 up belongs to one row: no gap, no overlap.</summary>
    static void CheckRanges<T>(Workbook book, List<T> rows, string column, Func<T, (int min, int max)> range) where T : Row
    {
        // The score at which the coming row has to start. Rows 0 to 99, 100 to 199 and 200 to -1
        // pass, with next at 0, 100 and 200. An empty list passes as well.
        var next = 0;
        foreach (var row in rows)
        {
            var (min, max) = range(row);
            book.Expect(min == next, row, column, $"starts at {min}, but the row before it ends at {next - 1}");
            // A row may hold a single score, with both ends equal. An end below the start is
            // accepted in the last row, where it can mark an open range.
            book.Expect(max >= min || row == rows[^1], row, column, $"ends at {max}, below its start {min}");
            next = max + 1;
        }
    }
}
