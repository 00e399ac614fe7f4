namespace Overdrift.Game;

/// <summary>What the tutorial does in every frame.</summary>
public sealed class GuideManager : Singleton<GuideManager>
{
    public UnlockFunction? _function;

    /// <summary>Player, tables and rules stand.</summary>
    public void init()
    {
        _function = new();
        update();
    }

    public void update() => _function?.update();
}
