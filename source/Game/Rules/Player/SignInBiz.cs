using static Overdrift.Tables.UserConstant;

namespace Overdrift.Game;

/// <summary>Seven sign-ins, one a day, each with its awards. A missed day costs nothing.</summary>
public sealed class SignInBiz
{
    const int Days = 7;

    static SignInEntity state => EntityManager.Instance._signInEntity;

    public bool isCanSignInToady() => !isAllSigned() && state._lastSignInDay < DateTimeUtil.getTodayNum();
    public bool isAllSigned() => state._signInTimes >= Days;
    public bool isSignedDay(int day) => state._signInTimes >= day;
    /// <summary>The day that the next sign-in takes.</summary>
    public bool isToday(int day) => day == state._signInTimes + 1;
    public int getSignInDay() => 0;

    /// <summary>The screens ask first whether it may be.</summary>
    public void signIn(int day)
    {
        state._isSignInToday = true;
        state._signInTimes++;
        state._lastSignInDay = DateTimeUtil.getTodayNum();

        var awards = DaoManager.Instance._signInDao._signInMap[(byte)day];
        var car = checkDataContainsCar(awards);
        if (car != PropType.UNKNOWN) BusinessManager.Instance._mountBiz.gainCar((short)DaoManager.Instance._propDao._propMap[car]._refId);
        var wallet = BusinessManager.Instance._userBiz;
        wallet.addProp(awards._moneyAwardsMap);
        wallet.addProp(awards._propAwardsMap);
        wallet.addProp(awards._speicalAwardsMap);
        DaoManager.Instance._signInDao.saveData();
    }

    public PropType checkDataContainsCar(SignInData data) => data._speicalAwardsMap.Keys.FirstOrDefault(isContainCar);
    public bool isContainCar(PropType type) => DaoManager.Instance._propDao.carOf(type) != null;

    /// <summary>The next day with a special award; the last one when all are behind the player.</summary>
    public byte getNextSpecialDay()
    {
        byte special = Days;
        for (byte day = 1; day <= Days; day++)
        {
            if (DaoManager.Instance._signInDao._signInMap.GetValueOrDefault(day) is not { _isSpecialDay: true }) continue;
            special = day;
            if (day > state._signInTimes) break;
        }
        return special;
    }
}
