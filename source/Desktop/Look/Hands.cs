/*
 * Turns a script's key, pointer, wheel and text input into SDL events pushed onto the queue.
 * Nothing happens until the window next reads its events, so callers run frames between steps that
 * must be seen apart.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Overdrift.Desktop;

/// <summary>Plays for a script: what it does arrives as the same events as a person's.</summary>
sealed unsafe class Hands : IDisposable
{
    /// <summary>
    /// A text event carries only a pointer, so the copies must outlive the reading of the queue;
    /// Dispose frees them.
    /// </summary>
    readonly List<nint> texts = [];
    /// <summary>
    /// Button events take their place from here, so MoveTo comes before a press; until then it is
    /// 0, 0.
    /// </summary>
    Vector2 pointer;

    /// <summary>What they hold stays held when another window takes the focus.</summary>
    public Hands() => SDL_SetEventEnabled((uint)SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST, false);

    public void Press(Key key) => Send(key, true);
    public void Release(Key key) => Send(key, false);

    /// <summary>
    /// The cast works only while Key's numbers are SDL scancodes.
    /// </summary>
    static void Send(Key key, bool down)
    {
        SDL_Event e = default;
        e.key = new()
        {
            type = down ? SDL_EventType.SDL_EVENT_KEY_DOWN : SDL_EventType.SDL_EVENT_KEY_UP,
            scancode = (SDL_Scancode)key, down = down,
        };
        SDL_PushEvent(&e);
    }

    /// <summary>In pixels of the picture.</summary>
    public void MoveTo(Vector2 position)
    {
        pointer = position;
        SDL_Event e = default;
        e.motion = new() { type = SDL_EventType.SDL_EVENT_MOUSE_MOTION, x = position.X, y = position.Y };
        // SDL copies the event into its queue, so a local one will do.
        SDL_PushEvent(&e);
    }

    public void PressPointer() => SendButton(true);
    public void ReleasePointer() => SendButton(false);

    void SendButton(bool down)
    {
        SDL_Event e = default;
        e.button = new()
        {
            type = down ? SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN : SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP,
            button = 1, down = down, clicks = 1, x = pointer.X, y = pointer.Y,
        };
        SDL_PushEvent(&e);
    }

    public static void Scroll(Vector2 notches)
    {
        SDL_Event e = default;
        e.wheel = new() { type = SDL_EventType.SDL_EVENT_MOUSE_WHEEL, x = notches.X, y = notches.Y };
        SDL_PushEvent(&e);
    }

    /// <summary>As an input method enters it.</summary>
    public void Type(string text)
    {
        // Unmanaged memory, because the garbage collector could move or free a managed array
        // before the event is read.
        nint copy = Marshal.StringToCoTaskMemUTF8(text);
        texts.Add(copy);
        SDL_Event e = default;
        e.text = new() { type = SDL_EventType.SDL_EVENT_TEXT_INPUT, text = (byte*)copy };
        SDL_PushEvent(&e);
    }

    /// <summary>
    /// Call it only when no text event is still waiting to be read.
    /// </summary>
    public void Dispose()
    {
        foreach (nint text in texts) Marshal.FreeCoTaskMem(text);
        texts.Clear();
    }
}
