namespace Overdrift.Tools;

/// <summary>
/// Drives every licence test once and writes the drives as those that players have to beat. To be done anew
/// whenever a track or the handling of cars has changed.
/// </summary>
static class Examiners
{
    /// <summary>A beginner keeps up with the first. Nitro passes the others, the last one only a good drive.</summary>
    static readonly (bool Drifts, bool UsesNitro)[] skills = [(false, false), (false, true), (true, false), (false, true)];

    public static int Record(string content)
    {
        for (byte level = 1; level <= Levels(); level++)
        {
            HeadlessGame.Start();
            PlayerFiles.Folder = Path.GetFullPath(content);
            var license = DaoManager.Instance._licenseDao._licenseMap[level];
            string file = DaoManager.Instance._stageDao._licenseList[license._licenseId]._ghostFile;
            (GhostData4Des._isGhost, GhostData4Des.stageId, GhostData4Des._carID) = (true, level, license._carId);
            NotificationCenter.getInstance().recvMessage(Event.POST_GHOST_PATH);
            NotificationCenter.getInstance().postMessage(Event.POST_GHOST_PATH, file);
            var race = new HeadlessRace(BusinessManager.Instance._raceBiz.initRace(0)!);
            var (drifts, nitro) = skills[level - 1];
            race.Hud.Driver = new Human((CarPlayer)race.Controller!.getPlayerCar()!) { Drifts = drifts, UsesNitro = nitro };
            race.Finish();
            Console.WriteLine($"{file}: {race.Controller!._eclipseTime:0} s, {race.Controller.getPlayerCar()!.getStatistics()!._collisionTimes} collisions");
        }
        return 0;
    }

    static int Levels()
    {
        HeadlessGame.Start();
        return DaoManager.Instance._licenseDao._licenseMap.Count;
    }
}
