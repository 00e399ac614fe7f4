namespace Overdrift.Tests;

public sealed class TimeTrialTests : Fresh
{
    [Fact]
    public void Whoever_never_reaches_the_finish_has_not_passed()
    {
        const byte stage = 3;
        HeadlessGame.Start();
        var race = HeadlessRace.Stage(stage);
        race.Hud.Driver = null;
        Assert.True(race.Finish());
        var seen = race.Controller!.getPlayerCar()!.getStatistics()!;
        Assert.True(race.Controller.getPlayerCar()!.getLap() < 2);
        Assert.False(BusinessManager.Instance._stageBiz.getCurStarArr(seen, stage)[0]);
        Assert.False(EntityManager.Instance._stageEntity._stageInfoList[stage]._isUnlock);
    }
}
