using static Overdrift.Tables.UserConstant;

namespace Overdrift.Tests;

/// <summary>Base of tests that buy and sell on the real screens, with the pointer: what lies above a button catches the touch.</summary>
public abstract class Counter : LoadedGame
{
    protected static BaseView Open(ViewConstant.ViewId id, params ReadOnlySpan<(string, object?)> values)
    {
        ViewManager.Instance.getView(id, values);
        Loop.RunSeconds(1);
        return View(id)!;
    }

    protected static PopUpBaseView? View(ViewConstant.ViewId id) => ViewManager.Instance._popUpViewManager.getViewById(id);
    protected static bool HasAward => View(ViewConstant.ViewId.GAIN_PROP_AWARD) != null;

    protected static Node Part(BaseView view, string path) => view._viewObj.Need(path)!;
    protected static string Text(BaseView view, string path) => Part(view, path).Get<Text>()!.text;
    protected static bool Shows(BaseView view, string path) => Part(view, path).ActiveInTree;

    /// <summary>As fast as a finger can, so many times.</summary>
    protected static void Press(BaseView view, string path, int times = 1)
    {
        var rect = UiRect.Of(Part(view, path));
        Input.MovePointer(Canvas.ToScreen(rect.Node, (rect.Low + rect.High) / 2));
        for (int i = 0; i < times; i++)
        {
            Input.PressPointer();
            Loop.Run(1);
            Input.ReleasePointer();
            Loop.Run(1);
        }
    }

    protected static void TakeAward()
    {
        Touches.Click(Part(View(ViewConstant.ViewId.GAIN_PROP_AWARD)!, "Bg/SureBtn/Button"));
        Loop.RunSeconds(0.5f);
    }

    protected static void Give(int gold = 0, int mod = 0, int diamonds = 0) => (Wallet[PropType.GOLD], Wallet[PropType.MOD], Wallet[PropType.DIAMOND]) = (gold, mod, diamonds);
    protected static (int gold, int mod, int diamonds) Money => (Wallet[PropType.GOLD], Wallet[PropType.MOD], Wallet[PropType.DIAMOND]);

    /// <summary>The number in a text such as "x20".</summary>
    protected static int Number(string text) => int.Parse(string.Concat(text.Where(char.IsDigit)));

    /// <summary>The saves as a kill of the game would leave them after each of the next frames.</summary>
    protected static HashSet<string> SavesOfNextFrames(int frames)
    {
        var saves = new HashSet<string>();
        for (int i = 0; i < frames; i++)
        {
            Loop.Run(1);
            Preferences.Flush();
            saves.Add(File.ReadAllText(PlayerFiles.PathOf(Launcher.Saves!)));
        }
        return saves;
    }

    /// <summary>The game was killed: this is all that is left of it.</summary>
    protected static void RestartFrom(string save) => Restart(() =>
    {
        Preferences.Flush();
        Preferences.Open(null);
        File.WriteAllText(PlayerFiles.PathOf(Launcher.Saves!), save);
    });
}
