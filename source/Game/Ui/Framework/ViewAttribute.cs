using System.Reflection;

namespace Overdrift.Game;

/// <summary>Makes a class the screen of a view id: nothing else is needed to open it.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class ViewAttribute(ViewConstant.ViewId id) : Attribute
{
    public ViewConstant.ViewId Id => id;

    /// <summary>The player cannot leave it: it goes when its time has come, or leads on only. All others have a button that Escape presses.</summary>
    public bool Stays { get; set; }
}

/// <summary>
/// What a screen must be opened with, by an example: a value or, for things that no attribute can hold, their type.
/// </summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class OpensWithAttribute(string key, object value) : Attribute
{
    public string Key => key;
    public object Value => value;
}

/// <summary>The classes of all screens by their view ids.</summary>
public static class ViewClasses
{
    static readonly Dictionary<ViewConstant.ViewId, Type> classes = [];

    static ViewClasses() => Add(typeof(ViewClasses).Assembly);

    public static IReadOnlyCollection<ViewConstant.ViewId> Ids => classes.Keys;

    /// <summary>Adds the screens of another assembly, such as the gallery's.</summary>
    public static void Add(Assembly assembly)
    {
        foreach (var type in assembly.GetTypes())
            foreach (var view in type.GetCustomAttributes<ViewAttribute>()) classes[view.Id] = type;
    }

    public static Type ClassOf(ViewConstant.ViewId id) => classes[id];
    public static bool Stays(ViewConstant.ViewId id) => ClassOf(id).GetCustomAttributes<ViewAttribute>().First(view => view.Id == id).Stays;

    /// <summary>A new screen, not set up yet; null for an id without a class.</summary>
    public static BaseView? Create(ViewConstant.ViewId id)
        => classes.TryGetValue(id, out var type) ? (BaseView)Activator.CreateInstance(type, nonPublic: true)! : null;
}
