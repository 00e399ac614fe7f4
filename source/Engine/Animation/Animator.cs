using System.Numerics;
using System.Reflection;
using System.Xml.Linq;

namespace Overdrift.Engine;

/// <summary>Plays named states on the tree below its node. A state that does not exist is an error in the log, nothing more.</summary>
public sealed class Animator : Component, IReadsXml
{
    readonly record struct Binding(ClipMove Move, Action<Vector4> Set);
    readonly Dictionary<Clip, Binding[]> bindings = [];
    readonly Dictionary<Node, Rest> rest = [];
    Clip? clip;
    float time;
    int nextEvent;

    /// <summary>Replace it to give the same tree other movements.</summary>
    public ClipSet Clips { get; set { field = value; clip = null; bindings.Clear(); } } = ClipSet.Empty;

    /// <summary>Plays by itself at the start; without one the clips' own first state does.</summary>
    public string First { get; set; } = "";

    /// <summary>Moves on while game time stands still.</summary>
    public bool Unscaled { get; set; }
    public float Speed { get; set; } = 1;

    /// <summary>A clip's event came; its name is given.</summary>
    public event Action<string>? Reached;

    /// <summary>Name of the state that plays or has ended last; empty before the first.</summary>
    public string State => clip?.Name ?? "";

    public bool IsIn(string state) => State == state;

    /// <summary>1 at the end of the clip; goes on counting while it loops or rests there.</summary>
    public float Progress => clip == null ? 0 : clip.Length <= 0 ? 1 : time / clip.Length;

    public bool Done => clip is { Loop: false } && time >= clip.Length;

    void IReadsXml.Read(XElement element) => Clips = ClipSet.Read(element);

    public override void OnStart()
    {
        string first = First.Length > 0 ? First : Clips.First;
        if (clip == null && first.Length > 0) Play(first);
    }

    /// <summary>Shows the state from <paramref name="progress"/> (0 to 1) on, at once.</summary>
    public void Play(string state, float progress = 0)
    {
        if (Clips.Find(state) is not { } wanted)
        {
            Log.Error($"{Node.Path} has no state \"{state}\"");
            return;
        }
        (clip, time, nextEvent) = (wanted, progress * wanted.Length, 0);
        while (nextEvent < clip.Events.Length && clip.Events[nextEvent].At < time) nextEvent++;
        Apply();
    }

    public override void OnFrame()
    {
        if (clip == null) return;
        // What has come to its end lets go: others may move and colour the same things from then on.
        bool rests = Done;
        time += (Unscaled ? Clock.UnscaledDelta : Clock.Delta) * Speed;
        if (!rests) Apply();
        RaiseEvents();
        if (clip is { Loop: false, Next: { } next } && time >= clip.Length) Play(next);
    }

    /// <summary>Makes what came up in the midst of a frame start before it is drawn, or it would be seen at rest for a moment.</summary>
    public override void OnLateFrame() { }

    void Apply()
    {
        if (!bindings.TryGetValue(clip!, out var bound)) bindings[clip!] = bound = Bind(clip!);
        float at = clip!.Loop && clip.Length > 0 ? time % clip.Length : time;
        foreach (var binding in bound) binding.Set(binding.Move.At(at));
    }

    void RaiseEvents()
    {
        var playing = clip!;
        float round = playing.Loop && playing.Length > 0 ? playing.Length : float.MaxValue;
        while (playing.Events.Length > 0)
        {
            int turn = nextEvent / playing.Events.Length, index = nextEvent % playing.Events.Length;
            if (turn > 0 && !playing.Loop) return;
            if (time < (turn == 0 ? 0 : turn * round) + playing.Events[index].At) return;
            nextEvent++;
            Reached?.Invoke(playing.Events[index].Name);
            if (clip != playing) return;
        }
    }

    /// <summary>Looks up all that any state moves, so that a wrong name is found before it plays.</summary>
    internal void Check()
    {
        foreach (var state in Clips.All)
            if (!bindings.ContainsKey(state)) bindings[state] = Bind(state);
    }

    Binding[] Bind(Clip of)
    {
        var bound = new List<Binding>();
        foreach (var move in of.Moves)
            if ((move.Node.Length == 0 ? Node : Node.Need(move.Node)) is { } target && Setter(target, move.Property) is { } set) bound.Add(new(move, set));
        return [.. bound];
    }

    Action<Vector4>? Setter(Node node, string property)
    {
        if (!rest.TryGetValue(node, out var home)) rest[node] = home = new(node);
        switch (property)
        {
            case "offset": return v => home.MoveOff(new(v.X, v.Y, v.Z));
            case "turn": return v => node.LocalRotation = home.Rotation * Maths.FromAngles(v.X, v.Y, v.Z);
            case "size": return v => node.LocalScale = home.Scale * new Vector3(v.X, v.Y, v.Z);
            case "active": return v => node.Active = v.X >= 0.5f;
        }
        int dot = property.IndexOf('.');
        var component = dot < 0 ? null : node.Components.FirstOrDefault(c => c.GetType().Name == property[..dot]);
        var setter = component?.GetType().GetProperty(property[(dot + 1)..], BindingFlags.Instance | BindingFlags.Public | BindingFlags.IgnoreCase)?.SetMethod;
        if (setter == null)
        {
            Log.Error($"{node.Path} has no \"{property}\" to animate");
            return null;
        }
        var type = setter.GetParameters()[0].ParameterType;
        if (type == typeof(float)) { var set = setter.CreateDelegate<Action<float>>(component); return v => set(v.X); }
        if (type == typeof(Vector4)) return setter.CreateDelegate<Action<Vector4>>(component);
        if (type == typeof(bool)) { var set = setter.CreateDelegate<Action<bool>>(component); return v => set(v.X >= 0.5f); }
        Log.Error($"{node.Path}: a clip cannot drive \"{property}\", a {type.Name}");
        return null;
    }

    /// <summary>Where a node that clips move would stand without them.</summary>
    sealed class Rest(Node node)
    {
        Vector3 position = node.LocalPosition, shown = node.LocalPosition;
        public readonly Quaternion Rotation = node.LocalRotation;
        public readonly Vector3 Scale = node.LocalScale;

        /// <summary>Whatever else moved the node since, such as a window of another shape, has moved its place of rest.</summary>
        public void MoveOff(Vector3 by)
        {
            if (node.LocalPosition != shown) position += node.LocalPosition - shown;
            node.LocalPosition = shown = position + by;
        }
    }
}
