using ConditionType = Overdrift.Tables.StageConstant.ConditionType;
using CompetitionType = Overdrift.Tables.StageConstant.CompetitionType;

namespace Overdrift.Tests;

/// <summary>What a race is made of before it runs, and what is said of it afterwards.</summary>
public class RaceSetUpTests : LoadedGame
{
    static RaceBiz Biz => Rules._raceBiz;

    [Fact]
    public void Every_stage_brings_the_drivers_of_its_row_each_with_a_face_of_his_own()
    {
        foreach (var stage in Tables._stageDao._stageList)
        {
            var race = Biz.initRace(stage._stageID)!;
            var rivals = race._competitionData!._npcArr.Select(at => Tables._stageDao._npcCarList[at]).ToArray();
            Assert.Equal(rivals.Select(row => row._aiGroupId), race._NPCList.Select(car => car._aiGroupId));
            Assert.Equal(rivals.Length, race._NPCList.Select(car => car._headId).Distinct().Count());
            Assert.All(race._NPCList, car => Assert.NotEmpty(car._nickName));
            Assert.Equal((stage._stageID, stage._competitionType, rivals.Length + 1), (Biz._stageId, Biz._competitionType, Biz._carNum));
            Assert.NotSame(State._mountEntity._lastUseCar, race._playerInfo);
        }
    }

    [Fact]
    public void The_player_has_the_face_of_his_driver_and_nobody_else_has_it()
    {
        for (byte driver = 0; driver < 4; driver++)
        {
            (State._roleEntity._curRoleId, State._roleEntity._roleMap[driver]._isUnLock) = (driver, driver > 0);
            var race = Biz.initRace(2)!;
            Biz.post(race);
            int[] faces = [race._playerInfo._headId, .. race._NPCList.Select(car => car._headId)];
            Assert.Equal(faces.Length, faces.Distinct().Count());
            Assert.All(faces, face => Assert.Contains(Tables._userDao._head, row => row._id == face));
            if (driver > 0) Assert.Equal($"head-{faces[0]}", Tables._roleDao._roleList[driver]._photoName);
        }
    }

    [Fact]
    public void A_test_is_driven_against_the_same_car_in_the_licences_paint()
    {
        var license = Tables._licenseDao._licenseMap[2];
        var race = Biz.initLicense(2)!;
        var examiner = Assert.Single(race._NPCList);
        Assert.Equal((license._carId, license._carSheelPrefab), (examiner._carID, examiner._carModInfo._carShell));
        Assert.Equal((0, 2, 2), (race._stageId, Biz._licenseLevel, Biz._carNum));
        Assert.Null(Biz.initTextbook(1));
        Assert.Equal((CompetitionType.LICENSE, 2), (Biz._competitionType, Biz._licenseLevel));
    }

    [Fact]
    public void A_room_races_one_lap_on_its_own_track_and_leaves_the_table_alone()
    {
        var row = Tables._stageDao._pvpAutoDriveList[0];
        (row._lap, row._mapId) = (3, 2);
        State._userEntity.uid = (5L << 32) + 7;
        var race = Biz.initRacePVPAutoDrive(0, new() { _uid = 7 }, [new() { _uid = 8 }, new() { _uid = 9 }])!;
        Assert.Equal((1, 7, 7u, 3), (race._competitionData!._lap, race._mapId, race._uid, Biz._carNum));
        Assert.Equal((3, 2), (row._lap, row._mapId));
    }

    [Theory]
    [InlineData(ConditionType.DRIFT_METER, "12.2m")]
    [InlineData(ConditionType.MAX_SPEED, "72km/h")]
    [InlineData(ConditionType.CD_OVERTAKE, "1次")]
    [InlineData(ConditionType.IN3_NOT_OUT3, "False")]
    [InlineData(ConditionType.SINGLE_CYCLE_TIME, "41.5")]
    [InlineData(ConditionType.LIMIT_TIME, "01:03:00")]
    [InlineData(ConditionType.ITEM_FINISH, "")]
    public void Results_are_written_with_their_unit(ConditionType type, string text)
    {
        var seen = new RaceStatistics { _eclipse_time = 63, _isEnterTop3 = true, _isExitTop3 = true };
        seen.runtimeDriftDis(12.25f);
        foreach (float speed in (ReadOnlySpan<float>)[20, 15]) seen.addValue(ConditionType.MAX_SPEED, speed);
        foreach (float lap in (ReadOnlySpan<float>)[50, 41.5f, 60]) seen.addValue(ConditionType.SINGLE_CYCLE_TIME, lap);
        seen.addValue(ConditionType.CD_OVERTAKE, 0);
        seen.addValue(ConditionType.IN3_NOT_OUT3, 0);
        Assert.Equal(text, seen.getValue(type));
    }
}
