/*
 * Checks the life of a driver: hiring, training, choosing, the skills, and the fourth driver, who
 * is earned by time spent in the game. The tests prepare gold, levels or dates in the shared State
 * and then ask RoleBiz. Restart in between shows that a change was saved and not just held in
 * memory. Driver ids count from 0, so the fourth driver is id 3.
 */
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Tests;

/// <summary>Drivers: hired, trained, and what they do in return.</summary>
public sealed class DriverTests : LoadedGame
{
    static RoleInfoEntity Role(byte id) => State._roleEntity._roleMap[id];

    [Fact]
    public void Hiring_and_training_cost_gold()
    {
        // Sets the price in the table and keeps it, so that one gold less can be tried first and
        // the exact sum next.
        int price = Tables._roleDao._roleList[1]._goldPrice = 500;
        Wallet[PropType.GOLD] = price - 1;
        Assert.False(Rules._roleBiz.buyRole(1));
        Wallet[PropType.GOLD] = price;
        Assert.True(Rules._roleBiz.buyRole(1));
        Assert.Equal((0, true), (Wallet[PropType.GOLD], Role(1)._isUnLock));

        Role(1)._roleLevel = 5;
        int step = Tables._roleDao._roleUpgradeMap["1_5"]._money;
        // One gold short of two steps at this price: the first upgrade goes through and leaves
        // step - 1, and the second must be refused without taking anything.
        Wallet[PropType.GOLD] = 2 * step - 1;
        for (int i = 0; i < 2; i++) Rules._roleBiz.upgradeRole(1);
        Restart();
        Assert.Equal((6, step - 1), (Role(1)._roleLevel, Wallet[PropType.GOLD]));
    }

    [Fact]
    public void The_first_driver_drives_until_another_is_chosen()
    {
        Assert.Equal(RoleConstant.IS_CHOOSED, Rules._roleBiz.roleStates(0));
        Rules._roleBiz.gainRole(1);
        Rules._roleBiz.chooseRole(1);
        Restart();
        Assert.Equal([RoleConstant.IS_UNCHOOSED, RoleConstant.IS_CHOOSED, RoleConstant.IS_UNBUYED], new byte[] { 0, 1, 2 }.Select(Rules._roleBiz.roleStates));
    }

    [Fact]
    public void What_is_said_of_their_skills_is_what_they_do()
    {
        float number(short id) => Tables._commonDao.Number(id);
        // Brings the three values to the share that the text tells: the first is a share already,
        // the second a factor above 1 and the third a factor below 1. A factor of 1.2 is told as
        // 20%, and 0.7 as 30%.
        float[] changes = [number(CommonDao.ROLE_1_SKILL_VALUE), number(CommonDao.ROLE_2_SKILL_VALUE) - 1, 1 - number(CommonDao.ROLE_3_SKILL_VALUE)];
        Assert.All(changes.Index(), skill =>
        {
            string said = Tables._roleDao._roleList[skill.Index]._unlockSkillLevel;
            Assert.Contains($"：{RoleBiz.SkillLevel} 级起，", said);
            Assert.EndsWith($" {100 * skill.Item:0}%", said);
        });
        // Chinese discounts name the tenths still to be paid: a factor of 0.8 picks the digit at
        // index 8 and gives 八折. Rounding comes first, as the cast alone would cut 7.9999 down to
        // 7.
        string price = $"{"零一二三四五六七八九"[(int)MathF.Round(10 * number(CommonDao.ROLE_4_SKILL_VALUE))]}折";
        Assert.EndsWith($"：{RoleBiz.PaintSkillLevel} 级起，购买车漆{price}", Tables._roleDao._roleList[3]._unlockSkillLevel);
        Assert.Equal(price, PrefabPool.Instance.getObject("UI/Prefab/MainScene/Garage/SkinItem")!.Need("discount/Text")!.Get<Text>()!.text);
    }

    /// <summary>
    /// The paint skill starts at level 10 and the others at 11. Below that they give neutral
    /// values: 0 for the gold added, 1 for the two factors.
    /// </summary>
    [Theory]
    [InlineData(10, 0, 1, 1, true)]
    [InlineData(11, 0.5, 1.2, 0.7, true)]
    [InlineData(9, 0, 1, 1, false)]
    public void Each_can_do_something_once_trained(byte level, float gold, float nitro, float harm, bool paint)
    {
        foreach (var (id, text) in new[] { (CommonDao.ROLE_1_SKILL_VALUE, "0.5"), (CommonDao.ROLE_2_SKILL_VALUE, "1.2"), (CommonDao.ROLE_3_SKILL_VALUE, "0.7") })
            Tables._commonDao._commonDic[id] = text;
        var found = new List<float>();
        foreach (var skill in new Func<float>[] { Rules._roleBiz.getGoldRatio, Rules._roleBiz.getNosAccTimeRatio, Rules._roleBiz.getItemDebuffSubRatio })
        {
            // The functions stand in the order of their drivers, so the count of results so far is
            // the id of the driver who has to be at the wheel.
            byte id = (byte)found.Count;
            (Role(id)._isUnLock, Role(id)._roleLevel, State._roleEntity._curRoleId) = (true, level, id);
            found.Add(skill());
        }
        Assert.Equal([gold, nitro, harm], found);
        Role(3)._roleLevel = level;
        // Driver 2 is still the current one here, so the paint skill must work without driver 3 at
        // the wheel.
        Assert.Equal(paint, Rules._roleBiz.isRole4Skill());
        Assert.Equal(level >= 11, Rules._roleBiz.isLimitcombination11());
    }

    [Fact]
    public void Time_in_the_game_brings_the_fourth_driver()
    {
        // The table gives minutes, while the save time counts seconds.
        int needed = 60 * (int)Tables._commonDao.Number(CommonDao.ROLE_4_DAILY_ONLINE_TIME);
        Assert.True(Rules._roleBiz.isRole4ActivityOpen() && Rules._roleBiz.getRole4LimitTimeSpan().TotalDays is > 4 and <= 5);
        for (int day = 0; day < 3; day++)
        {
            Assert.False(Rules._roleBiz.isCanReceiveToday());
            // The clock is put back by an hour.
            State._roleEntity._lastSaveTime += 3600;
            // The last save now lies in the future. This call must not count a negative hour and
            // must set the save time anew, or the time added next would not be enough.
            Rules._roleBiz.saveRole4OlTime();
            State._roleEntity._lastSaveTime -= needed;
            Assert.True(Rules._roleBiz.isCanReceiveToday());
            Rules._roleBiz.receiveRole4Gift();
            Restart();
            Assert.True(Rules._roleBiz.isReceiveToday() && !Rules._roleBiz.isCanReceiveToday());
            // Makes the gift one of an earlier day and clears the time collected, so the loop can
            // play the next day. The third gift brings the driver.
            State._roleEntity._lastRecevedDate--;
            State._roleEntity._onlineTime.Clear();
            Rules._roleBiz.updateOnlineTime();
        }
        Assert.True(Rules._roleBiz.isOwnRole4());
    }

    /// <summary>
    /// Dates are numbers of the form yyyymmdd. Five days after 20270331 comes 20270405, and plain
    /// subtraction would give 74 days, so the end of a month is tried as well as its start.
    /// </summary>
    [Theory]
    [InlineData(20270301)]
    [InlineData(20270331)]
    public void The_fourth_driver_waits_five_days_whatever_the_month(int firstDay)
    {
        State._roleEntity._firstGameDate = firstDay;
        // The clock is static and shared with other tests, so it is put back even when an
        // assertion fails.
        try
        {
            for (int day = 0; day <= 5; day++)
            {
                // Noon keeps clear of the change of day: day 4 is still open at 4.5 days, and day
                // 5 is closed.
                var now = DateTimeUtil.getDay(firstDay).AddDays(day + 0.5).ToUniversalTime();
                DateTimeUtil.Clock = () => now;
                Assert.Equal(day < 5, Rules._roleBiz.isRole4ActivityOpen());
                Assert.Equal(day < 5, Rules._roleBiz.getRole4LimitTimeSpan() > TimeSpan.Zero);
            }
        }
        finally { DateTimeUtil.Clock = static () => DateTime.UtcNow; }
    }
}
