namespace Overdrift.Game;

/// <summary>When this run began, and how often each stage was tried.</summary>
public sealed class LogEntity
{
    public const string LOGKEY = "LogEntity";
    /// <summary>Keys of <see cref="_try"/> beside the stages' ids.</summary>
    public const int LadderRaces = -1, FinishedItemRaces = -100;

    public string LogTime = "";
    public Dictionary<int, int> _try = [];

    public static void load()
    {
        if (PlayerPrefsHelper.Get<LogEntity>(LOGKEY) is { } saved)
        {
            saved._try ??= [];
            EntityManager.Instance._logEntity = saved;
        }
        EntityManager.Instance._logEntity.LogTime = DateTimeUtil.Now.ToString();
        save();
    }

    public static void save() => PlayerPrefsHelper.Save(LOGKEY, EntityManager.Instance._logEntity);
}
