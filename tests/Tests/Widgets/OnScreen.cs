/*
 * Sets up a root canvas of fixed size and lets tests add nodes from XML and touch them at screen
 * coordinates.
 */
using System.Numerics;
using System.Xml.Linq;

namespace Overdrift.Tests;

/// <summary>Base of tests that put widgets on a screen and touch them.</summary>
public abstract class OnScreen : Fresh
{
    protected Node Root { get; }

    protected OnScreen()
    {
        // Tests use fixed coordinates, so the size must be known before the canvas is made.
        Screen.Resize(1136, 640);
        Root = new Node("Screen");
        Root.Add(new Canvas());
    }

    public override void Dispose()
    {
        // The screen is shared, so a test that resized it must not affect the next.
        Screen.Resize(1136, 640);
        base.Dispose();
    }

    protected Node Add(string xml) => new Template("T", XElement.Parse(xml)).Create(Root);

    protected static void Click(float x, float y)
    {
        Press(x, y);
        Input.ReleasePointer();
        Loop.Run(2);
    }

    protected static void Press(float x, float y)
    {
        Input.MovePointer(new(x, y));
        Input.PressPointer();
        Loop.Run(2);
    }

    /// <summary>
    /// Does not press: a drag needs Press before it.
    /// </summary>
    protected static void DragTo(float x, float y)
    {
        Input.MovePointer(new(x, y));
        Loop.Run(1);
    }

    protected static Vector2 MiddleOf(Node node) => Canvas.ToScreen(node, (UiRect.Of(node).Low + UiRect.Of(node).High) / 2);
}
