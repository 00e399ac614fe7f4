using SDL;
using static SDL.SDL3;

namespace Overdrift.Desktop;

/// <summary>A gamepad that exists only in the system's driver for virtual ones: what it does comes the same way as a real one's.</summary>
sealed unsafe class SofaPad
{
    const int Axes = 6, Buttons = 15;

    SDL_JoystickID id;
    SDL_Joystick* stick;

    public bool IsIn => stick != null;

    public void PlugIn()
    {
        if (IsIn) return;
        // Another window may have the focus.
        SDL_SetHint(SDL_HINT_JOYSTICK_ALLOW_BACKGROUND_EVENTS, "1"u8);
        SDL_VirtualJoystickDesc desc = default;
        desc.version = (uint)sizeof(SDL_VirtualJoystickDesc);
        desc.type = (ushort)SDL_JoystickType.SDL_JOYSTICK_TYPE_GAMEPAD;
        desc.naxes = Axes;
        desc.nbuttons = Buttons;
        fixed (byte* name = "Sofa Pad"u8)
        {
            desc.name = name;
            id = SDL_AttachVirtualJoystick(&desc);
        }
        if (id == 0) throw new Problem($"No virtual pad: {SDL_GetError()}");
        stick = SDL_OpenJoystick(id);
        if (stick == null) throw new Problem($"The virtual pad can't be opened: {SDL_GetError()}");
        Pull(PadAxis.LeftTrigger, 0);
        Pull(PadAxis.RightTrigger, 0);
    }

    public void PullOut()
    {
        if (!IsIn) return;
        SDL_CloseJoystick(stick);
        stick = null;
        SDL_DetachVirtualJoystick(id);
    }

    public void Set(PadButton button, bool down)
    {
        if (!SDL_SetJoystickVirtualButton(stick, (int)button, down)) throw new Problem(SDL_GetError() ?? "");
    }

    /// <summary>−1 to 1.</summary>
    public void Move(PadAxis axis, float value) => SDL_SetJoystickVirtualAxis(stick, (int)axis, (short)(Math.Clamp(value, -1, 1) * short.MaxValue));

    /// <summary>0 to 1: a trigger at rest stands at the end of its axis.</summary>
    public void Pull(PadAxis trigger, float value) => Move(trigger, value * 2 - 1);
}
