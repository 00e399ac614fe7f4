/*
 * Checks that the sign-in days and achievement tables fit their screens, and that what they give
 * suits the prices in the car table. Check first looks at each day and each goal alone, then hands
 * the days to CheckCars and CheckEarnings, which compare several tables. CheckCars matches each
 * prize car with the way it is given, and CheckEarnings adds up diamonds and chips. Mistakes go to
 * the workbook through Expect, so one run can report many.
 */
using static Overdrift.Tables.AchievementConstant;

namespace Overdrift.Content;

/// <summary>Sign-in and achievements.</summary>
static class AwardRules
{
    /// <summary>
    /// The sign-in table has to have exactly this many rows.
    /// </summary>
    const int Days = 7;

    /// <summary>
    /// Each table with the _type that its rows must state. CheckEarnings adds up the rewards of the
    /// same list, so a table that isn't entered here is neither checked nor counted as income.
    /// </summary>
    static readonly (string path, AchievementType type)[] Achievements =
    [
        ("System/achievement_clasical", AchievementType.CLASICAL), ("System/achievement_item", AchievementType.ITEM), ("System/achievement_role", AchievementType.ROLE),
        ("System/achievement_mod", AchievementType.MOD), ("System/achievement_other", AchievementType.OTHER),
    ];

    /// <summary>
    /// The days are read once and passed on, because both later checks need all of them together.
    /// </summary>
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

        // Ids have to be unique within one table; the same id in two tables is not compared.
        foreach (var (path, type) in Achievements)
        {
            var goals = book.Rows<AchievementData>(path);
            book.ExpectUnique(goals, nameof(AchievementData._id), goal => goal._id);
            foreach (var goal in goals) CheckAchievement(book, type, goal);
        }
        CheckCars(book, days);
        CheckEarnings(book, days);
    }

    /// <summary>What gold buys is no prize, who is given a car twice has won nothing, and a car that is to be won has to be given somewhere.</summary>
    static void CheckCars(Workbook book, List<SignInData> days)
    {
        // Values of _priceType. The first two can be paid with gold; the last three name the one
        // way in which a prize car is given.
        const byte forGold = 1, forGoldOrDiamonds = 3, byScore = 4, bySigningIn = 5, byItemRace = 6;
        var cars = book.Rows<MountData>("Car/mount_data");
        var things = book.Rows<OwnCarData>("Car/own_cars");
        var texts = book.Rows<CommonData>("System/constant_data");
        // Car id to the _priceType of the first way that gives it.
        Dictionary<int, int> given = [];
        // Finds the car through its wallet number, _thing. A day whose special award is something
        // else finds none and gives no car.
        foreach (var day in days)
            if (things.Find(car => day._speicalAwardsMap.ContainsKey(car._thing)) is { } car) Give(car._carId, bySigningIn, day, nameof(day._speicalAwardsStr));
        // The last number of each text is the car: "3000,5" as text 38 gives car 5 by ladder
        // score.
        foreach (var text in texts.Where(text => text._id is GiftForItemRace or GiftForScore))
            Give((int)QVParseUtil.parseFloatList(text._text)[^1], text._id == GiftForScore ? byScore : byItemRace, text, nameof(text._text));
        // A car that nothing gives reads as 0, which equals none of the three ways. One that is
        // given in another way than its _priceType says is reported as well.
        foreach (var car in cars.Where(car => car._priceType is byScore or bySigningIn or byItemRace))
            book.Expect(given.GetValueOrDefault(car._mountID) == car._priceType, car, nameof(car._priceType), car._priceType switch
            {
                byScore => $"is 4: by ladder score, but text {GiftForScore} of System/constant_data.csv gives another car",
                bySigningIn => "is 5: by signing in, but no day of System/signIn_data.csv gives this car",
                _ => $"is 6: by an item race, but text {GiftForItemRace} of System/constant_data.csv gives another car",
            });

        // Notes one gift of a car and checks it at once; row and column are the place that gives
        // it, where a mistake is then shown.
        void Give(int id, int way, Row row, string column)
        {
            // TryAdd keeps the first way when a car comes up again. As days are read before the
            // texts, a car given by both counts as a sign-in prize.
            book.Expect(given.TryAdd(id, way), row, column, $"gives car {id}, which is given elsewhere too: the second time it is nothing");
            // An id that no car has yields null and passes here; for texts 38 and 57, CommonRules
            // reports it.
            book.Expect(cars.Find(car => car._mountID == id)?._priceType is not (forGold or forGoldOrDiamonds), row, column, $"gives car {id}, which is for sale for gold (_priceType 1 or 3 in Car/mount_data.csv): a prize is what gold can't buy");
        }
    }

    /// <summary>
    /// Ids of rows in System/constant_data. CommonRules names the same two numbers where it demands
    /// a car that can be owned, so they have to change together.
    /// </summary>
    const short GiftForItemRace = 57, GiftForScore = 38;

    /// <summary>Nobody can pay for diamonds: what a whole career gives has to buy the dearest car and a ticket, but not everything.</summary>
    static void CheckEarnings(Workbook book, List<SignInData> days)
    {
        // Counts the week of sign-in once, plus each achievement once.
        int earned = Earned(UserConstant.PropType.DIAMOND);
        // Cars for chips are left out, because their _priceRMB is a number of chips and would
        // distort the highest diamond price. At least one other car has to exist, or Max throws.
        int dearest = book.Rows<MountData>("Car/mount_data").Where(car => car._priceType != CarRules.ForChips).Max(car => car._priceRMB), ticket = ShopRules.CarRollPrice;
        // Both ends are allowed. With a dearest car for 1000 and a ticket for 100, earnings of
        // 1100 to 2000 pass; 1099 and 2001 are reported.
        book.Expect(earned >= dearest + ticket && earned <= 2 * dearest, "Car/mount_data",
            $"sign-in and achievements give {earned} diamonds: with a dearest car for {dearest} (_priceRMB) it should be {dearest + ticket} to {2 * dearest}");

        // Each car for chips is held against the whole sum on its own: if 100 chips are given, two
        // cars for 60 each both pass.
        int chips = Earned(UserConstant.PropType.CLIP);
        foreach (var car in book.Rows<MountData>("Car/mount_data").Where(car => car._priceType == CarRules.ForChips))
            book.Expect(car._priceRMB > 0 && car._priceRMB <= chips, car, nameof(car._priceRMB), $"costs {car._priceRMB} chips, but sign-in and achievements give {chips} (CLIP): nobody could have it");

        // A day or goal that doesn't give this kind counts as 0. Ordinary and special awards of a
        // day are both added.
        int Earned(UserConstant.PropType type) => days.Sum(day => day._moneyAwardsMap.GetValueOrDefault(type) + day._speicalAwardsMap.GetValueOrDefault(type))
            + Achievements.Sum(table => book.Rows<AchievementData>(table.path).Sum(goal => goal._rewardDic.GetValueOrDefault(type)));
    }

    static void CheckAchievement(Workbook book, AchievementType type, AchievementData goal)
    {
        // Catches a row that was put into the wrong one of the tables.
        book.Expect(goal._type == type, goal, nameof(goal._type), $"is {goal._type} in the table of {type}");
        book.Expect(goal._rewardDic.Count is >= 1 and <= 3, goal, nameof(goal._reward), "the screen has room for one to three rewards");
        CommonRules.ExpectPicture(book, goal, nameof(goal._icon), goal._icon, false);

        // The first number of a goal is its task and the others are what it asks for. An empty
        // list becomes task -1, so that it is reported below instead of throwing.
        var task = (TaskType)goal._complete.FirstOrDefault(-1);
        book.Expect(Enum.IsDefined(task) && task is not (TaskType.KEY_FinishItemRace or TaskType.KEY_ModAll), goal, nameof(goal._completeDes), $"task {(int)task} can never be finished");
        // The count includes the task itself: 3 means the task and two numbers after it.
        var numbers = task is TaskType.KEY_RoleOneTotalLevel or TaskType.KEY_RoleThreeLevel ? 3 : 2;
        book.Expect(goal._complete.Count == numbers, goal, nameof(goal._completeDes), $"task {(int)task} takes {numbers - 1} number{(numbers > 2 ? "s" : "")} after it");
        // What follows reads the numbers by position, so a list of the wrong length ends here,
        // already reported.
        if (goal._complete.Count != numbers) return;
        // The number of this task is a stage id, which tells a player nothing, so the description
        // has to hold the stage's name instead of the number.
        if (task == TaskType.KEY_FinishClasic)
        {
            var stage = book.Rows<StageData>("Stage/stage_data").Find(stage => stage._stageID == goal._complete[1]);
            book.Expect(stage != null, goal, nameof(goal._completeDes), $"there is no stage {goal._complete[1]}");
            // An unknown stage passes here, as it was reported just above.
            book.Expect(stage == null || goal._describe.Contains(stage._name), goal, nameof(goal._describe), $"does not name stage {stage?._stageID}, {stage?._name}");
        }
        // A licence has a letter, and streaks are counted on from a number of their own.
        else if (task is not (TaskType.KEY_Licence or TaskType.KEY_ItemThreeWin or TaskType.KEY_ItemFiveWin))
            foreach (int number in goal._complete.Skip(1))
                book.Expect(goal._describe.Contains($"{number}"), goal, nameof(goal._describe), $"does not say {number}, which the goal asks for");
    }
}
