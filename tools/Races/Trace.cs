using System.Globalization;

namespace Overdrift.Tools;

/// <summary>Prints where everybody is, second by second.</summary>
static class Trace
{
    public static int Run(string[] words)
    {
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        byte stage = byte.Parse(words[0]);
        float until = float.Parse(words[1]), step = float.Parse(words[2]);
        float wait = words.Length > 3 ? float.Parse(words[3]) : 0;
        HeadlessGame.Start();
        var row = DaoManager.Instance._stageDao._stageList[stage - 1];
        EntityManager.Instance._mountEntity._lastUseCar = StageRatings.CarOf(row._recommendPR);
        var race = HeadlessRace.Stage(stage);
        var (control, player) = (race.Controller!, race.Controller!.getPlayerCar()!);
        Console.WriteLine($"player rated {player.getCarInfo().getPRValue()} rivals {string.Join(" ", control.getCars().Where(c => c != player).Select(c => c.getCarInfo().getPRValue()))}");
        var driver = race.Hud.Driver;
        float next = 0;
        HeadlessRace.RunUntil(() =>
        {
            race.Hud.Driver = control._eclipseTime < wait ? null : driver;
            if (control.getPauseState() == 0 && control._eclipseTime >= next)
            {
                next += step;
                Console.WriteLine($"{control._eclipseTime,5:0.0} s  place {player.getRank()}  {player.getMoveComp()!.getSpeed() * 3.6f,4:0} km/h  " + string.Join("  ", control.getCars().Where(c => c != player).Select(c => $"{player.getTotalRemainDistance() - c.getTotalRemainDistance(),5:0} m {c.getMoveComp()!.getSpeed() * 3.6f,4:0}")));
            }
            return race.IsOver || control._eclipseTime > until;
        }, 600);
        return 0;
    }
}
