namespace Overdrift.Gallery;

/// <summary>Ladder races as they are without a server: against five others in the player's own car.</summary>
public static class LadderRace
{
    const int Rivals = 5;

    /// <param name="track">1 to 6.</param>
    public static RaceDataPVE SetUp(int track)
    {
        var (ladder, races) = (BusinessManager.Instance._ladderProtocalBiz, BusinessManager.Instance._raceBiz);
        string car = ladder.ladderPlayer2String();
        var rivals = Enumerable.Range(1, Rivals).Select(uid => new LadderCarInfoItem { uid = uid, carStatus = car, nikeName = RandomUtil.getRandomName() });
        var race = ladder.createRaceData([.. rivals], track) ?? throw new ArgumentException($"the ladder has no track {track}");
        races.initRank(race);
        return race;
    }
}
