using System.Collections;
using System.ComponentModel;
using System.Reflection;
using System.Text;
using ProtoBuf;
using ProtoBuf.Meta;

namespace Overdrift.Game;

/// <summary>
/// Message bodies as bytes, by the rules of proto2: a required member is always there, an optional one only when it
/// differs from its default, lists are not packed. Members that came later count from 100: older games and servers pass over them.
/// </summary>
public static class Body
{
    static readonly RuntimeTypeModel model = makeModel();
    static readonly Dictionary<Type, PropertyInfo[]> membersToCheck = [];

    static RuntimeTypeModel makeModel()
    {
        var model = RuntimeTypeModel.Create("Bodies");
        model.AfterApplyDefaultBehaviour += static (_, added) =>
        {
            addInherited(added.MetaType);
            foreach (var field in added.MetaType.GetFields())
                if (field.MemberType == typeof(string) && !field.IsRequired) field.DefaultValue ??= "";
        };
        return model;
    }

    /// <summary>Bodies that share members have them from a class; on the wire they are their own.</summary>
    static void addInherited(MetaType body)
    {
        foreach (var member in body.Type.GetProperties())
        {
            if (member.DeclaringType == body.Type || member.GetCustomAttribute<ProtoMemberAttribute>() is not { } rule) continue;
            var field = body.AddField(rule.Tag, member.Name);
            (field.IsRequired, field.DataFormat) = (rule.IsRequired, rule.DataFormat);
            if (!rule.IsRequired)
                field.DefaultValue = member.GetCustomAttribute<DefaultValueAttribute>()?.Value ?? (member.PropertyType.IsValueType ? Activator.CreateInstance(member.PropertyType) : null);
        }
    }

    public static byte[] Write<T>(T body)
    {
        using var stream = new MemoryStream();
        model.Serialize(stream, body);
        return stream.ToArray();
    }

    /// <summary>Throws for bytes that are no such body, and for numbers that are none.</summary>
    public static T Read<T>(byte[] bytes)
    {
        var body = model.Deserialize<T>(new ReadOnlyMemory<byte>(bytes));
        check(body!);
        return body;
    }

    /// <summary>A text for a member that carries bytes: an empty one is left out.</summary>
    public static byte[]? Bytes(string text) => text == "" ? null : Encoding.UTF8.GetBytes(text);

    /// <summary>Peers may send anything: markup in a text would be obeyed wherever it is shown, and no rule expects a fraction that is none.</summary>
    static void check(object body)
    {
        foreach (var member in toCheck(body.GetType()))
        {
            switch (member.GetValue(body))
            {
                case null: break;
                case float number: demand(float.IsFinite(number), member); break;
                case double number: demand(double.IsFinite(number), member); break;
                case string text when text.Contains('<'): member.SetValue(body, StringUtil.withoutMarkup(text)); break;
                case string: break;
                case List<float> numbers: demand(numbers.All(float.IsFinite), member); break;
                case List<string> texts:
                    for (int i = 0; i < texts.Count; i++) texts[i] = StringUtil.withoutMarkup(texts[i]);
                    break;
                case IEnumerable bodies:
                    foreach (object inner in bodies) check(inner);
                    break;
                case var inner: check(inner); break;
            }
        }
    }

    static void demand(bool isNumber, MemberInfo member)
    {
        if (!isNumber) throw new InvalidDataException($"{member.DeclaringType!.Name}.{member.Name} is no number");
    }

    static PropertyInfo[] toCheck(Type body)
    {
        if (membersToCheck.TryGetValue(body, out var known)) return known;
        return membersToCheck[body] = [.. body.GetProperties().Where(member => needsCheck(member.PropertyType) && !member.IsDefined(typeof(ServerTextAttribute)))];
    }

    static bool needsCheck(Type type)
    {
        var held = type.IsGenericType ? type.GetGenericArguments()[0] : type;
        return held == typeof(float) || held == typeof(double) || held == typeof(string)
            || held.GetCustomAttribute<ProtoContractAttribute>() != null && toCheck(held).Length > 0;
    }
}
