using static Overdrift.Tables.UserConstant;

namespace Overdrift.Game;

/// <summary>How much the player has of one thing. What has come or gone since they last looked is counted before their eyes.</summary>
sealed class MoneyCounter(Image icon, Text number)
{
    const float CountTime = 0.8f;

    /// <summary>Across races: the bar is made anew after each.</summary>
    static readonly Dictionary<PropType, int> seen = [];

    PropType type;
    Routine? counting;

    public void Show(PropType wanted)
    {
        if (seen.Count == 0) FreshStart.Before(seen.Clear);
        int now = EntityManager.Instance._userEntity._propMap[wanted], before = LifeCycleManager.Instance._isEnterMain ? seen.GetValueOrDefault(wanted, now) : now;
        seen[wanted] = now;
        if (wanted != type)
        {
            type = wanted;
            icon.Sprite = BusinessManager.Instance._userBiz.getSprite(type);
        }
        else if (before == now && counting is { Done: false }) return;
        counting?.Stop();
        counting = Tween.Count(number, before == now ? 0 : CountTime, before, now, amount => number.text = Amount.Of(amount));
    }
}
