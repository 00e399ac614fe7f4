namespace Overdrift.Game;

/// <summary>A desktop has no messages of its own that would suit the game: they appear as its tips and dialogs.</summary>
public sealed class DesktopUIThread : IUIThread
{
    const float Short = 2, Long = 3.5f;

    public void showToast(string content, bool isLong) => CommonViewManager.Instance.showTip(content, false, isLong ? Long : Short);

    public void showSimpleDialog(string title, string content, string buttonText)
    {
        CommonViewManager.Instance.setPopViewIsShow(true);
        PopBoxView.create($"{title}\n{content}", PopBoxView.DialogType.SURE).setButtonTexts(buttonText, "");
    }

    public void showExitDialog(string content, string title, string exitButtonText, string cancelButtonText)
    {
        CommonViewManager.Instance.showPopBoxView(content, Loop.AskToQuit);
        CommonViewManager.Instance._popBoxView!.setButtonTexts(exitButtonText, cancelButtonText);
    }
}
