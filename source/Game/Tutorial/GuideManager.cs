namespace Overdrift.Game;

/// <summary>What the tutorial does in every frame.</summary>
public sealed class GuideManager : Singleton<GuideManager>
{
    /// <summary>Only with the guided steps.</summary>
    public GuideProcess? _process;
    public UnlockFunction? _function;

    /// <summary>Player, tables and rules stand.</summary>
    public void init()
    {
        if (GuideProcess.IS_HAS_GUIDE) _process = new();
        _function = new();
        update();
    }

    public void update()
    {
        _process?.update();
        _function?.update();
    }
}
