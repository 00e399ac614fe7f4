using System.Globalization;

namespace Overdrift.Tools;

/// <summary>Finds out with which car each stage can be won, and prints it beside the rating that the stage recommends.</summary>
static class StageRatings
{
    const int Seeds = 5, Step = 30;

    public static int Run(string[] words)
    {
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        Console.WriteLine("stage  type       wanted   races won of " + Seeds + " with a car so much better than wanted");
        Console.WriteLine("                           " + string.Concat(Offsets.Select(offset => $"{offset,5}")));
        HeadlessGame.Start();
        var stages = DaoManager.Instance._stageDao._stageList.ToArray();
        foreach (var stage in stages)
        {
            if (words.Length > 0 && !words.Contains(stage._stageID.ToString())) continue;
            string line = "", times = "", stars = "";
            foreach (int offset in Offsets)
            {
                var races = Enumerable.Range(1, Seeds).Select(seed => Race(stage._stageID, stage._recommendPR + offset, seed)).ToArray();
                line += $"{races.Count(race => race.isWon),5}";
                times += $"{races.Average(race => race.time),5:0}";
                if (offset == 0) stars = string.Concat(stage._passCondition[1..].Select((star, i) => $"  {star._type} {star._value:0}: {races.Count(race => race.stars[i + 1])} ({races.Average(race => race.values[i + 1]):0.#})"));
            }
            Console.WriteLine($"{stage._stageID,5}  {stage._competitionType,-9}  {stage._recommendPR,5}   {line}   seconds {times}   {stars}");
        }
        return 0;
    }

    static IEnumerable<int> Offsets => Enumerable.Range(-3, 9).Select(step => step * Step);

    /// <summary>Races a stage in a car of this rating; the tables may be changed before.</summary>
    public static (bool isWon, float time, bool[] stars, float[] values) Race(byte stage, int rating, int seed, Action? change = null)
    {
        HeadlessGame.Start();
        change?.Invoke();
        EntityManager.Instance._mountEntity._lastUseCar = CarOf(rating);
        var race = HeadlessRace.Stage(stage, seed: seed);
        race.Finish();
        var (controller, rules) = (race.Controller!, BusinessManager.Instance._raceBiz);
        float penalty = rules._competitionData is TimeCompetitionData row ? row._reduceTime * controller.getPlayerCar()!.getStatistics()!._collisionTimes : 0;
        var stars = BusinessManager.Instance._stageBiz.getCurStarArrRuntime(controller.getPlayerCar()!.getStatistics()!, stage, true);
        return (rules._isWin, controller._eclipseTime + penalty, [.. stars.Select(star => star._isOk)], [.. stars.Select(star => star._value)]);
    }

    /// <summary>What players drive by the time their car has this rating: the one they have come to, with so many parts and lessons.</summary>
    public static CarInfo CarOf(int rating)
    {
        const int PartsOfAKind = 3;
        short car = garage.First(one => rating <= one.Until).Car;
        var driver = EntityManager.Instance._roleEntity._roleMap[0];
        driver._isUnLock = true;
        for (byte level = 0; ; level++)
        {
            driver._roleLevel = level;
            var info = Shopper.WithParts(car, level * PartsOfAKind / RoleInfoEntity.MaxLevel);
            if (level == RoleInfoEntity.MaxLevel || BusinessManager.Instance._mountBiz.garageViewCarInfo(info) >= rating) return info;
        }
    }

    /// <summary>The cars of a career, and the rating up to which each is driven.</summary>
    static readonly (short Car, int Until)[] garage = [(0, 160), (1, 380), (2, 440), (5, 560), (6, 620), (4, 680), (7, int.MaxValue)];
}
