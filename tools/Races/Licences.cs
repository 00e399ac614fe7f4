/*
 * Run goes through the tests in order of level and prints one row for each, with the passes
 * counted and every try listed. Take drives a single try in a fresh game, so no try builds on an
 * earlier one.
 */
using System.Globalization;

namespace Overdrift.Tools;

/// <summary>Takes every driving test several times, as a decent player who has bought and trained nothing, and prints how it went.</summary>
static class Licences
{
    const int Usual = 5;

    public static int Run(string[] words)
    {
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        int times = words is [var wanted, ..] ? int.Parse(wanted) : Usual;
        HeadlessGame.Start();
        byte[] levels = [.. DaoManager.Instance._licenseDao._licenseMap.Keys.Order()];
        Console.WriteLine("test  passed  seconds and metres behind the examiner at the end of each try");
        foreach (byte level in levels)
        {
            var tries = Enumerable.Range(1, times).Select(mood => Take(level, mood)).ToList();
            Console.WriteLine($"{level,4}  {tries.Count(one => one.Passed)}/{times}     {string.Join("  ", tries.Select(one => $"{one.Time:0}s {one.Behind:0}m"))}");
        }
        return 0;
    }

    static (bool Passed, float Time, float Behind) Take(byte level, int mood)
    {
        HeadlessGame.Start();
        // Stage does this for ordinary races; here the race is set up directly, so the seed must
        // be set before initLicense. The same number is also the driver's mood.
        RandomUtil.Repeat(mood);
        var race = new HeadlessRace(BusinessManager.Instance._raceBiz.initLicense(level)!, mood);
        if (!HeadlessRace.RunUntil(() => race.IsOver, 300)) throw new InvalidOperationException($"test {level} never ended");
        var cars = race.Controller!.getCars();
        // Metres the first car still has to go beyond the second: 120 against 100 gives 20 m
        // behind, and a negative number means ahead.
        return (BusinessManager.Instance._raceBiz._isWin, race.Controller._eclipseTime, cars[0].getTotalRemainDistance() - cars[1].getTotalRemainDistance());
    }
}
