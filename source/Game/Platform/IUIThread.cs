namespace Overdrift.Game;

/// <summary>Messages of the platform itself, outside the game's screens.</summary>
public interface IUIThread
{
    void showToast(string content, bool isLong);
    void showSimpleDialog(string title, string content, string buttonText);
    void showExitDialog(string content, string title, string exitButtonText, string cancelButtonText);
}
