/*
 * Looks into the running game: which controls a pointer can press, what values an object holds,
 * and how large its collections and listener lists have grown. Reachable walks the node trees of
 * the active canvases and gives names by which a control can be found again later. Read flattens
 * an object into sorted lines of path and value, so that two states can be compared line by line.
 * Sizes counts scene objects and what static fields hold, through Count. The member cache is the
 * only state kept between calls.
 */
using System.Collections;
using System.Globalization;
using System.Reflection;

namespace Overdrift.Tools;

/// <summary>What the player sees, owns, and what the game holds on to.</summary>
static class Eyes
{
    /// <summary>All that a pointer could press now, by path; the same path twice has a number.</summary>
    public static List<(string Name, Control Control)> Reachable()
    {
        var found = new List<(string, Control)>();
        var seen = new Dictionary<string, int>();
        foreach (var canvas in Canvas.All.ToArray())
            if (canvas.Node.ActiveInTree) Collect(canvas.Node, found, seen);
        return found;
    }

    /// <summary>
    /// Goes parent first, then children. The number counts the enabled controls of one path whether
    /// they are reachable or not, so while the first of two twins is covered the other is still #2.
    /// A control met again, as when its canvas lies below another, keeps its first name.
    /// </summary>
    static void Collect(Node node, List<(string, Control)> found, Dictionary<string, int> seen)
    {
        if (!node.Active) return;
        if (node.Get<Control>() is { Enabled: true } and not ScrollView and not Scrollbar and var control)
        {
            string path = node.Path;
            int number = seen[path] = seen.GetValueOrDefault(path) + 1;
            if (control.Reachable && !found.Exists(other => other.Item2 == control)) found.Add(($"{path}#{number}", control));
        }
        foreach (var child in node.Children.ToArray()) Collect(child, found, seen);
    }

    /// <summary>Everything below an object, one value a line.</summary>
    public static SortedDictionary<string, string> Read(object what, string path = "")
    {
        var lines = new SortedDictionary<string, string>(StringComparer.Ordinal);
        Read(what, path, lines, 0);
        return lines;
    }

    /// <summary>
    /// Keyed by runtime type, so the reflection for a type is done once and not for each object.
    /// </summary>
    static readonly Dictionary<Type, MemberInfo[]> members = [];

    static void Read(object? value, string path, SortedDictionary<string, string> lines, int depth)
    {
        // Null leaves no line, so null and absent look alike when two results are compared. The
        // depth limit also ends the walk where objects point at each other in a ring.
        if (value == null || depth > 7) return;
        var type = value.GetType();
        if (type.IsPrimitive || type.IsEnum || value is string) lines[path] = Convert.ToString(value, CultureInfo.InvariantCulture)!;
        else if (value is Delegate or Component or Node) { }
        else if (value is IDictionary map)
        {
            // The path takes the map's own key and not a position, so entries in another order
            // give the same lines: key GOLD below path x becomes x[GOLD].
            foreach (DictionaryEntry entry in map) Read(entry.Value, $"{path}[{entry.Key}]", lines, depth + 1);
        }
        else if (value is IEnumerable list)
        {
            int i = 0;
            foreach (var one in list) Read(one, $"{path}[{i++}]", lines, depth + 1);
        }
        else if (type.FullName!.StartsWith("Overdrift", StringComparison.Ordinal))
        {
            if (!members.TryGetValue(type, out var all))
                members[type] = all = [.. type.GetMembers(BindingFlags.Instance | BindingFlags.Public).Where(static m => m is FieldInfo || m is PropertyInfo { CanRead: true } p && p.GetIndexParameters().Length == 0)];
            foreach (var member in all)
                Read(member is FieldInfo field ? field.GetValue(value) : ((PropertyInfo)member).GetValue(value), $"{path}.{member.Name}", lines, depth + 1);
        }
    }

    /// <summary>Sizes of what may grow without end.</summary>
    public static SortedDictionary<string, long> Sizes()
    {
        var sizes = new SortedDictionary<string, long>
        {
            ["nodes"] = Scenes.Everything().Count(),
            ["canvases"] = Canvas.All.Count,
            ["cameras"] = Camera.All.Count,
            ["files"] = Directory.Exists("/proc/self/fd") ? Directory.GetFiles("/proc/self/fd").Length : 0,
        };
        foreach (var type in new[] { typeof(Loop).Assembly, typeof(Launcher).Assembly }.SelectMany(static a => a.GetTypes()).Where(static t => !t.ContainsGenericParameters))
            foreach (var field in type.GetFields(BindingFlags.Static | BindingFlags.NonPublic | BindingFlags.Public | BindingFlags.DeclaredOnly))
            {
                if (field.IsLiteral) continue;
                object? value;
                // Reading a static field can run the static constructor of its type; one that
                // throws costs this field alone and not the whole count.
                try { value = field.GetValue(null); }
                catch (Exception) { continue; }
                // A number above 0 lets Count open the object and measure the collections and
                // delegates in its fields.
                Count(value, $"{type.Name}.{field.Name}", sizes, value is not null && value.GetType().Namespace?.StartsWith("Overdrift", StringComparison.Ordinal) == true ? 2 : 0);
            }
        GC.Collect();
        GC.WaitForPendingFinalizers();
        // Whole mebibytes left after a forced collection: 5,000,000 bytes shifted by 20 give 4.
        sizes["MB"] = GC.GetTotalMemory(true) >> 20;
        return sizes;
    }

    static void Count(object? value, string name, SortedDictionary<string, long> sizes, int deeper)
    {
        switch (value)
        {
            case null or string: return;
            case Delegate listeners: sizes[name] = listeners.GetInvocationList().Length; return;
            case IDictionary map:
                sizes[name] = map.Count;
                long inner = 0;
                // Growth may hide in the values: a map of two lists with 3 and 4 entries counts 2
                // under its own name and 7 under .all.
                foreach (object? one in map.Values) inner += one is Delegate d ? d.GetInvocationList().Length : one is ICollection c ? c.Count : 0;
                if (inner > 0) sizes[name + ".all"] = inner;
                return;
            case ICollection list: sizes[name] = list.Count; return;
        }
        if (deeper == 0) return;
        // Private fields of a base class aren't given by the derived type, so each level of the
        // hierarchy is asked for its own. The 0 passed on ends the search there.
        for (var type = value.GetType(); type != null && type != typeof(object); type = type.BaseType)
            foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public | BindingFlags.DeclaredOnly))
                if (!field.FieldType.IsPrimitive && typeof(IEnumerable).IsAssignableFrom(field.FieldType) || typeof(Delegate).IsAssignableFrom(field.FieldType))
                    Count(field.GetValue(value), $"{name}.{field.Name}", sizes, 0);
    }
}
