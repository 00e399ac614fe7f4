using System.Globalization;

namespace Overdrift.Tools;

/// <summary>
/// Makes the rivals of every stage as strong as the car that the stage recommends needs them to be: races against stronger and
/// weaker ones until every second race is won, and writes what it found into the table. To be done anew whenever cars or
/// computer drivers have learnt to drive differently.
/// </summary>
static class Rivals
{
    const int Seeds = 7, Steps = 5;

    /// <summary>Each rival is so much weaker than the one before.</summary>
    const float Gap = 0.045f;

    /// <summary>
    /// Who is rated below the player waits for him and follows him; who is rated above doesn't wait. So rivals are rated a little below the
    /// recommended car, each one lower than the one before. Above it are who is to be pursued and who fights for the first place to the end:
    /// their own habits keep them near.
    /// </summary>
    const float Below = 45, Between = 10, PursuedAbove = 90, FighterAbove = 60;
    const short FirstRaces = 6, Fighter = 7, KnockoutFighter = 8;

    /// <summary>A rival's speed and acceleration at both ends of the scale; all others lie between.</summary>
    static readonly (int rating, float speed, float acceleration) weakest = (86, 43, 6.24f), strongest = (607, 59.42f, 9.47f);

    public static int Tune(string table, string[] words)
    {
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        HeadlessGame.Start();
        var lines = File.ReadAllLines(table);
        int[] rowsAt = [.. Enumerable.Range(1, lines.Length - 1).Where(line => !lines[line].StartsWith('#'))];
        foreach (var stage in DaoManager.Instance._stageDao._stageList.ToArray())
        {
            if (words.Length > 0 && !words.Contains($"{stage._stageID}")) continue;
            short[] rivals = BusinessManager.Instance._stageBiz.getCompetitionData(stage._competitionType, stage._competitionId)!._npcArr;
            if (rivals.Length == 0) continue;
            float rating = Search(stage, rivals);
            Console.WriteLine($"{stage._stageID,2} {stage._name}: {rating:0} against {stage._recommendPR}");
            Apply(stage, rivals, rating);
            foreach (short rival in rivals) lines[rowsAt[rival]] = Write(lines[rowsAt[rival]], DaoManager.Instance._stageDao._npcCarList[rival]);
        }
        File.WriteAllLines(table, lines);
        return 0;
    }

    /// <summary>How much worse than recommended a car may be to win every second race. Beginners win with anything.</summary>
    static int Grace(StageData stage) => Math.Max(LeastGrace, MostGrace - 10 * stage._stageID);
    const int MostGrace = 100, LeastGrace = 25;

    static float Search(StageData stage, short[] rivals)
    {
        float weak = stage._recommendPR - 150, strong = stage._recommendPR + MostGrace;
        for (int step = 0; step < Steps; step++)
        {
            float rating = (weak + strong) / 2;
            int won = Enumerable.Range(1, Seeds).Count(seed => StageRatings.Race(stage._stageID, stage._recommendPR - Grace(stage), seed, () => Apply(stage, rivals, rating)).isWon);
            if (won > Seeds / 2) weak = rating;
            else strong = rating;
        }
        return (weak + strong) / 2;
    }

    static void Apply(StageData stage, short[] rivals, float rating)
    {
        float strength = Math.Max(0, (rating - weakest.rating) / (strongest.rating - weakest.rating));
        for (int place = 0; place < rivals.Length; place++)
        {
            var (row, share) = (DaoManager.Instance._stageDao._npcCarList[rivals[place]], 1 - place * Gap);
            row._maxSpeed = share * float.Lerp(weakest.speed, strongest.speed, strength);
            row._maxAcc = share * float.Lerp(weakest.acceleration, strongest.acceleration, strength);
            // The rating is made of all three.
            float rated = stage._recommendPR + (stage._competitionType == StageConstant.CompetitionType.PURSUIT ? PursuedAbove : row._aiGroupId is FirstRaces or Fighter or KnockoutFighter ? FighterAbove : -Below - place * Between);
            float without = new CarInfo { _maxSpeed = row._maxSpeed, _maxAcc = row._maxAcc }.getPRValue();
            row._nosPerformance = (rated - without) / 3 * 0.0016f;
        }
    }

    /// <summary>The line with the three numbers before its last one replaced.</summary>
    static string Write(string line, NpcCarData row)
    {
        string[] cells = line.Split(',');
        (cells[^4], cells[^3], cells[^2]) = ($"{row._maxSpeed:0.00}", $"{row._maxAcc:0.00}", $"{row._nosPerformance:0.000}");
        return string.Join(',', cells);
    }
}
