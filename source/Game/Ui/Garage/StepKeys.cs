namespace Overdrift.Game;

/// <summary>Page keys and a gamepad's shoulder buttons go one car on in the row, and turn what is tuned.</summary>
static class StepKeys
{
    /// <summary>−1 back, 1 on, 0 for neither.</summary>
    public static int Pressed => way(Input.WasPressed(Key.PageDown) || Input.WasPressed(PadButton.RightShoulder), Input.WasPressed(Key.PageUp) || Input.WasPressed(PadButton.LeftShoulder));
    public static int Held => way(Input.IsDown(Key.PageDown) || Input.IsDown(PadButton.RightShoulder), Input.IsDown(Key.PageUp) || Input.IsDown(PadButton.LeftShoulder));

    static int way(bool on, bool back) => (on ? 1 : 0) - (back ? 1 : 0);
}
