/*
 * Turns SDL's gamepad events into presses, releases and axis positions of the one pad that Input
 * knows. Plugging in and pulling out change the map of open pads, which Furthest goes through
 * whenever an axis moves.
 */
using SDL;
using static SDL.SDL3;

namespace Overdrift.Desktop;

/// <summary>All gamepads that are plugged in play as one.</summary>
sealed unsafe class Gamepads : IDisposable
{
    readonly Dictionary<SDL_JoystickID, nint> open = [];

    public void Read(in SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_GAMEPAD_ADDED:
                open.TryAdd(e.gdevice.which, (nint)SDL_OpenGamepad(e.gdevice.which));
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_REMOVED:
                if (open.Remove(e.gdevice.which, out nint pad)) SDL_CloseGamepad((SDL_Gamepad*)pad);
                // Pulling out one of two pads leaves what Input holds alone.
                if (open.Count == 0) Input.ReleasePad();
                break;
            // SDL's numbers are cast as they are, so PadButton and PadAxis must keep SDL's order;
            // higher numbers are ignored.
            case SDL_EventType.SDL_EVENT_GAMEPAD_BUTTON_DOWN when e.gbutton.button <= (int)PadButton.Right: Input.Press((PadButton)e.gbutton.button); break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_BUTTON_UP when e.gbutton.button <= (int)PadButton.Right: Input.Release((PadButton)e.gbutton.button); break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_AXIS_MOTION when e.gaxis.axis <= (int)PadAxis.RightTrigger:
                // The event's own value goes unused: with one stick at 0.02 and another at −0.9,
                // Furthest gives −0.9.
                Input.Move((PadAxis)e.gaxis.axis, Furthest((SDL_GamepadAxis)e.gaxis.axis));
                break;
        }
        Input.HasPad = open.Count > 0;
    }

    /// <summary>Whoever pushes most steers: the stick of a second gamepad trembles on the table.</summary>
    float Furthest(SDL_GamepadAxis axis)
        => open.Values.Select(pad => Math.Max(SDL_GetGamepadAxis((SDL_Gamepad*)pad, axis) / (float)short.MaxValue, -1)).DefaultIfEmpty().MaxBy(MathF.Abs);

    public void Dispose()
    {
        foreach (nint pad in open.Values) SDL_CloseGamepad((SDL_Gamepad*)pad);
        open.Clear();
    }
}
