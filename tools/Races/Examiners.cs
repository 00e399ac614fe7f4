namespace Overdrift.Tools;

/// <summary>
/// Drives every licence test and every time trial once and writes the drives as those that players have to beat. To be done anew
/// whenever a track or the handling of cars has changed.
/// </summary>
static class Examiners
{
    /// <summary>A beginner keeps up with the first. Nitro passes the others, the last one only a good drive.</summary>
    static readonly (bool Drifts, bool UsesNitro)[] skills = [(false, false), (false, true), (true, false), (false, true)];

    public static int Record(string content)
    {
        string players = PlayerFiles.Folder;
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
            PlayerFiles.Folder = players;
            Tell(file, race);
        }
        HeadlessGame.Start();
        foreach (var stage in DaoManager.Instance._stageDao._stageList.FindAll(stage => stage._competitionType == StageConstant.CompetitionType.TIME)) RecordTrial(content, stage);
        return 0;
    }

    /// <summary>Against the clock the drive is shown as fast as the stage asks: here it only has to be a clean one.</summary>
    static void RecordTrial(string content, StageData stage)
    {
        HeadlessGame.Start();
        EntityManager.Instance._mountEntity._lastUseCar = StageRatings.CarOf(stage._recommendPR);
        var race = HeadlessRace.Stage(stage._stageID);
        if (!HeadlessRace.RunUntil(() => race.IsOver, 600)) throw new InvalidOperationException($"stage {stage._stageID} never ended");
        string file = TrialGhost.FileOf(race.Controller!._raceData!._competitionData!._id);
        File.WriteAllBytes(Path.Combine(content, file), TrialGhost.Written(race.Controller.getPlayerCar()!.getGhostRecord()!, "QVWriter"));
        Tell(file, race);
    }

    static void Tell(string file, HeadlessRace race)
        => Console.WriteLine($"{file}: {race.Controller!._eclipseTime:0} s, {race.Controller.getPlayerCar()!.getStatistics()!._collisionTimes} collisions");

    static int Levels()
    {
        HeadlessGame.Start();
        return DaoManager.Instance._licenseDao._licenseMap.Count;
    }
}
