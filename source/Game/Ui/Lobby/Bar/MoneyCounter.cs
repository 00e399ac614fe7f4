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
            icon.Sprite = TextureAtlasManager.Instance.loadAtlasSprite(TextureAtlasManager.PROP_PATH, DaoManager.Instance._propDao._propMap[type]._icon);
        }
        else if (before == now && counting is { Done: false }) return;
        counting?.Stop();
        counting = Tween.Run(number, before == now ? 0 : CountTime, Ease.Out, share => number.text = ResourceBarView.formatValue((int)Math.Round(before + (now - (double)before) * share)));
    }
}
