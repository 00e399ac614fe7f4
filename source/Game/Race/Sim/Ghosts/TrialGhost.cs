using System.Numerics;

namespace Overdrift.Game;

/// <summary>
/// Whom one races against the clock: the player's own best drive, or before that somebody who needs exactly the time that the stage allows.
/// It is seen through, and not at all where it would hide the road or stand before the eye.
/// </summary>
public sealed class TrialGhost(CarInfo info, RaceControllerBase controller) : CarGhost(info, controller, 1)
{
    const int FileVersion = 100;
    /// <summary>How much is seen of it from afar, and the metres from the player's car where it is gone and where it is far.</summary>
    const float Shown = 0.55f, Gone = 4, Far = 14;

    readonly List<MeshView> body = [];
    /// <summary>How fast the recording runs.</summary>
    float pace = 1;

    public static string FileOf(int trial) => $"Ghost/time_{trial}.qv";

    /// <summary>Beside the player's saves. A game that keeps nothing has none.</summary>
    static string? OwnFile(int stage) => Launcher.Saves is { } saves ? $"Ghost/{Path.GetFileNameWithoutExtension(saves)}_{stage}.qv" : null;
    static QVReader? OwnDrive(RaceControllerBase race, int stage)
        // On a road that has changed since, an old drive leads into the scenery.
        => OwnFile(stage) is { } file && PlayerFiles.Read(file, Open) is { } drive && drive.Describe == Road(race) ? drive : null;

    /// <summary>Null where nobody has ever driven.</summary>
    public static TrialGhost? Join(RaceControllerBase race, int stage, TimeCompetitionData trial)
    {
        var own = OwnDrive(race, stage);
        if ((own ?? QVReader.Create(FileOf(trial._id))) is not { } drive) return null;
        var info = race.getPlayerCar()!.getCarInfo().cloneSelf();
        info._carType = CarInfo.CarType.GHOST;
        var ghost = new TrialGhost(info, race);
        ghost.init();
        ghost.loadGhostData(drive);
        if (own == null) ghost.pace = ghost.getGhostRecord()!._totalTime / trial._totalTime;
        return ghost;
    }

    /// <summary>Keeps the player's drive when none was faster.</summary>
    public static void KeepBest(RaceControllerBase race, int stage)
    {
        if (OwnFile(stage) is not { } file || race.getPlayerCar()!.getGhostRecord() is not { } drive) return;
        var best = new GhostRecord();
        if (OwnDrive(race, stage) is { } old) best.Load(old);
        if (best.GetDataCount() > 0 && best._totalTime <= drive._totalTime) return;
        PlayerFiles.Write(file, Written(drive, Road(race)), keepSpare: false);
    }

    public static byte[] Written(GhostRecord drive, string road)
    {
        var bytes = new MemoryStream();
        var writer = new QVWriter();
        writer.init(bytes, FileVersion, road);
        drive.Save(writer);
        return bytes.ToArray();
    }

    static QVReader Open(byte[] bytes)
    {
        var reader = new QVReader();
        return reader.init(new MemoryStream(bytes)) ? reader : throw new InvalidDataException("no recorded drive");
    }

    static string Road(RaceControllerBase race) => FormattableString.Invariant($"{race._raceData!._wayInfo} {race.getPlayerCar()!.getWpTrack()!._totalLength:0}");

    public override void initModel()
    {
        base.initModel();
        _static?.GetAll(body);
        foreach (var view in body) view.CastsShadow = false;
        _static?.Find(CarHelper.EFFECT_SHADOW)?.Active = false;
        // One drives right behind it: its trails would run through the player's car.
        foreach (string trail in (ReadOnlySpan<string>)[CarHelper.EFFECT_TAILFIRE, CarHelper.EFFECT_LIGHTTRAIL])
            for (int side = 1; side <= 2; side++) _static?.Find(string.Format(trail, side))?.Active = false;
    }

    public override void fixedUpdate(float dt)
    {
        base.fixedUpdate(dt * pace);
        if (_race.getPlayerCar()?.getTarget() is not { } player || _target == null) return;
        float away = Vector3.Distance(player.Position, _target.Position);
        // Behind the player's car is the camera.
        bool isSeen = away > Gone && player.ToLocal(_target.Position).Z > 0 && _eclipseTime < _ghostRecord!._totalTime;
        foreach (string part in (ReadOnlySpan<string>)[CarHelper.NAME_BODY_BASE, CarHelper.NAME_BODY_PART]) _static!.Find(part)?.Active = isSeen;
        foreach (var view in body) view.Opacity = Shown * Maths.Clamp01((away - Gone) / (Far - Gone));
    }
}
