namespace Overdrift.Game;

/// <summary>Opens the parts of the game one after another, as the player gets that far. What is open stays open.</summary>
public sealed class UnlockFunction
{
    public void update()
    {
        var state = EntityManager.Instance._guideEntity;
        if (state._gameState == RaceControllerBase.GAMESTATE.RACING) return;
        bool hasOpened = false;
        for (int i = 0; i < state._functionMap.Count; i++)
        {
            var function = state._functionMap[i];
            if (!function._isLock) hasOpened |= function._isLock = unlockFunction(function);
        }
        if (hasOpened) state.save();
    }

    public static bool unlockFunction(FunctionData function) => function._conditions.TrueForAll(BusinessManager.Instance._guideBiz.unlock);
}
