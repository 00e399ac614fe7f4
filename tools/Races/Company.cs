/*
 * Run races each chosen stage once per seed, from 1 up to the wanted count, and prints one line of
 * averages per stage. Drive plays one such race from a fresh game. Its local Watch is called
 * before each step of the loop, looks at the road about ten times per second of race time and adds
 * to counters that Drive divides by the number of looks once the race is over.
 */
using System.Globalization;

namespace Overdrift.Tools;

/// <summary>Races stages and prints how much company the player has: whom he meets, how often places change, how early he is first.</summary>
static class Company
{
    /// <summary>
    /// Near, Settled, Holds and Look are seconds, Hard is a share of speed lost in one bump.
    /// </summary>
    const float Near = 1.5f, Settled = 15, Holds = 0.5f, Look = 0.1f, Hard = 0.25f;

    sealed record Race(bool IsWon, float Time, float Accompanied, float Chased, int Changes, float First, float Leads, float Touched, float Gap, float InSight, string Places, int[] Bands);

    public static int Run(string[] words)
    {
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        bool isNew = words is ["beginner", ..];
        // The word must go before the count is read, since the next line takes the first word as a
        // number.
        if (isNew) words = words[1..];
        int times = words is [var first, ..] ? int.Parse(first) : 5;
        HeadlessGame.Start();
        byte[] stages = words.Length > 1 ? [.. words.Skip(1).Select(byte.Parse)] : [.. DaoManager.Instance._stageDao._stageList.Select(stage => stage._stageID)];
        foreach (byte stage in stages)
        {
            var row = DaoManager.Instance._stageDao._stageList[stage - 1];
            // The list makes each race run once; left lazy, each average below would race them all
            // again.
            var races = Enumerable.Range(1, times).Select(seed => Drive(stage, row._recommendPR, seed, isNew)).ToList();
            Console.WriteLine($"{stage,2} {row._competitionType,-9} won {races.Count(race => race.IsWon)}/{times} {races.Average(race => race.Time),5:0} s  company {races.Average(race => race.Accompanied),4:0%} chased {races.Average(race => race.Chased),4:0%}  changes {races.Average(race => race.Changes),4:0.0}  first at {string.Join(",", races.Select(race => $"{race.First:0}")),-14} leads {races.Average(race => race.Leads),4:0%}  hard {races.Average(race => race.Touched):0.0}  gap {races.Average(race => race.Gap),4:0} m seen {races.Average(race => race.InSight),4:0%}  {races[0].Places} {races[^1].Places}{(row._competitionType == StageConstant.CompetitionType.PURSUIT ? "  behind|0-25|-40|-70|-100|more %: " + string.Join(" ", Enumerable.Range(0, 6).Select(i => $"{races.Average(race => 100f * race.Bands[i] / race.Bands.Sum()):0}")) : "")}");
        }
        return 0;
    }

    static Race Drive(byte stage, int rating, int seed, bool isNew)
    {
        HeadlessGame.Start();
        // Has to come after the start, which resets the player, and before Stage, which is given
        // no car here and so leaves this one in use.
        EntityManager.Instance._mountEntity._lastUseCar = StageRatings.CarOf(rating);
        var race = HeadlessRace.Stage(stage, seed: seed);
        var (control, player) = (race.Controller!, race.Controller!.getPlayerCar()!);
        // Steers and brakes, and hasn't yet found out what else there is.
        if (isNew && race.Hud.Driver is Human hands) (hands.Drifts, hands.UsesNitro) = (false, false);
        var bumps = BumpWatch.Watch(control);
        int looks = 0, near = 0, chased = 0, changes = 0, leads = 0, held = 0, seen = 0;
        float next = 0, since = 0, firstAt = 999, gaps = 0;
        int candidate = 0;
        string places = "";
        var bands = new int[6];
        if (!HeadlessRace.RunUntil(() => { Watch(); return race.IsOver; }, 600)) throw new InvalidOperationException($"stage {stage} never ended");
        var seenBy = player.getStatistics()!;
        bool isWon = BusinessManager.Instance._stageBiz.getCurStarArr(seenBy, stage)[0];
        return new(isWon, control._eclipseTime, (float)near / looks, (float)chased / looks, changes, firstAt, (float)leads / looks, bumps.Bumps.Count(bump => bump.Cost > Hard), gaps / looks, (float)seen / looks, places, bands);

        void Watch()
        {
            float now = control._eclipseTime;
            if (control.getPauseState() != 0 || now < next) return;
            next = now + Look;
            looks++;
            int place = player.getRank();
            // A new place counts only after it has held for half a second. From third to second at
            // 20.0 and back at 20.3 restarts the wait and changes nothing; still second at 20.5,
            // it is one change. The first place held, and those taken within the first 15 seconds,
            // are noted but not counted.
            if (place != candidate) (candidate, since) = (place, now);
            if (candidate != held && now - since >= Holds)
            {
                if (held != 0 && now > Settled) changes++;
                held = candidate;
            }
            if (place == 1) { leads++; if (now > 1 && firstAt > now) firstAt = now; }
            // Looks 50, 150, 250 and so on each add the place, so the digits lie about ten seconds
            // apart.
            if (looks % 100 == 50) places += place;
            bool behind = false, any = false;
            float nearest = 999;
            foreach (var other in control.getCars())
            {
                if (other == player) continue;
                float ahead = player.getTotalRemainDistance() - other.getTotalRemainDistance();
                // Metres become seconds by the speed of whichever car is behind. With a rival 30 m
                // ahead and the player at 25 m/s that is 1.2 s, which is company. The floor of 10
                // keeps a standing car from dividing by zero.
                float speed = MathF.Max(10, (ahead > 0 ? player : other).getMoveComp()!.getSpeed());
                if (MathF.Abs(ahead) < MathF.Abs(nearest)) nearest = ahead;
                if (MathF.Abs(ahead) / speed > Near) continue;
                any = true;
                if (ahead <= 0) behind = true;
            }
            if (any) near++;
            if (behind) chased++;
            // Signed: a nearest rival behind the player lowers the average gap.
            gaps += nearest;
            bands[nearest < 0 ? 0 : nearest < 25 ? 1 : nearest < 40 ? 2 : nearest < 70 ? 3 : nearest < 100 ? 4 : 5]++;
            if (MathF.Abs(nearest) <= 70) seen++;
        }
    }
}
