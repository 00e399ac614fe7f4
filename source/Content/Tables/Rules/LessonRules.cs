/*
 * Checks that lessons, their steps and the places on screen refer to one another correctly. Check
 * first collects the ids of places, then lets Steps check one table for each kind of step and
 * return its ids. With these sets ready, it walks through the lessons and looks up the steps they
 * name. Places therefore have to be read before steps, and steps before lessons.
 */
namespace Overdrift.Content;

/// <summary>Lessons: every step that one names is there, and every place that a step points at.</summary>
static class LessonRules
{
    /// <summary>The table of each kind of step. The seventh, on to the next driving lesson, needs none.</summary>
    static readonly string[] kinds = ["dialogue", "strong", "soft", "tip", "popView", "number"];
    /// <summary>
    /// Kinds count from 1, so a kind is found at index kind - 1, both in kinds and in the list of
    /// sets in Check. A new kind with a table needs the same position in both, and this number has
    /// to stay above it.
    /// </summary>
    const int NextDrivingLesson = 7;

    public static void Check(Workbook book)
    {
        var places = book.Rows<GuideButtonRow>("System/guide_button");
        book.ExpectUnique(places, nameof(GuideButtonRow._id), place => place._id);
        HashSet<int> known = [.. places.Select(place => place._id)];

        // The order has to follow kinds, or ids would be looked up in the wrong set. Kinds 2 and 3
        // share a row type but read different tables, strong and soft.
        List<HashSet<int>> steps =
        [
            Steps<GuideDialogueRow>(book, 1, known), Steps<GuideHighlightRow>(book, 2, known), Steps<GuideHighlightRow>(book, 3, known),
            Steps<GuideTipRow>(book, 4, known), Steps<GuidePopRow>(book, 5, known), Steps<GuideNumberRow>(book, 6, known),
        ];
        var lessons = book.Rows<GuideRow>("System/guide_data");
        book.ExpectUnique(lessons, nameof(GuideRow._guideId), lesson => lesson._guideId);
        // The id is looked up for kinds 1 to 6. The range test keeps other kinds from indexing
        // outside the list: 7 passes whatever its id, while 0 or 8 is reported.
        foreach (var lesson in lessons)
            foreach (var (kind, id) in lesson._steps)
                if (kind is >= 1 and < NextDrivingLesson)
                    book.Expect(steps[kind - 1].Contains(id), lesson, nameof(lesson._stepsStr), $"System/guide_{kinds[kind - 1]} has no step {id}");
                else book.Expect(kind == NextDrivingLesson, lesson, nameof(lesson._stepsStr), $"there is no kind {kind} of steps");
    }

    static HashSet<int> Steps<T>(Workbook book, int kind, HashSet<int> places) where T : GuideStepRow, new()
    {
        var steps = book.Rows<T>($"System/guide_{kinds[kind - 1]}");
        book.ExpectUnique(steps, nameof(GuideStepRow._id), step => step._id);
        // Steps that are not a GuidePointingRow name no places to check, but their ids are still
        // returned.
        foreach (var step in steps)
            if (step is GuidePointingRow pointing)
                foreach (int place in pointing._btnIds)
                    book.Expect(places.Contains(place), step, nameof(pointing._buttons), $"System/guide_button has no place {place}");
        return [.. steps.Select(step => step._id)];
    }
}
