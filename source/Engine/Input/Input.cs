using System.Numerics;

namespace Overdrift.Engine;

/// <summary>A finger on the screen; its place is in pixels from the top left.</summary>
public readonly record struct Finger(long Id, Vector2 Position);

/// <summary>
/// What keys, pointer, fingers and gamepad do in this frame. The window, scripts and tests tell it what happened;
/// it takes effect at the start of the next frame, in order, and no tap is too short to be seen.
/// </summary>
public static class Input
{
    static readonly Queue<(object? Ends, Action Apply)> waiting = [];
    static readonly Switches<Key> keys = new();
    static readonly Switches<int> buttons = new();
    static readonly Switches<PadButton> pad = new();
    static readonly float[] axes = new float[Enum.GetValues<PadAxis>().Length];
    static readonly List<Finger> fingers = [];
    /// <summary>A stick counts as used once it is moved this far; a resting one is never quite still.</summary>
    const float Meant = 0.5f;
    static string clipboard = "";

    static Input() => Loop.FrameStarting += BeginFrame;

    // ---- What the game reads ------------------------------------------------------------------------------------

    public static bool IsDown(Key key) => keys.IsDown(key);
    /// <summary>It went down in this frame.</summary>
    public static bool WasPressed(Key key) => keys.Pressed.Contains(key);
    /// <summary>A key, the pointer or a gamepad's button, whichever; not the Alt of who asks for the whole screen or another window.</summary>
    public static bool WasAnythingPressed => keys.Pressed.Any(key => key < Key.LeftControl) || buttons.Pressed.Count + pad.Pressed.Count > 0;
    public static bool WasReleased(Key key) => keys.Released.Contains(key);
    /// <summary>Went down in this frame or repeats because it is held; for editing text.</summary>
    public static IReadOnlyList<Key> Typed => typed;
    static readonly List<Key> typed = [];

    /// <summary>In pixels from the top left; a finger moves it too.</summary>
    public static Vector2 Pointer { get; private set; }
    /// <summary>The main button, or a finger.</summary>
    public static bool PointerDown => buttons.IsDown(0);
    public static bool PointerPressed => buttons.Pressed.Contains(0);
    public static bool PointerReleased => buttons.Released.Contains(0);
    /// <summary>Notches in this frame, away from the player positive.</summary>
    public static Vector2 Wheel { get; private set; }
    public static IReadOnlyList<Finger> Fingers => fingers;

    /// <summary>Text entered in this frame, as keyboard or input method give it.</summary>
    public static string Text { get; private set; } = "";
    /// <summary>What the input method holds but has not entered yet.</summary>
    public static string Composition { get; private set; } = "";
    /// <summary>Where text is being entered, in pixels (x, y, width, height); null when nowhere. The input method opens beside it.</summary>
    public static Vector4? TextArea { get; set; }
    /// <summary>What copy and paste go through; the window puts the system's clipboard here.</summary>
    public static Func<string> ReadClipboard { get; set; } = () => clipboard;
    public static Action<string> WriteClipboard { get; set; } = text => clipboard = text;

    public static bool HasPad { get; set; }
    /// <summary>The last thing that was pressed belongs to a gamepad.</summary>
    public static bool UsesPad { get; private set; }
    /// <summary>The last thing that was pressed is the screen.</summary>
    public static bool UsesFingers { get; private set; }
    public static bool IsDown(PadButton button) => pad.IsDown(button);
    public static bool WasPressed(PadButton button) => pad.Pressed.Contains(button);
    public static float Axis(PadAxis axis) => axes[(int)axis];

    // ---- What happened ------------------------------------------------------------------------------------------

    public static void Press(Key key) => Tell(key, () =>
    {
        UsesPad = UsesFingers = false;
        if (keys.Press(key)) typed.Add(key);
    });
    public static void Repeat(Key key) => Tell(null, () => typed.Add(key));
    public static void Release(Key key) => Tell(key, () => keys.Release(key));

    public static void MovePointer(Vector2 position) => Tell(null, () => (UsesPad, Pointer) = (UsesPad && position == Pointer, position));
    public static void PressPointer() => Tell(buttons, () => UsesPad = !buttons.Press(0) && UsesPad);
    public static void ReleasePointer() => Tell(buttons, () => buttons.Release(0));
    public static void Scroll(Vector2 notches) => Tell(null, () => Wheel += notches);

    public static void PutFinger(long finger, Vector2 position) => Tell(null, () =>
    {
        fingers.RemoveAll(f => f.Id == finger);
        fingers.Add(new(finger, position));
        UsesFingers = true;
    });
    public static void LiftFinger(long finger) => Tell(null, () => fingers.RemoveAll(f => f.Id == finger));

    public static void Enter(string text) => Tell(null, () => (Text, Composition) = (Text + text, ""));
    public static void Compose(string text) => Tell(null, () => Composition = text);

    public static void Press(PadButton button) => Tell(button, () => UsesPad = pad.Press(button) || UsesPad);
    public static void Release(PadButton button) => Tell(button, () => pad.Release(button));
    public static void Move(PadAxis axis, float value) => Tell(null, () =>
    {
        axes[(int)axis] = value;
        UsesPad |= MathF.Abs(value) > Meant;
    });

    /// <summary>The window lost the keyboard: nothing is held any more.</summary>
    public static void ReleaseAll()
    {
        ReleasePad();
        Tell(null, () =>
        {
            keys.ReleaseAll();
            buttons.ReleaseAll();
            fingers.Clear();
        });
    }

    /// <summary>A gamepad has gone, often one that nobody held: whoever steers by keys steers on.</summary>
    public static void ReleasePad() => Tell(null, () =>
    {
        pad.ReleaseAll();
        Array.Clear(axes);
        UsesPad = false;
    });

    static void Tell(object? ends, Action apply) => waiting.Enqueue((ends, apply));

    static void BeginFrame()
    {
        keys.BeginFrame();
        buttons.BeginFrame();
        pad.BeginFrame();
        typed.Clear();
        (Wheel, Text) = (default, "");
        // A press and its release never fall into one frame: the rest waits for the next.
        while (waiting.TryPeek(out var next) && !Changed(next.Ends))
        {
            waiting.Dequeue();
            next.Apply();
        }
    }

    static bool Changed(object? control) => control switch
    {
        Key key => keys.Changed(key),
        PadButton button => pad.Changed(button),
        Switches<int> => buttons.Changed(0),
        _ => false,
    };

    public static void Reset()
    {
        waiting.Clear();
        ReleaseAll();
        BeginFrame();
        BeginFrame();
        (Pointer, Composition, TextArea) = (default, "", null);
        Touches.Reset();
        Focus.Reset();
    }

    /// <summary>Things that are down or up, and which of them changed in this frame.</summary>
    sealed class Switches<T> where T : notnull
    {
        readonly HashSet<T> down = [];
        public HashSet<T> Pressed { get; } = [];
        public HashSet<T> Released { get; } = [];

        public bool IsDown(T one) => down.Contains(one);
        public bool Changed(T one) => Pressed.Contains(one) || Released.Contains(one);
        public bool Press(T one) => down.Add(one) && Pressed.Add(one);
        public bool Release(T one) => down.Remove(one) && Released.Add(one);
        public void BeginFrame() { Pressed.Clear(); Released.Clear(); }

        public void ReleaseAll()
        {
            Released.UnionWith(down);
            down.Clear();
        }
    }
}
