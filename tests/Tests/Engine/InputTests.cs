/*
 * Feeds keys, pointer, text and gamepad into Input and reads what the game sees of them. Events
 * gather between frames and Loop.Run(1) hands them over, so the tests turn on the order of the
 * calls before it and the number of frames after it.
 */
using System.Numerics;

namespace Overdrift.Tests;

public class InputTests : Fresh
{
    [Fact]
    public void A_tap_within_one_frame_is_seen_down_and_then_up()
    {
        Input.Press(Key.Space);
        Input.Release(Key.Space);
        // The pointer needs a frame more than the key: it moves in the first, is pressed in the
        // second and released in the third, so the press is seen at its new place.
        Input.MovePointer(new(5, 6));
        Input.PressPointer();
        Input.ReleasePointer();
        Loop.Run(1);
        Assert.True(Input.IsDown(Key.Space) && Input.WasPressed(Key.Space) && !Input.WasReleased(Key.Space));
        Loop.Run(1);
        Assert.True(!Input.IsDown(Key.Space) && Input.WasReleased(Key.Space));
        Assert.True(Input.PointerDown && Input.PointerPressed && Input.Pointer == new Vector2(5, 6));
        Loop.Run(1);
        Assert.True(Input.PointerReleased && !Input.PointerDown);
        Loop.Run(1);
        Assert.False(Input.PointerReleased);
    }

    [Fact]
    public void Text_lasts_one_frame_and_a_lost_window_releases_everything()
    {
        Input.Compose("ni");
        Input.Press(Key.W);
        Loop.Run(1);
        Assert.Equal("ni", Input.Composition);
        Input.Enter("你");
        Input.Enter("好");
        // Text entered before the release is kept: both pieces arrive joined, while the
        // composition is emptied.
        Input.ReleaseAll();
        Loop.Run(1);
        Assert.Equal(("你好", ""), (Input.Text, Input.Composition));
        Assert.True(Input.WasReleased(Key.W) && !Input.IsDown(Key.W));
        Loop.Run(1);
        Assert.Equal("", Input.Text);
    }

    /// <summary>Wireless ones fall asleep while somebody steers by keys.</summary>
    [Fact]
    public void A_gamepad_that_leaves_lets_go_of_its_own_buttons_only()
    {
        Input.Press(Key.Left);
        Input.Press(PadButton.West);
        Input.Move(PadAxis.LeftX, 1);
        // Unlike a tap, which is still seen down for a frame, the pad's press is dropped before
        // any frame has shown it.
        Input.ReleasePad();
        Loop.Run(1);
        Assert.Equal((true, false, 0), (Input.IsDown(Key.Left), Input.IsDown(PadButton.West), Input.Axis(PadAxis.LeftX)));
    }
}
