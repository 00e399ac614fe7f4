using System.Numerics;
using SDL;
using static SDL.SDL3;

namespace Overdrift.Desktop;

/// <summary>The window with its drawing context. What the player does in it becomes <see cref="Input"/>.</summary>
public sealed unsafe class Window : IDisposable
{
    readonly SDL_Window* window;
    readonly SDL_GLContextState* context;
    readonly Gamepads pads = new();
    float density = 1;
    bool entersText;

    public Window(int width, int height, string title = "Overdrift")
    {
        SDL_SetHint(SDL_HINT_IME_IMPLEMENTED_UI, "composition"u8);
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO | SDL_InitFlags.SDL_INIT_GAMEPAD))
            throw new Problem($"There is no screen to open a window on ({SDL_GetError()}).");
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_FLAGS, (int)SDL_GL_CONTEXT_FORWARD_COMPATIBLE_FLAG);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 0);
        window = SDL_CreateWindow(title, width, height,
            SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY);
        context = window == null ? null : SDL_GL_CreateContext(window);
        if (context == null) throw new Problem($"This machine cannot draw with OpenGL 3.3 ({SDL_GetError()}).");
        Gpu.Start(AddressOf);
        SDL_SetWindowMinimumSize(window, 640, 360);
        ShowIcon();
        Input.ReadClipboard = () => SDL_GetClipboardText() ?? "";
        Input.WriteClipboard = text => SDL_SetClipboardText(text);
        Browser.Show = address => SDL_OpenURL(address);
        SDL_StopTextInput(window);
        Screen.FullChanged += FollowFullScreen;
        Measure();
    }

    /// <summary>Says why there is no game, in a small window of the system's own, and waits until it was read.</summary>
    public static void Tell(string why) => SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, "Overdrift", why, null);

    void ShowIcon()
    {
        const int side = 128;
        using var file = typeof(Window).Assembly.GetManifestResourceStream("icon.png")!;
        byte[] bytes = new byte[file.Length];
        file.ReadExactly(bytes);
        var icon = Texture.Decode(bytes, side);
        fixed (byte* pixels = icon.Pixels)
        {
            var surface = SDL_CreateSurfaceFrom(icon.Width, icon.Height, SDL_PIXELFORMAT_RGBA32, (nint)pixels, icon.Width * 4);
            SDL_SetWindowIcon(window, surface);
            SDL_DestroySurface(surface);
        }
    }

    /// <summary>The player closed it, or the system asks the game to end.</summary>
    public bool Closed { get; private set; }

    /// <summary>The game is in the background while its window is minimised.</summary>
    public bool Minimised => (SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_MINIMIZED) != 0;

    /// <summary>Where a drawing function lies in this machine's driver.</summary>
    static nint AddressOf(string function) => SDL_GL_GetProcAddress(function);

    /// <summary>Shows what was drawn; at the screen's own pace when <see cref="FollowScreen"/> says so.</summary>
    public void Show() => SDL_GL_SwapWindow(window);

    /// <summary>False when the screen gives no pace to follow.</summary>
    public static bool FollowScreen(bool follow) => SDL_GL_SetSwapInterval(follow ? 1 : 0) && follow;

    /// <summary>What the screen that it lies on can show.</summary>
    public float PicturesPerSecond => SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(window)) is var mode && mode != null ? mode->refresh_rate : 0;

    public void Resize(int width, int height)
    {
        SDL_SetWindowSize(window, width, height);
        SDL_SyncWindow(window);
        Measure();
        Show();   // only with the next picture does the screen give the window room for larger ones
    }

    /// <summary>Where the system counts in pixels, a window on a fine screen needs more of them to be as large as on others.</summary>
    public void FitScreen() => Fit(SDL_GetDisplayContentScale(SDL_GetDisplayForWindow(window)));

    /// <summary>As many times as large, as far as its screen has room: one that is too large gets smaller.</summary>
    void Fit(float scale)
    {
        const float most = 0.9f;   // of the screen
        SDL_Rect room;
        int width, height, title = 0;
        if (!SDL_GetDisplayUsableBounds(SDL_GetDisplayForWindow(window), &room) || !SDL_GetWindowSize(window, &width, &height)) return;
        SDL_GetWindowBordersSize(window, &title, null, null, null);
        float fits = Math.Min((float)room.w / width, (float)room.h / (height + title));
        scale = Math.Min(scale, most * fits);
        if (fits >= 1 && scale <= 1) return;
        Resize((int)(width * scale), (int)(height * scale));
        SDL_SetWindowPosition(window, room.x + (room.w - (int)(width * scale)) / 2, room.y + (room.h - (int)(height * scale)) / 2);
    }

    /// <summary>Somebody plugged in a loudspeaker or headphones.</summary>
    public event Action? SoundDeviceAdded;

    bool IsFull => (SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) != 0;

    void FollowFullScreen()
    {
        if (Screen.IsFull == IsFull) return;
        SDL_SetWindowFullscreen(window, Screen.IsFull);
        SDL_SyncWindow(window);
        // The screen may have become smaller meanwhile.
        if (!Screen.IsFull) Fit(1);
        Measure();
    }

    void Measure()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(window, &width, &height);
        density = Math.Max(SDL_GetWindowPixelDensity(window), 0.1f);
        Screen.Resize(width, height);
    }

    /// <summary>Hands on all that happened since the last call.</summary>
    public void ReadEvents()
    {
        OfferTextEntry();
        SDL_Event e;
        while (SDL_PollEvent(&e)) Read(e);
    }

    /// <summary>Sleeps until something happens, for a window that nobody sees.</summary>
    public void WaitForEvent()
    {
        const int milliseconds = 250;
        SDL_Event e;
        if (SDL_WaitEventTimeout(&e, milliseconds)) Read(e);
    }

    void Read(in SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT: Closed = true; break;
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED:
            case SDL_EventType.SDL_EVENT_WINDOW_DISPLAY_SCALE_CHANGED: Measure(); break;
            case SDL_EventType.SDL_EVENT_DISPLAY_USABLE_BOUNDS_CHANGED when !IsFull && !Minimised: Fit(1); break;
            case SDL_EventType.SDL_EVENT_WINDOW_ENTER_FULLSCREEN:
            case SDL_EventType.SDL_EVENT_WINDOW_LEAVE_FULLSCREEN: Screen.IsFull = IsFull; break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST: Input.ReleaseAll(); break;

            case SDL_EventType.SDL_EVENT_KEY_DOWN: ReadKey(e.key); break;
            case SDL_EventType.SDL_EVENT_KEY_UP: Input.Release((Key)e.key.scancode); break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT: Input.Enter(e.text.GetText() ?? ""); break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING: Input.Compose(e.edit.GetText() ?? ""); break;

            // Fingers come as fingers and, through the system, as the pointer too.
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION: Input.MovePointer(new Vector2(e.motion.x, e.motion.y) * density); break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when e.button.button == 1:
                Input.MovePointer(new Vector2(e.button.x, e.button.y) * density);
                Input.PressPointer();
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when e.button.button == 1:
                Input.MovePointer(new Vector2(e.button.x, e.button.y) * density);
                Input.ReleasePointer();
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL: Input.Scroll(new(e.wheel.x, e.wheel.y)); break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN:
            case SDL_EventType.SDL_EVENT_FINGER_MOTION:
                Input.PutFinger((long)e.tfinger.fingerID, new(e.tfinger.x * Screen.Width, e.tfinger.y * Screen.Height));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_UP:
            case SDL_EventType.SDL_EVENT_FINGER_CANCELED: Input.LiftFinger((long)e.tfinger.fingerID); break;
            case SDL_EventType.SDL_EVENT_AUDIO_DEVICE_ADDED when !e.adevice.recording: SoundDeviceAdded?.Invoke(); break;
            default: pads.Read(e); break;
        }
    }

    void ReadKey(in SDL_KeyboardEvent e)
    {
        var key = (Key)e.scancode;
        bool alt = (e.mod & SDL_Keymod.SDL_KMOD_ALT) != 0;
        if (e.repeat) Input.Repeat(key);
        else if (key == Key.F11 || key == Key.Enter && alt) Screen.IsFull = !Screen.IsFull;
        else Input.Press(key);
    }

    /// <summary>The input method opens only while something takes text, and beside it.</summary>
    void OfferTextEntry()
    {
        if (Input.TextArea is { } area)
        {
            var place = new SDL_Rect { x = (int)(area.X / density), y = (int)(area.Y / density), w = (int)(area.Z / density), h = (int)(area.W / density) };
            SDL_SetTextInputArea(window, &place, 0);
        }
        if (entersText == Input.TextArea.HasValue) return;
        entersText = !entersText;
        if (entersText) SDL_StartTextInput(window);
        else SDL_StopTextInput(window);
    }

    public void Dispose()
    {
        Screen.FullChanged -= FollowFullScreen;
        pads.Dispose();
        SDL_GL_DestroyContext(context);
        SDL_DestroyWindow(window);
        SDL_Quit();
    }
}
