namespace Overdrift.Game;

/// <summary>Shows the player every error line in a dialog of the system, when it is switched on.</summary>
public sealed class ExceptionHandler : Component
{
    /// <summary>Read once, when the component is made.</summary>
    public static bool _isHandler = true;
}
