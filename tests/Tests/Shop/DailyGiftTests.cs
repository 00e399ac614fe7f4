/*
 * Plays three days of the daily gift in the lobby by moving the clock. Each day the gift is
 * refused while time remains, given once the countdown ends, and marked as taken; the third gift
 * closes the view and brings the driver.
 */
using static Overdrift.Game.ViewConstant;
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Tests;

/// <summary>The driver who brings a gift a day to those who stay long enough.</summary>
public sealed class DailyGiftTests : LobbyGame
{
    [Fact]
    public void She_counts_down_gives_once_a_day_and_leaves_with_the_last_gift()
    {
        Clear();
        var state = State._roleEntity;
        for (int day = 1; day <= 3; day++)
        {
            // The wait is 900 seconds: with 600 already online, 300 remain and the view says
            // 05:00. Moving the date by five minutes below uses them up.
            ViewManager.Instance.getView(ViewId.LIVE_GIRL_VIEW);
            (state._onlineTime[DateTimeUtil.getTodayNum()], state._lastSaveTime) = (600, (int)DateTimeUtil.GetTimestampSecond());
            Loop.RunSeconds(0.5f);
            Assert.Equal(("05:00", "领取", $"{day - 1}/3"), (Text("Tip2/Time"), Text("ReceiveBtn/Button/Text"), Text("Bottom2/DayProg")));
            int gold = Wallet[PropType.GOLD];
            Press("ReceiveBtn/Button");
            Assert.Equal((day - 1, gold), (state._receivedTimes, Wallet[PropType.GOLD]));

            Date = Date.AddMinutes(5);
            Loop.RunSeconds(0.5f);
            Assert.Equal("00:00", Text("Tip2/Time"));
            Press("ReceiveBtn/Button");
            Assert.Equal(day, state._receivedTimes);
            Assert.True(IsOpen(ViewId.GAIN_PROP_AWARD));
            Loop.RunSeconds(1);
            // After the last gift the view is gone, so there is no text left to read.
            if (day < 3) Assert.Equal(("--:--", "已领取"), (Text("Tip2/Time"), Text("ReceiveBtn/Button/Text")));
            else Assert.False(IsOpen(ViewId.LIVE_GIRL_VIEW));
            Clear();
            Date = Date.AddDays(1);
        }
        Assert.True(Rules._roleBiz.isOwnRole4());
    }
}
