using static Overdrift.Tables.AchievementConstant;

namespace Overdrift.Content;

/// <summary>Sign-in and achievements.</summary>
static class AwardRules
{
    const int Days = 7;

    static readonly (string path, AchievementType type)[] Achievements =
    [
        ("System/achievement_clasical", AchievementType.CLASICAL), ("System/achievement_item", AchievementType.ITEM), ("System/achievement_role", AchievementType.ROLE),
        ("System/achievement_mod", AchievementType.MOD), ("System/achievement_other", AchievementType.OTHER),
    ];

    public static void Check(Workbook book)
    {
        var days = book.Rows<SignInData>("System/signIn_data");
        book.ExpectIdsInOrder(days, nameof(SignInData._day), day => day._day, 1);
        book.Expect(days.Count == Days, "System/signIn_data", $"there are {Days} days, not {days.Count}");
        foreach (var day in days)
        {
            book.Expect(day._moneyAwardsMap.Count is 1 or 2, day, nameof(day._moneyAwardsStr), "the screen has room for one or two awards");
            book.Expect(day._moneyAwardsDescArr.Length == day._moneyAwardsMap.Count, day, nameof(day._moenyAwardsDescStr), $"has {day._moneyAwardsDescArr.Length} texts for {day._moneyAwardsMap.Count} awards");
            book.Expect(day._isSpecialDay == (day._speicalAwardsMap.Count == 1), day, nameof(day._speicalAwardsStr), "a special day has one special award, other days have none");
            book.Expect(day._speicalAwardsDescArr.Length == day._speicalAwardsMap.Count, day, nameof(day._speicalAwardsDescStr), "a special award needs its text; for a car, the picture of its name");
        }

        foreach (var (path, type) in Achievements)
        {
            var goals = book.Rows<AchievementData>(path);
            book.ExpectUnique(goals, nameof(AchievementData._id), goal => goal._id);
            foreach (var goal in goals) CheckAchievement(book, type, goal);
        }
    }

    static void CheckAchievement(Workbook book, AchievementType type, AchievementData goal)
    {
        book.Expect(goal._type == type, goal, nameof(goal._type), $"is {goal._type} in the table of {type}");
        book.Expect(goal._rewardDic.Count is >= 1 and <= 3, goal, nameof(goal._reward), "the screen has room for one to three rewards");
        CommonRules.ExpectPicture(book, goal, nameof(goal._icon), goal._icon, false);

        var task = (TaskType)goal._complete.FirstOrDefault(-1);
        book.Expect(Enum.IsDefined(task) && task is not (TaskType.KEY_FinishItemRace or TaskType.KEY_ModAll), goal, nameof(goal._completeDes), $"task {(int)task} can never be finished");
        var numbers = task is TaskType.KEY_RoleOneTotalLevel or TaskType.KEY_RoleThreeLevel ? 3 : 2;
        book.Expect(goal._complete.Count == numbers, goal, nameof(goal._completeDes), $"task {(int)task} takes {numbers - 1} number{(numbers > 2 ? "s" : "")} after it");
        if (task == TaskType.KEY_FinishClasic && goal._complete.Count == numbers)
            book.Expect(goal._complete[1] >= 1 && goal._complete[1] <= book.Rows("Stage/stage_data").Count, goal, nameof(goal._completeDes), $"there is no stage {goal._complete[1]}");
    }
}
