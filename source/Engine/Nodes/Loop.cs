namespace Overdrift.Engine;

/// <summary>
/// Drives everything, one frame at a time: steps that are due, frame pass, routines, late pass;
/// then, once the picture is drawn, <see cref="EndFrame"/>.
/// </summary>
public static class Loop
{
    const int FrameBit = 1, StepBit = 2, LateBit = 4;

    static readonly Dictionary<Type, int> passesOf = [];
    static readonly List<Component> frames = [], steps = [], lates = [];
    static readonly List<Action> atFrameEnd = [];
    static double stepDebt;

    /// <summary>Before anything else of a frame; input is read here.</summary>
    public static event Action? FrameStarting;

    /// <summary>After all components of one physics step; the collision world finds contacts here.</summary>
    public static event Action? StepDone;

    /// <summary>Where the shown moment lies between the last two steps (0 to 1), or one step before them (−1 to 0); the renderer blends poses by it.</summary>
    public static float StepShare => (float)((stepDebt - (Clock.FrameTime - Ahead) * Clock.Scale) / Clock.StepTime);

    /// <summary>Seconds from this frame to the picture that is drawn of it. A fast screen shows several pictures on the way to the next frame.</summary>
    public static float Ahead { get; set; } = Clock.FrameTime;

    /// <summary>One game frame up to the point where it may be drawn.</summary>
    public static void Frame()
    {
        Clock.FrameCount++;
        Raise(FrameStarting);
        // Frames and steps fall together alike in each new scene: a race is the same whenever it is started.
        if (Scenes.SwitchIfAsked()) stepDebt = 0;

        float frame = Clock.FrameTime * Clock.Scale;
        stepDebt += frame;
        while (stepDebt >= Clock.StepTime - 1e-9 && Clock.Scale > 0)
        {
            stepDebt -= Clock.StepTime;
            Step();
        }
        Clock.Delta = frame;
        Clock.Now += frame;
        Run(frames, FrameBit);
        Routine.RunFrame();
        Run(lates, LateBit);
    }

    static void Step()
    {
        Clock.StepCount++;
        Clock.Delta = Clock.StepTime;
        StepBlend.BeforeStep();
        Run(steps, StepBit);
        Routine.RunStep();
        Raise(StepDone);
    }

    /// <summary>After drawing, or at once when nothing is drawn.</summary>
    public static void EndFrame()
    {
        Routine.RunEndOfFrame();
        for (int i = 0; i < atFrameEnd.Count; i++) Guard("end of frame", atFrameEnd[i]);
        atFrameEnd.Clear();
    }

    /// <summary>Frames without a window.</summary>
    public static void Run(int count)
    {
        for (int i = 0; i < count; i++) { Frame(); EndFrame(); }
    }

    /// <summary>Frames of so much game time.</summary>
    public static void RunSeconds(float seconds) => Run((int)MathF.Round(seconds / Clock.FrameTime));

    public static void AtFrameEnd(Action action) => atFrameEnd.Add(action);

    /// <summary>The game wants to end; the window closes after this frame.</summary>
    public static bool QuitAsked { get; private set; }
    public static void AskToQuit() => QuitAsked = true;

    public static void Pause(bool paused) => Tell(c => c.OnPause(paused));
    public static void Quit() => Tell(c => c.OnQuit());

    static void Tell(Action<Component> what)
    {
        foreach (var component in Scenes.Everything().SelectMany(n => n.Components).ToArray())
            if (component.Running) Guard(component, () => what(component));
    }

    static void Run(List<Component> list, int pass)
    {
        int count = list.Count, kept = 0;
        for (int i = 0; i < count; i++)
        {
            var component = list[i];
            if (!component.Node.Alive || component.Removed) continue;
            if (component.Running)
            {
                try
                {
                    if (!component.Started) { component.Started = true; component.OnStart(); }
                    if (pass == FrameBit) component.OnFrame();
                    else if (pass == StepBit) component.OnStep();
                    else component.OnLateFrame();
                }
                catch (Exception e) { Log.Exception(component.Node.Path, e); }
            }
            if (kept != i) list[kept] = component;
            kept++;
        }
        if (kept != count) list.RemoveRange(kept, count - kept);
    }

    internal static void Register(Component component)
    {
        int passes = PassesOf(component.GetType());
        if ((passes & FrameBit) != 0) frames.Add(component);
        if ((passes & StepBit) != 0) steps.Add(component);
        if ((passes & LateBit) != 0) lates.Add(component);
    }

    static int PassesOf(Type type)
    {
        if (passesOf.TryGetValue(type, out int passes)) return passes;
        bool Has(string name) => type.GetMethod(name, System.Reflection.BindingFlags.Instance
            | System.Reflection.BindingFlags.NonPublic | System.Reflection.BindingFlags.Public)!.DeclaringType != typeof(Component);
        bool starts = Has(nameof(Component.OnStart));
        passes = (starts || Has(nameof(Component.OnFrame)) ? FrameBit : 0)
            | (Has(nameof(Component.OnStep)) ? StepBit : 0)
            | (Has(nameof(Component.OnLateFrame)) ? LateBit : 0);
        return passesOf[type] = passes;
    }

    /// <summary>Runs one callback; what it throws is logged and goes no further.</summary>
    public static void Guard(Component component, Action callback)
    {
        try { callback(); }
        catch (Exception e) { Log.Exception(component.Node.Path, e); }
    }

    public static void Guard(string where, Action callback)
    {
        try { callback(); }
        catch (Exception e) { Log.Exception(where, e); }
    }

    static void Raise(Action? listeners)
    {
        if (listeners == null) return;
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try { listener(); }
            catch (Exception e) { Log.Exception("frame", e); }
        }
    }

    /// <summary>Everything back to the state of a fresh start; for tests and the gallery.</summary>
    public static void Reset()
    {
        Scenes.Reset();
        Routine.Reset();
        frames.Clear(); steps.Clear(); lates.Clear(); atFrameEnd.Clear();
        (stepDebt, QuitAsked, Ahead) = (0, false, Clock.FrameTime);
        Clock.Reset();
        Input.Reset();
        Mixer.Reset();
        WebRequest.Reset();
    }
}
