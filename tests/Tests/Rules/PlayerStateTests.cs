using static Overdrift.Tables.UserConstant;

namespace Overdrift.Tests;

public sealed class PlayerStateTests : LoadedGame
{
    [Fact]
    public void ANewPlayerOwnsTheFirstCarAndNothingElse()
    {
        Assert.Equal(0, Assert.Single(State._mountEntity._carOwnDic).Key);
        Assert.Equal(21, Wallet.Count);
        Assert.All(Wallet.Values, count => Assert.Equal(0, count));
        Assert.Equal([1], State._stageEntity._stageInfoList.Where(stage => stage._isUnlock).Select(stage => (int)stage._stageId));
        Assert.Equal(24, State._stageEntity._stageInfoList.Count);
        Assert.All(State._roleEntity._roleMap.Values, role => Assert.False(role._isUnLock));
        Assert.Equal(State._mountEntity._lastUseCar!.getPRValue(), PlayerPrefsHelper.GetInt(UserDao.KEY_PR));
        Assert.True(PlayerPrefsHelper.GetBool(UserDao.KEY_OPENED_GAME));
    }
}
