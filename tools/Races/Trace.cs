using System.Globalization;

namespace Overdrift.Tools;

/// <summary>Races a stage once and prints where everybody is, moment by moment: how far ahead of the player, and how fast.</summary>
static class Trace
{
    /// <param name="words">The stage, the seconds between two lines, and the second at which to stop.</param>
    public static int Run(string[] words)
    {
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        if (words is not [var stage, var step, var end]) return 1;
        HeadlessGame.Start();
        EntityManager.Instance._mountEntity._lastUseCar = StageRatings.CarOf(DaoManager.Instance._stageDao._stageList[int.Parse(stage) - 1]._recommendPR);
        var race = HeadlessRace.Stage(byte.Parse(stage));
        var (control, player) = (race.Controller!, race.Controller!.getPlayerCar()!);
        var rivals = control.getCars().Where(car => car != player).ToList();
        float next = 0, last = float.Parse(end);
        HeadlessRace.RunUntil(() =>
        {
            float now = control._eclipseTime;
            if (control.getPauseState() == 0 && now >= next)
            {
                next += float.Parse(step);
                Console.WriteLine($"{now,5:0.0} s  place {player.getRank()}  {Speed(player)}  " + string.Join("  ", rivals.Select(car => $"{player.getTotalRemainDistance() - car.getTotalRemainDistance(),5:0} m {Speed(car)}")));
            }
            return race.IsOver || now > last;
        }, 600);
        return 0;
    }

    static string Speed(CarBase car) => $"{car.getMoveComp()!.getSpeed() * Maths.KilometresPerHour,3:0} km/h";
}
