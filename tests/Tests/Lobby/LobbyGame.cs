/*
 * Starts the game in its lobby for each test and works it as a player would: Shown finds an active
 * node by the end of its path, Press clicks on its middle, and Loop lets the game react. A test
 * calls Enter to start the game anew with what was saved.
 */
using System.Numerics;
using static Overdrift.Game.ViewConstant;

namespace Overdrift.Tests;

/// <summary>The started game, with its lobby open and a pointer that works in it.</summary>
public abstract class LobbyGame : LoadedGame
{
    protected DateTime Date = new(2027, 3, 1, 12, 0, 0, DateTimeKind.Local);

    protected LobbyGame()
    {
        // Date is read at each call, so a test that changes it moves the game's day.
        DateTimeUtil.Clock = () => Date.ToUniversalTime();
        Screen.Resize(1136, 640);
        Enter();
    }

    /// <summary>The game ends and is started again.</summary>
    protected static void Enter()
    {
        // Flushing comes first, as the reset forgets what is not yet saved.
        Preferences.Flush();
        Loop.Reset();
        FreshStart.Run();
        Launcher.StartInLobby();
        Loop.RunSeconds(2);
    }

    public override void Dispose()
    {
        DateTimeUtil.Clock = static () => DateTime.UtcNow;
        base.Dispose();
    }

    protected static Node? Shown(string path)
        => Scenes.Everything().FirstOrDefault(node => node.ActiveInTree && node.Path.EndsWith("/" + path, StringComparison.Ordinal));

    protected static bool IsOpen(ViewId id) => ViewManager.Instance.hasView(id);
    protected static string Text(string path) => Shown(path)!.Get<Text>()!.text;
    protected static void Tell(ViewId view, int type, params (string, object?)[] values) => EventCenter.Instance.send(view, type, values);

    protected static void Press(string path)
    {
        var node = Shown(path) ?? throw new InvalidOperationException($"{path} is not shown");
        var rect = UiRect.Of(node);
        PressAt(Canvas.ToScreen(node, (rect.Low + rect.High) / 2));
    }

    protected static void PressAt(Vector2 pixel)
    {
        Input.MovePointer(pixel);
        Input.PressPointer();
        // The press and the release get two steps each, so that the interface meets them in
        // separate frames.
        Loop.Run(2);
        Input.ReleasePointer();
        Loop.Run(2);
    }

    /// <summary>Everything above the lobby is closed.</summary>
    protected static void Clear()
    {
        while (BackKey.goBack()) Loop.RunSeconds(0.5f);
    }
}
