using System.Numerics;

namespace Overdrift.Engine;

/// <summary>
/// A named place in the scene tree: it has a pose, ordered children and components.
/// Left-handed: x right, y up, z forward; metres and degrees.
/// </summary>
public sealed partial class Node
{
    static int lastId;

    readonly List<Node> children = [];
    readonly List<Component> components = [];
    bool active = true;
    /// <summary>This node and all above are active. Every pass asks for it, so it is kept.</summary>
    bool shown;

    /// <summary>A new node at the end of its parent's children; without a parent at the top of the current scene.</summary>
    public Node(string name, Node? parent = null)
    {
        Name = name;
        Layer = parent?.Layer ?? 0;
        Attach(parent ?? Scenes.Root);
    }

    Node(string name) => Name = name;
    internal static Node CreateRoot(string name) => new(name) { shown = true };

    public string Name { get; set; }
    public int Id { get; } = ++lastId;
    /// <summary>0–31; cameras and collision queries choose by it.</summary>
    public int Layer { get; set; }
    public string Tag { get; set; } = "";

    /// <summary>Null at the top of a scene.</summary>
    public Node? Parent => parent is { parent: not null } ? parent : null;
    Node? parent;

    public IReadOnlyList<Node> Children => children;
    public IReadOnlyList<Component> Components => components;

    /// <summary>False once destroyed; a destroyed node stays gone. For references that may be null use IsAlive().</summary>
    public bool Alive { get; private set; } = true;

    // ---- Active -------------------------------------------------------------------------------------------------

    /// <summary>This node's own switch; an inactive node hides and silences all below it.</summary>
    public bool Active
    {
        get => active;
        set
        {
            if (active == value || !Alive) return;
            active = value;
            if (parent is { shown: false }) return;
            Spread(value);
            NotifyShown(value);
        }
    }

    public bool ActiveInTree => shown;

    void Spread(bool value)
    {
        shown = value;
        for (int i = 0; i < children.Count; i++)
            if (children[i].active) children[i].Spread(value);
    }

    void NotifyShown(bool shown)
    {
        for (int i = 0; i < components.Count; i++)
            if (components[i].Enabled) components[i].Tell(shown);
        for (int i = 0; i < children.Count; i++)
            if (children[i].active) children[i].NotifyShown(shown);
    }

    // ---- Tree ---------------------------------------------------------------------------------------------------

    /// <summary>Moves it below another node (null: the top of the scene), keeping its world pose or its local one.</summary>
    public void SetParent(Node? newParent, bool keepWorldPose = true)
    {
        newParent ??= Scenes.Root;
        if (newParent == parent) return;
        for (var node = newParent; node != null; node = node.parent)
            if (node == this) throw new InvalidOperationException($"{Path} cannot go below itself");
        var (oldPosition, oldRotation, oldScale) = (Position, Rotation, Scale);
        bool was = ActiveInTree;
        Attach(newParent);
        if (keepWorldPose)
        {
            localScale = Divide(oldScale, newParent.Scale);
            (Position, Rotation) = (oldPosition, oldRotation);
        }
        Moved?.Invoke(this, keepWorldPose);
        if (was != ActiveInTree) NotifyShown(!was);
    }

    /// <summary>A node came below another one; true when it kept its world pose.</summary>
    internal static event Action<Node, bool>? Moved;

    void Attach(Node newParent)
    {
        if (!newParent.Alive) throw new EngineException($"{newParent.Name} is gone: nothing can go below it");
        parent?.children.Remove(this);
        parent = newParent;
        newParent.children.Add(this);
        if (shown != (active && newParent.shown)) Spread(!shown);
        MarkMoved();
    }

    /// <summary>Place among its siblings; the last one draws on top.</summary>
    public int SiblingIndex
    {
        get => parent?.children.IndexOf(this) ?? 0;
        set
        {
            if (parent == null) return;
            parent.children.Remove(this);
            parent.children.Insert(Math.Clamp(value, 0, parent.children.Count), this);
        }
    }

    public void MoveToFront() => SiblingIndex = int.MaxValue;

    /// <summary>Names from the top down to this node, "A/B/C".</summary>
    public string Path => parent?.parent == null ? Name : $"{parent.Path}/{Name}";

    /// <summary>The node at exactly this path below, inactive ones too; null when there is none.</summary>
    public Node? Find(string path)
    {
        var node = this;
        foreach (var range in path.AsSpan().Split('/'))
        {
            var name = path.AsSpan(range);
            Node? next = null;
            foreach (var child in node.children)
                if (name.SequenceEqual(child.Name)) { next = child; break; }
            if (next == null) return null;
            node = next;
        }
        return node;
    }

    /// <summary>Like <see cref="Find"/>, for what content must hold: a missing node is an error that names the path.</summary>
    public Node? Need(string path)
    {
        var node = Find(path);
        if (node == null) Log.Error($"{Path} has no node \"{path}\"");
        return node;
    }

    /// <summary>The first node of this name anywhere below, parents before children.</summary>
    public Node? FindDeep(string name)
    {
        foreach (var child in children)
        {
            if (child.Name == name) return child;
            if (child.FindDeep(name) is { } found) return found;
        }
        return null;
    }

    /// <summary>This node and all below it, parents before children, inactive ones too.</summary>
    public IEnumerable<Node> Walk()
    {
        yield return this;
        for (int i = 0; i < children.Count; i++)
            foreach (var node in children[i].Walk()) yield return node;
    }

    public void SetLayer(int layer, bool withChildren = true)
    {
        Layer = layer;
        if (!withChildren) return;
        foreach (var child in children) child.SetLayer(layer);
    }

    /// <summary>Survives scene changes from now on, with all below it.</summary>
    public void Keep() => SetParent(Scenes.Kept);

    /// <summary>Gone at once, with all below it.</summary>
    public void Destroy()
    {
        if (!Alive) return;
        parent?.children.Remove(this);
        Die();
    }

    /// <summary>Gone at the end of this frame.</summary>
    public void DestroyLater() => Loop.AtFrameEnd(Destroy);

    void Die()
    {
        for (int i = children.Count - 1; i >= 0; i--) children[i].Die();
        foreach (var component in components.ToArray()) End(component);
        children.Clear();
        components.Clear();
        Alive = false;
    }

    static void End(Component component)
    {
        if (component.Enabled && component.Node.ActiveInTree) component.Tell(shown: false);
        component.StopRoutines();
        Loop.Guard(component, component.OnDestroyed);
    }

    // ---- Components ---------------------------------------------------------------------------------------------

    public T Add<T>() where T : Component, new() => Add(new T());

    /// <summary>Adds a component whose values are set already.</summary>
    public T Add<T>(T component) where T : Component
    {
        if (!Alive) throw new EngineException($"{Name} is gone: it takes no {typeof(T).Name}");
        component.Node = this;
        components.Add(component);
        Loop.Register(component);
        Loop.Guard(component, component.OnCreated);
        if (component.Enabled && ActiveInTree) component.Tell(shown: true);
        return component;
    }

    public void Remove(Component component)
    {
        if (!components.Contains(component)) return;
        component.Enabled = false; // so that it hides before its end, and only once
        End(component);
        components.Remove(component);
        component.Removed = true;
    }

    /// <summary>The first component that is a T; T may be an interface.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in components)
            if (component is T wanted) return wanted;
        return null;
    }

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>The first T here or below, parents before children.</summary>
    public T? GetBelow<T>(bool inactiveToo = true) where T : class
    {
        if (!inactiveToo && !active) return null;
        if (Get<T>() is { } own) return own;
        foreach (var child in children)
            if (child.GetBelow<T>(inactiveToo) is { } found) return found;
        return null;
    }

    /// <summary>Every T here and below, parents before children.</summary>
    public void GetAll<T>(List<T> into, bool inactiveToo = true) where T : class
    {
        if (!inactiveToo && !active) return;
        foreach (var component in components)
            if (component is T wanted) into.Add(wanted);
        foreach (var child in children) child.GetAll(into, inactiveToo);
    }

    public List<T> GetAll<T>(bool inactiveToo = true) where T : class
    {
        var all = new List<T>();
        GetAll(all, inactiveToo);
        return all;
    }

    /// <summary>The nearest T here or above.</summary>
    public T? GetAbove<T>() where T : class
    {
        for (var node = this; node != null; node = node.parent)
            if (node.Get<T>() is { } found) return found;
        return null;
    }

    public override string ToString() => Path;
}
