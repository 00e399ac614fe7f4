/*
 * Plays a stage to its end in a headless race and hands back the statistics of the player's car.
 */
namespace Overdrift.Gallery;

/// <summary>Real races, driven to the end. Beginners don't drift.</summary>
public sealed class DrivenRaces(Player player, int seed) : IRaces
{
    int number;

    public RaceStatistics Race(StageData stage, int rating)
    {
        // The counter gives each race its own seed: with seed 3 they are 3000, 3001 and so on.
        var race = HeadlessRace.Stage(stage._stageID, seed: seed * 1000 + number++);
        race.Hud.Driver!.Drifts = player.Skill >= 0;
        race.Finish();
        var result = race.Controller!.getPlayerCar()!.getStatistics()!;
        HeadlessRace.Leave();
        return result;
    }
}
