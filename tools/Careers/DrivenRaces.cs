namespace Overdrift.Tools;

/// <summary>Real races, driven to the end. Beginners learn to drift in the first of them.</summary>
public sealed class DrivenRaces(Player player, int seed) : IRaces
{
    const int Lessons = 2;
    int number;

    public RaceStatistics Race(StageData stage, int rating)
    {
        var race = HeadlessRace.Stage(stage._stageID, seed: seed * 1000 + number++);
        race.Hud.Driver!.Drifts = player.Skill >= 0 || number > Lessons;
        race.Finish();
        var result = race.Controller!.getPlayerCar()!.getStatistics()!;
        HeadlessRace.Leave();
        return result;
    }
}
