using ProtoBuf.Meta;

namespace Overdrift.Game;

/// <summary>
/// Message bodies as bytes, by the rules of proto2: a required member is always there, an optional one only when it
/// differs from its default, lists are not packed.
/// </summary>
public static class Body
{
    static readonly RuntimeTypeModel model = makeModel();

    static RuntimeTypeModel makeModel()
    {
        var model = RuntimeTypeModel.Create("Bodies");
        model.AfterApplyDefaultBehaviour += (_, added) =>
        {
            foreach (var field in added.MetaType.GetFields())
                if (field.MemberType == typeof(string) && !field.IsRequired) field.DefaultValue ??= "";
        };
        return model;
    }

    public static byte[] Write<T>(T body)
    {
        using var stream = new MemoryStream();
        model.Serialize(stream, body);
        return stream.ToArray();
    }

    public static T Read<T>(byte[] bytes)
    {
        using var stream = new MemoryStream(bytes);
        return model.Deserialize<T>(stream);
    }
}
