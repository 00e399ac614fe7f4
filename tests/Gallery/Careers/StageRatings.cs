/*
 * Measures how hard stages are by racing them headless with cars of graded strength. Run goes
 * through the stages, tries nine ratings around the recommended one with five seeds each, and
 * prints wins, average seconds and, for the recommended rating, the further stars. Race restarts
 * the game for a single attempt, and CarOf builds the car for it by overwriting the slowest car's
 * row in the loaded table. Changes to the tables therefore have to be passed to Race, which
 * applies them after the restart.
 */
using System.Globalization;

namespace Overdrift.Gallery;

/// <summary>Finds out with which car each stage can be won, and prints it beside the rating that the stage recommends.</summary>
static class StageRatings
{
    const int Seeds = 5, Step = 30;

    /// <summary>The slowest and the fastest car that there is to buy; all others lie between them.</summary>
    const short Slowest = 0, Fastest = 7;

    public static int Run(string[] words)
    {
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        Console.WriteLine("stage  type       wanted   races won of " + Seeds + " with a car so much better than wanted");
        Console.WriteLine("                           " + string.Concat(Offsets.Select(offset => $"{offset,5}")));
        HeadlessGame.Start();
        // Copied before the loop, because Race starts the game again while the stages are still
        // being gone through.
        var stages = DaoManager.Instance._stageDao._stageList.ToArray();
        foreach (var stage in stages)
        {
            // Words are stage ids to keep; without words, no stage is left out.
            if (words.Length > 0 && !words.Contains(stage._stageID.ToString())) continue;
            string line = "", times = "", stars = "";
            foreach (int offset in Offsets)
            {
                var races = Enumerable.Range(1, Seeds).Select(seed => Race(stage._stageID, stage._recommendPR + offset, seed)).ToArray();
                line += $"{races.Count(race => race.isWon),5}";
                times += $"{races.Average(race => race.time),5:0}";
                // Star 0 is the win, which has its own column, so the conditions are taken from
                // the second on and i + 1 finds the matching star.
                if (offset == 0) stars = string.Concat(stage._passCondition[1..].Select((star, i) => $"  {star._type} {star._value:0}: {races.Count(race => race.stars[i + 1])} ({races.Average(race => race.values[i + 1]):0.#})"));
            }
            Console.WriteLine($"{stage._stageID,5}  {stage._competitionType,-9}  {stage._recommendPR,5}   {line}   seconds {times}   {stars}");
        }
        return 0;
    }

    /// <summary>
    /// Runs from -3 to 5 steps, which is -90 to 150 in rating.
    /// </summary>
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
        // In time competitions a collision costs _reduceTime, so 3 collisions at 2 seconds would
        // add 6 to the time; other types add nothing.
        float penalty = rules._competitionData is TimeCompetitionData row ? row._reduceTime * controller.getPlayerCar()!.getStatistics()!._collisionTimes : 0;
        var stars = BusinessManager.Instance._stageBiz.getCurStarArrRuntime(controller.getPlayerCar()!.getStatistics()!, stage, true);
        return (rules._isWin, controller._eclipseTime + penalty, [.. stars.Select(star => star._isOk)], [.. stars.Select(star => star._value)]);
    }

    /// <summary>A car between the slowest and the fastest, whatever the garage really sells.</summary>
    public static CarInfo CarOf(int rating)
    {
        var (cars, rules) = (DaoManager.Instance._mountDao._cars, BusinessManager.Instance._mountBiz);
        // The slow end is read afresh from the file, because the loop overwrites the loaded row.
        // Blending from that row would build on the values of the step before.
        var (slow, fast) = (TableFile.Load<MountData>(DaoManager.Instance._mountDao._path)[Slowest], cars[Fastest]);
        var (made, car) = (cars[Slowest], rules.getCarInfoByID(Slowest));
        // Strength 0 is the slowest car and 1 the fastest: for an ability of 100 and 200, 0.5
        // gives 150 and -0.5 gives 50. Small steps end at the first car that reaches the rating,
        // so it may lie slightly above. The rating is asked of car while the row is changed, which
        // works only as long as the rules read that row.
        for (float strength = -0.5f; rules.garageViewCarInfo(car) < rating; strength += 0.005f)
        {
            float between(Func<MountData, float> ability) => ability(slow) + strength * (ability(fast) - ability(slow));
            (made._maxSpeed, made._maxAcc) = (between(row => row._maxSpeed), between(row => row._maxAcc));
            (made._maxSpeedRate, made._maxAccRate, made._currentSpeedRate) = (between(row => row._maxSpeedRate), between(row => row._maxAccRate), between(row => row._currentSpeedRate));
            (made._accRatio, made._turnRatio, made._driftRatio) = (between(row => row._accRatio), between(row => row._turnRatio), between(row => row._driftRatio));
            (made._collideRatio, made._operationPerformance, made._nosDuring) = (between(row => row._collideRatio), between(row => row._operationPerformance), between(row => row._nosDuring));
        }
        return car;
    }
}
