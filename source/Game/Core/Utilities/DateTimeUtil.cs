using System.Text;

namespace Overdrift.Game;

/// <summary>Time stamps, and how times are written. Stamps are Unix time; the servers' wall clock is Beijing's.</summary>
public static class DateTimeUtil
{
    public static readonly DateTime s_timestampBaseDateTime = new(1970, 1, 1);
    public const long BEIJING_TIMEZONE_UTC_OFFSET_TRICKS_MS = 28800000;

    /// <summary>The world's clock. Scripts that play the game put in one that they can turn.</summary>
    public static Func<DateTime> Clock { get; set; } = static () => DateTime.UtcNow;
    /// <summary>The player's own time.</summary>
    public static DateTime Now => Clock().ToLocalTime();

    public static long GetTimestampSecond() => GetTimestampMS() / 1000;
    public static long GetTimestampMS() => (Clock() - s_timestampBaseDateTime).Ticks / TimeSpan.TicksPerMillisecond;

    /// <summary>Stamp of a moment on Beijing's clock.</summary>
    public static long GetThisTimestampSecond(int y, int m, int d, int h, int mm, int s)
        => (long)(new DateTime(y, m, d, h, mm, s).AddMilliseconds(-BEIJING_TIMEZONE_UTC_OFFSET_TRICKS_MS) - s_timestampBaseDateTime).TotalSeconds;

    /// <summary>Beijing's clock at a stamp in milliseconds.</summary>
    public static DateTime GetDateTimeByTick(long tickms) => s_timestampBaseDateTime.AddMilliseconds(tickms + BEIJING_TIMEZONE_UTC_OFFSET_TRICKS_MS);

    /// <summary>"hh:mm:ss" of milliseconds; hours go on beyond a day.</summary>
    public static string GetTimeBySecond(long tickms)
    {
        long seconds = Math.Max(0, tickms / 1000);
        return $"{seconds / 3600:00}:{seconds / 60 % 60:00}:{seconds % 60:00}";
    }

    /// <summary>Today as yyyyMMdd.</summary>
    public static int getTodayNum() => getNum(Now);
    static int getNum(DateTime day) => day.Year * 10000 + day.Month * 100 + day.Day;
    /// <summary>The day of such a number.</summary>
    public static DateTime getDay(int num) => new(num / 10000, num / 100 % 100, num % 100);
    public static string getTodayByString() => getDayText(Now);
    /// <summary>"2024.3.9"</summary>
    public static string getDayText(DateTime day) => $"{day.Year}.{day.Month}.{day.Day}";

    /// <summary>A race time, "mm:ss:hh" with hundredths; nothing for a negative one. The buffer spares garbage.</summary>
    public static string getSecondToFormatTime(float seconds, StringBuilder buffer)
    {
        // Rounded once: 59.998 s are a minute, not 59 s.
        long hundredths = (long)Math.Round((double)seconds * 100);
        return minutesAndSeconds(hundredths / 100, seconds, buffer) ? buffer.Append($":{hundredths % 100:00}").ToString() : "";
    }

    /// <summary>"mm:ss".</summary>
    public static string getSecondToFormatTimeM_S(float seconds, StringBuilder buffer)
        => minutesAndSeconds((long)seconds, seconds, buffer) ? buffer.ToString() : "";

    static bool minutesAndSeconds(long whole, float seconds, StringBuilder buffer)
    {
        const int minutesOfADay = 1440;
        buffer.Clear();
        if (!(seconds >= 0)) return false;
        buffer.Append($"{whole / 60 % minutesOfADay:00}:{whole % 60:00}");
        return true;
    }
}
