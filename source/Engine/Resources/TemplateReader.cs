/*
 * Builds node trees from template XML by recursion and reflection. Fill handles one node element:
 * first the template it extends, then its attributes through Set, then its children, where a node
 * goes back into Fill and anything else goes to AddComponent. SetProperty finds the property for a
 * component's attribute and asks Convert for a value of its type. The tables of components,
 * converters and node attributes are static, so whatever a template uses must be registered before
 * it is built.
 */
using System.Collections.Concurrent;
using System.Globalization;
using System.Numerics;
using System.Reflection;
using System.Xml;
using System.Xml.Linq;

namespace Overdrift.Engine;

/// <summary>Turns template XML into nodes and components. Errors name file, line and what was expected.</summary>
public static class TemplateReader
{
    static readonly ConcurrentDictionary<string, Type> components = new(StringComparer.Ordinal);
    static readonly ConcurrentDictionary<Type, Func<string, object?>> converters = new();

    /// <summary>Attributes of <c>node</c> beyond the built-in ones, such as a widget's place on the screen.</summary>
    public static Dictionary<string, Action<Node, string>> NodeAttributes { get; } = [];

    static TemplateReader()
    {
        AddComponents(typeof(Component).Assembly);
        ReadWith(Vector2);
        ReadWith(Vector3);
        ReadWith(Vector4);
        WidgetTemplates.Register();
        ReadWith(path => Assets.Load<ClipSet>(path) ?? ClipSet.Empty);
        ReadWith(Assets.Load<Mesh>);
        ReadWith(Curve.Parse);
        ReadWith(Ramp.Parse);
        ReadWith(Gradient.Parse);
        ReadWith(Between.Parse);
    }

    /// <summary>Makes an assembly's components usable by name.</summary>
    public static void AddComponents(Assembly assembly)
    {
        // TryAdd keeps the first type of a name, so a later assembly cannot replace it. Abstract
        // and generic types are left out because Activator could not create them.
        foreach (var type in assembly.GetTypes())
            if (type.IsSubclassOf(typeof(Component)) && !type.IsAbstract && !type.IsGenericType) components.TryAdd(type.Name, type);
    }

    /// <summary>How a property type is read from an attribute.</summary>
    public static void ReadWith<T>(Func<string, T> converter) => converters[typeof(T)] = text => converter(text);

    internal static void Fill(Node node, XElement element)
    {
        // The base goes in first so that this element's own attributes and children win. AddTo
        // runs outside Find's catch, so a fault inside the base names the base's own file and
        // line.
        if (element.Attribute("extends") is { } basis) Find(basis).AddTo(node);
        foreach (var attribute in element.Attributes()) Set(node, attribute);
        foreach (var child in element.Elements())
        {
            if (child.Name.LocalName == "node")
            {
                string name = child.Attribute("name")?.Value ?? throw Wrong(child, "a node needs a name");
                Fill(node.Find(name) ?? new Node(name, node), child);
            }
            else AddComponent(node, child);
        }
    }

    static Template Find(XAttribute basis)
    {
        try { return Assets.Load<Template>(basis.Value) ?? throw new InvalidOperationException($"there is no template \"{basis.Value}\""); }
        catch (InvalidOperationException e) { throw Wrong(basis, e.Message); }
    }

    static void Set(Node node, XAttribute attribute)
    {
        string text = attribute.Value;
        try
        {
            switch (attribute.Name.LocalName)
            {
                // A root element's name is skipped: Create has already named the node from the
                // path, and a base must not rename the node that extends it. Fill has dealt with
                // extends.
                case "name" when attribute.Parent!.Parent == null: case "extends": break;
                case "name": node.Name = text; break;
                case "position": node.LocalPosition = Vector3(text); break;
                case "angles": node.LocalAngles = Vector3(text); break;
                // One number scales all axes alike: "2" gives 2, 2, 2, while "1 2 1" stretches
                // only the second.
                case "scale": node.LocalScale = text.Contains(' ') ? Vector3(text) : new(Number(text)); break;
                case "active": node.Active = bool.Parse(text); break;
                case "tag": node.Tag = text; break;
                case "layer": node.SetLayer(Layers.Number(text)); break;
                case var other when NodeAttributes.TryGetValue(other, out var set): set(node, text); break;
                default: throw new FormatException("a node has no such attribute");
            }
        }
        catch (FormatException e) { throw Wrong(attribute, $"{attribute.Name}=\"{text}\": {e.Message}"); }
    }

    static void AddComponent(Node node, XElement element)
    {
        if (!components.TryGetValue(element.Name.LocalName, out var type))
            throw Wrong(element, $"there is no component \"{element.Name.LocalName}\"");
        // Only the exact type matches, not a subclass. A second element of the same type therefore
        // changes the first component instead of adding another.
        var existing = node.Components.FirstOrDefault(c => c.GetType() == type);
        var component = existing ?? (Component)Activator.CreateInstance(type)!;
        // Set before the attributes so that property setters can already reach the node; a new
        // component is added only after its properties and elements were read without error.
        if (existing == null) component.Node = node;
        foreach (var attribute in element.Attributes()) SetProperty(component, type, attribute);
        if (element.HasElements && component is IReadsXml reader) reader.Read(element);
        else if (element.HasElements) throw Wrong(element, $"{type.Name} takes no elements");
        if (existing == null) node.Add(component);
    }

    static void SetProperty(Component component, Type type, XAttribute attribute)
    {
        const BindingFlags any = BindingFlags.Instance | BindingFlags.Public | BindingFlags.IgnoreCase;
        var property = type.GetProperty(attribute.Name.LocalName, any);
        if (property?.SetMethod == null) throw Wrong(attribute, $"{type.Name} has no \"{attribute.Name}\"");
        // Failures of Convert get their place in the file here. What a setter itself throws comes
        // wrapped in a TargetInvocationException, which neither catch takes.
        try { property.SetValue(component, Convert(property.PropertyType, attribute.Value)); }
        catch (InvalidOperationException e) { throw Wrong(attribute, e.Message); }
        catch (Exception e) when (e is FormatException or ArgumentException or OverflowException)
        {
            throw Wrong(attribute, $"{attribute.Name}=\"{attribute.Value}\" is no {property.PropertyType.Name}: {e.Message}");
        }
    }

    /// <summary>Text to value: numbers, truth, names of a choice, vectors "1 2 3", assets by their path.</summary>
    public static object? Convert(Type type, string text)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        // XML turns a line break typed in an attribute into a space, so text writes it as
        // backslash and n.
        if (type == typeof(string)) return text.Replace("\\n", "\n");
        // Registered converters come before the general rules, so ReadWith can also change how an
        // enum or number is read.
        if (converters.TryGetValue(type, out var converter)) return converter(text);
        if (type.IsEnum) return Enum.Parse(type, text, ignoreCase: true);
        if (typeof(IConvertible).IsAssignableFrom(type)) return System.Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
        throw new FormatException($"no text can stand for a {type.Name}");
    }

    /// <summary>
    /// NumberStyles.Float allows no thousands separator, so "1,5" fails instead of being read as
    /// 15.
    /// </summary>
    public static float Number(string text) => float.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture);

    static float[] Numbers(string text, int count)
    {
        var parts = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        return parts.Length == count ? Array.ConvertAll(parts, Number) : throw new FormatException($"{count} numbers expected");
    }

    public static Vector2 Vector2(string text) => new(Numbers(text, 2));
    public static Vector3 Vector3(string text) => new(Numbers(text, 3));
    /// <summary>Four numbers, or a colour such as "#FFC21A".</summary>
    public static Vector4 Vector4(string text) => Colors.TryParse(text, out var color) ? color : new(Numbers(text, 4));

    /// <summary>
    /// Returned rather than thrown, so that callers can throw it within an expression. File and
    /// line are known because Assets loads with SetBaseUri and SetLineInfo: a fault in UI/Go.xml
    /// reads "UI/Go.xml:3: message".
    /// </summary>
    public static FormatException Wrong(XObject at, string message)
    {
        var line = (IXmlLineInfo)at;
        string file = at.Document?.BaseUri is { Length: > 0 } uri ? Path.GetRelativePath(Assets.FileOf("Templates"), new Uri(uri).LocalPath).Replace('\\', '/') : "template";
        return new($"{file}:{line.LineNumber}: {message}");
    }
}

/// <summary>A component that takes elements of its own inside its template element.</summary>
public interface IReadsXml
{
    /// <summary>
    /// Called only when the element has child elements, after its attributes are set and, for a new
    /// component, before it is added to its node.
    /// </summary>
    void Read(XElement element);
}
