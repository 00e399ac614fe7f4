using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Overdrift.Desktop;

/// <summary>A gamepad that exists only in the system's driver for virtual ones: what it does comes the same way as a real one's.</summary>
sealed unsafe class SofaPad : IDisposable
{
    SDL_JoystickID id;
    SDL_Joystick* stick;

    public bool IsIn => stick != null;

    public void PlugIn()
    {
        if (IsIn) return;
        byte* name = (byte*)Marshal.StringToCoTaskMemUTF8("Sofa Pad");
        SDL_VirtualJoystickDesc desc = default;
        desc.version = (uint)sizeof(SDL_VirtualJoystickDesc);
        desc.type = (ushort)SDL_JoystickType.SDL_JOYSTICK_TYPE_GAMEPAD;
        desc.naxes = 6;
        desc.nbuttons = 15;
        desc.name = name;
        id = SDL_AttachVirtualJoystick(&desc);
        if (id == 0) throw new Problem($"No virtual pad: {SDL_GetError()}");
        stick = SDL_OpenJoystick(id);
        if (stick == null) throw new Problem($"The virtual pad can't be opened: {SDL_GetError()}");
        Move(PadAxis.LeftTrigger, -1);
        Move(PadAxis.RightTrigger, -1);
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

    /// <summary>Raw: triggers too run from −1 to 1.</summary>
    public void Move(PadAxis axis, float value) => SDL_SetJoystickVirtualAxis(stick, (int)axis, (short)Math.Clamp(value * 32767, -32768, 32767));

    public void Dispose() => PullOut();
}
