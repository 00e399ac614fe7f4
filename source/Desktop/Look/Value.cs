/*
 * Turns a name from a script into a live object by reflection, and compares its text with what the
 * script expects. Holds calls Read, which finds the component or type to start from; Follow then
 * asks Member for one name after another. Null means that a value is not there, while an unknown
 * type or member throws StepFailed. Nothing is kept between calls, so each answer is that
 * moment's.
 */
using System.Collections;
using System.Globalization;
using System.Reflection;

namespace Overdrift.Desktop;

/// <summary>
/// Reads what a script asks about: "NODE:Component.member" or "Type.member.member", public or not.
/// An element of a list or map is a member called by its number or key.
/// </summary>
static class Value
{
    const BindingFlags Any = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static | BindingFlags.IgnoreCase | BindingFlags.FlattenHierarchy;

    /// <summary>Null for what is not there (yet).</summary>
    public static object? Read(string name)
    {
        // Without a colon IndexOf gives −1, and the slice below starts at 0. "Car:Engine.speed"
        // splits into the path "Car" and the members "Engine" and "speed".
        int colon = name.IndexOf(':');
        string[] members = name[(colon + 1)..].Split('.');
        if (colon >= 0)
        {
            var component = LookTree.Find(name[..colon])?.Components.FirstOrDefault(c => IsNamed(c.GetType(), members[0]));
            return component == null ? null : Follow(component, component.GetType(), members);
        }
        var type = AppDomain.CurrentDomain.GetAssemblies().Where(a => a.GetName().Name!.StartsWith("Overdrift", StringComparison.Ordinal))
            .SelectMany(a => a.GetTypes()).FirstOrDefault(t => t.Name == members[0]) ?? throw new StepFailed($"there is no type {members[0]}");
        return Follow(null, type, members);
    }

    static bool IsNamed(Type? type, string name) => type != null && (type.Name == name || IsNamed(type.BaseType, name));

    static object? Follow(object? at, Type type, string[] members)
    {
        // The first word named the component or type itself, so the walk starts at the second.
        foreach (string member in members.AsSpan(1))
        {
            at = Member(at, type, member);
            if (at == null) return null;
            type = at.GetType();
        }
        return at;
    }

    static object? Member(object? at, Type type, string name)
    {
        // Climbing type by type reaches the private members of base classes, which reflection does
        // not list for a derived type, and takes the nearest one where a name is hidden.
        for (var owner = type; owner != null; owner = owner.BaseType)
        {
            if (owner.GetProperty(name, Any | BindingFlags.DeclaredOnly) is { } property) return property.GetValue(at);
            if (owner.GetField(name, Any | BindingFlags.DeclaredOnly) is { } field) return field.GetValue(at);
        }
        // Declared members were tried first, so Count still answers on a list; an index past the
        // end gives null.
        if (at is IList list && int.TryParse(name, out int index)) return index < list.Count ? list[index] : null;
        if (at is IDictionary map) return map.Keys.Cast<object>().Where(k => k.ToString() == name).Select(k => map[k]).FirstOrDefault();
        throw new StepFailed($"{type.Name} has no member {name}");
    }

    public static string Text(object? value) => value is IFormattable f ? f.ToString(null, CultureInfo.InvariantCulture) : value?.ToString() ?? "nothing";

    public static bool Holds(string name, string relation, string wanted)
    {
        object? value = Read(name);
        string text = Text(value);
        // Case does not matter, so "true" matches True; Same also lets "1" equal "1.0".
        if (relation is "=" or "!=") return (string.Equals(text, wanted, StringComparison.OrdinalIgnoreCase) || Same(text, wanted)) == (relation == "=");
        if (relation == "has") return text.Contains(wanted, StringComparison.Ordinal);
        // Text that is no number, such as "nothing" for null, makes > and < false instead of
        // failing the step.
        if (!double.TryParse(text, CultureInfo.InvariantCulture, out double a)) return false;
        double b = double.Parse(wanted, CultureInfo.InvariantCulture);
        return relation == ">" ? a > b : a < b;
    }

    static bool Same(string a, string b) =>
        double.TryParse(a, CultureInfo.InvariantCulture, out double x) && double.TryParse(b, CultureInfo.InvariantCulture, out double y) && x == y;
}
