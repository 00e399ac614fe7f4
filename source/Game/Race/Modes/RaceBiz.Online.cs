namespace Overdrift.Game;

public sealed partial class RaceBiz
{
    /// <summary>Where friends race, and how often round.</summary>
    const byte OnlineTrack = 7, OnlineLaps = 1;
    /// <summary>Friends besides the player: a room has no more chairs, whatever a server says.</summary>
    const int MostOthers = 3;

    /// <summary>By the race clock: when the quick-time bar last opened.</summary>
    public float _qteBeginTime;

    /// <summary>The race of a room. The player is one of the drivers.</summary>
    public RaceDataPVP? initRacePVPAutoDrive(byte competitionId, List<PVPPlayerData> drivers)
    {
        uint uid = (uint)state._userEntity.uid;
        return drivers.Find(driver => driver._uid == uid) is { } own ? initRacePVPAutoDrive(competitionId, own, drivers.FindAll(driver => driver != own)) : null;
    }

    public RaceDataPVP? initRacePVPAutoDrive(byte competitionId, PVPPlayerData own, List<PVPPlayerData> others)
    {
        const StageConstant.CompetitionType type = StageConstant.CompetitionType.PVP_AUTO_DRIVE;
        var row = stages.getCompetitionData(type, competitionId)?.Copy();
        if (row != null) (row._lap, row._mapId) = (OnlineLaps, OnlineTrack);
        if (onTrack(RaceData.createPVPData(type), row, $"online race {competitionId}") is not { } race) return null;
        BusinessManager.Instance._roomBiz.startGame();
        (race._uid, race._ownPlayerData, race._otherPlayerData) = ((uint)state._userEntity.uid, own, [.. others.Take(MostOthers)]);
        race._playerInfo = own._carInfo;
        race._playerInfo._headUrl = state._userEntity.headURL;
        copyForTuning(own._carInfo);
        (_competitionType, _carId, _carNum) = (type, own._carInfo._carID, race._otherPlayerData.Count + 1);
        return race;
    }
}
