/*
 * Checks the groups of habits, the rivals and ladder ranges that use them, and the habit tables
 * themselves. Groups come first, as rivals and ladder ranges refer to them by position, which is
 * why their ids have to be in order. A group in turn points at rows of the habit tables by
 * position. CheckHabit then looks at the values in those rows, choosing its tests by the type of
 * the row.
 */
using static Overdrift.Tables.AIConstant;

namespace Overdrift.Content;

/// <summary>The habits of the computer drivers.</summary>
static class RivalRules
{
    public static void Check(Workbook book)
    {
        var groups = book.Rows<AIGroupData>("Stage/ai_data");
        book.ExpectIdsInOrder(groups, nameof(AIGroupData._aiGroupId), group => group._aiGroupId);
        book.Expect(groups.Count > 1, "Stage/ai_data", "ladder drivers belong to group 1 when nothing else is said: it has to be there");
        // The position is a row number in the table of that habit. UNKNOWN is ruled out first, so
        // no table is looked up for it.
        foreach (var group in groups)
            foreach (var (type, position) in group._aiList)
                book.Expect(type != AIType.UNKNOWN && position >= 0 && position < book.Rows(TableList.Habit(type).Path).Count, group, nameof(group._aiListStr), $"there is no row {position} in Stage/ai_{(int)type}.csv, which counts from 0");

        foreach (var rival in book.Rows<NpcCarData>("Stage/npc_data"))
        {
            book.Expect(rival._aiGroupId >= 0 && rival._aiGroupId < groups.Count, rival, nameof(rival._aiGroupId), $"there is no group {rival._aiGroupId} in Stage/ai_data.csv");
            book.Expect(rival._maxSpeed is >= 30 and <= 80, rival, nameof(rival._maxSpeed), $"{rival._maxSpeed} cannot be driven: 30 to 80");
            book.Expect(rival._collisionRatio is >= 30 and <= 100, rival, nameof(rival._collisionRatio), $"{rival._collisionRatio} cannot be driven: 30 to 100");
        }

        // Rests on the numbers of the enum: a habit numbered from ITEM_NOS up counts as an item
        // habit, and ladder groups then need it too.
        var itemHabits = Enum.GetValues<AIType>().Where(type => type >= AIType.ITEM_NOS).ToArray();
        foreach (var range in book.Rows<LadderAIData>("Item/ladderAI_data"))
            foreach (var id in range._aiGroup)
            {
                // Gives null for an id outside the list, so the wrong id is reported below instead
                // of throwing.
                var group = groups.ElementAtOrDefault(id);
                book.Expect(group != null && itemHabits.All(group._aiList.ContainsKey), range, nameof(range._ai), $"group {id} cannot use every item: it needs all habits from ITEM_NOS on");
            }

        // Goes through whole tables, so a row is checked even if no group points at it. The values
        // come sorted by number, and [1..] leaves out the first.
        foreach (var type in Enum.GetValues<AIType>()[1..])
            foreach (var row in book.Rows(TableList.Habit(type).Path)) CheckHabit(book, type, row);
    }

    static void CheckHabit(Workbook book, AIType type, Row row)
    {
        // Both limits are excluded: 0.49 passes, 0.5 and -0.5 do not.
        if (row is PRAIData pace)
            foreach (var (column, change) in new[] { (nameof(pace._speedPrefPrec), pace._speedPrefPrec), (nameof(pace._nosPrefPrec), pace._nosPrefPrec), (nameof(pace._accPrefPrec), pace._accPrefPrec) })
                book.Expect(change is > -.5f and < .5f, pace, column, $"{change} is a change of half or more: -0.5 to 0.5");
        if (row is MoveAIData move)
        {
            // The list pattern asks for exactly two numbers; 20 and 60 pass, while 20 and 20, or a
            // third number, do not.
            book.Expect(move._probabilityArr is [var low, var high] && low < high, move, nameof(move._probabilityStr), "has to be two whole numbers, the second one higher");
            book.Expect(type != AIType.CHOOSE_WAY || move._checkCD == 0, move, nameof(move._checkCD), "has to be 0, or nobody ever takes the other way at a fork");
        }
    }
}
