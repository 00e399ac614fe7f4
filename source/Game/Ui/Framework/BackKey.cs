namespace Overdrift.Game;

/// <summary>
/// Escape, or a gamepad's right button, goes one step back as a phone's back key does: it presses the topmost button that closes
/// or leads back; in the lobby itself it asks whether to quit. In a race it belongs to the race.
/// </summary>
public static class BackKey
{
    /// <summary>What such a button is called in the templates.</summary>
    public static IReadOnlyList<string> names { get; } = ["CloseBtn", "Close", "BackBtn", "CancelBtn"];

    /// <summary>What was won is taken in the same way.</summary>
    const string Take = "SureBtn";

    /// <summary>In the last frame.</summary>
    static bool writes;

    public static void update()
    {
        // Whoever is writing only stops writing. A window that has opened with an empty field closes at once.
        bool wrote = writes;
        writes = Touches.Selected?.Get<InputField>() is { } field && (field.text != "" || field.Node.GetAbove<PopUp>() == null);
        if (wrote && Input.WasPressed(Key.Escape)) return;
        if (!Input.WasPressed(Key.Escape) && !Input.WasPressed(PadButton.East)) return;
        // Escape has left a field already.
        if (Input.WasPressed(PadButton.East)) Touches.Select(null);
        if (LogicSceneManager.Instance._type == ScenceType.Race || Touches.Selected != null) return;
        if (CommonViewManager.Instance.IsWaiting) return;
        // A goal's award lies over the list for a moment: that is what the player wants out of the way.
        if (ViewManager.Instance._popUpViewManager.getViewById(ViewConstant.ViewId.GAIN_PROP_AWARD) is GainPropView { goesByItself: true } award)
        {
            award.close();
            return;
        }
        if (!goBack() && isHome) PlatformManager.Instance._sdkBridge.quitApp();
    }

    /// <summary>Nothing leads further back, and nothing is on its way. A lesson, which holds all other buttons, is left like this too.</summary>
    static bool isHome
    {
        get
        {
            var views = ViewManager.Instance;
            if (LogicSceneManager.Instance._type != ScenceType.Main || views._isAni) return false;
            return BusinessManager.Instance._guideBiz.isHasGuide()
                || views._firstViewManager._curView is MainView { hasJustCome: false } && views.InFront == ViewConstant.ViewId.MAIN;
        }
    }

    /// <summary>Closes what lies on top; false when nothing can be closed.</summary>
    public static bool goBack()
    {
        if (button is not { } found) return false;
        Touches.Click(found);
        return true;
    }

    /// <summary>The one that Escape presses now.</summary>
    public static Node? button => topmost(ViewManager.Instance._UIRoot2D);

    static Node? topmost(Node node)
    {
        if (!node.Active) return null;
        for (int i = node.Children.Count - 1; i >= 0; i--)
            if (topmost(node.Children[i]) is { } found) return found;
        if (!names.Contains(node.Name) && node.Name != Take) return null;
        return node.GetBelow<Button>() is { Reachable: true } button ? button.Node : null;
    }
}
