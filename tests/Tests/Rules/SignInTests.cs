/*
 * Checks the seven-day sign-in: when a day can be signed, what it pays, and which special day is
 * announced next. The first test plays the whole week, adding up the table's awards as it goes,
 * and compares the sum with the wallet at the end.
 */
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Tests;

public sealed class SignInTests : LoadedGame
{
    [Fact]
    public void Seven_days_pay_their_awards_once_each()
    {
        Dictionary<PropType, int> expected = [];
        for (byte day = 1; day <= 7; day++)
        {
            Assert.True(Rules._signInBiz.isCanSignInToady() && Rules._signInBiz.isToday(day));
            var row = Tables._signInDao._signInMap[day];
            expected = Rules._userBiz.combinePropMap(expected, row._moneyAwardsMap, row._propAwardsMap, row._speicalAwardsMap);
            Rules._signInBiz.signIn(day);
            Assert.False(Rules._signInBiz.isCanSignInToady());
            Assert.True(Rules._signInBiz.isSignedDay(day));
            var car = Rules._signInBiz.checkDataContainsCar(row);
            if (car != PropType.UNKNOWN) Assert.True(Rules._mountBiz.isOwnOneCar((short)Tables._propDao._propMap[car]._refId));
            Restart(() =>
            {
                // Putting the last sign-in day back by one turns the next pass into a new day;
                // otherwise signing would still be refused.
                State._signInEntity._lastSignInDay--;
                Tables._signInDao.saveData();
            });
        }
        Assert.True(Rules._signInBiz.isAllSigned());
        Assert.False(Rules._signInBiz.isCanSignInToady());
        foreach (var (type, count) in expected) Assert.Equal((type, count), (type, Wallet[type]));
    }

    [Theory]
    [InlineData(0, 3)]
    [InlineData(2, 3)]
    [InlineData(3, 7)]
    [InlineData(7, 7)]
    public void The_next_special_day_is_shown(int signedIn, byte special)
    {
        // With days 3 and 7 marked, three sign-ins lead on to 7, and after seven the answer stays
        // 7.
        foreach (var (day, row) in Tables._signInDao._signInMap) row._isSpecialDay = day is 3 or 7;
        State._signInEntity._signInTimes = signedIn;
        Assert.Equal(special, Rules._signInBiz.getNextSpecialDay());
    }
}
