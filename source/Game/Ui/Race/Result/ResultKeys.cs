namespace Overdrift.Game;

/// <summary>From every result the same keys lead on: those that say "yes" and those that go back.</summary>
static class ResultKeys
{
    static bool isBack => Input.WasPressed(Key.Escape) || Input.WasPressed(PadButton.East);
    static bool isYes => Input.WasPressed(Key.Enter) || Input.WasPressed(Key.PadEnter) || Input.WasPressed(PadButton.South);

    /// <summary>"Yes" means this button, unless another is framed. Its own frame may press it too.</summary>
    public static bool SayYes(Button next) => next.Reachable && isYes && (Focus.Current == null || Focus.Current == next);

    /// <summary>One of them means this button. What lies over the result has the keys to itself, and "yes" belongs to whatever else is framed.</summary>
    public static bool Press(Button goOn)
    {
        if (goOn.Reachable) return isBack || SayYes(goOn);
        if (isBack) BackKey.goBack();
        return false;
    }
}
