/*
 * Compares Body with a second encoder built on Google.Protobuf's CodedOutputStream. Both follow
 * the ProtoMember attributes of the body classes, and their bytes must match exactly. Fill makes
 * random bodies, Encode gives the expected bytes through Put, and Body.Write and Body.Read are
 * called by reflection because the type is known only at run time. The last tests use fixed bytes
 * instead, for encodings worth pinning down and for input that must be refused.
 */
using System.Collections;
using System.ComponentModel;
using System.Reflection;
using Google.Protobuf;
using ProtoBuf;
using WireType = Google.Protobuf.WireFormat.WireType;

namespace Overdrift.Tests;

/// <summary>Every body that travels, against another maker's encoder.</summary>
public sealed class BodyTests : Fresh
{
    /// <summary>
    /// Open generic methods; each use has to close them over the body's type first.
    /// </summary>
    static readonly MethodInfo write = typeof(Body).GetMethod(nameof(Body.Write))!, read = typeof(Body).GetMethod(nameof(Body.Read))!;

    /// <summary>
    /// Every concrete class with a ProtoContract becomes a test case of its own, so new bodies are
    /// covered as soon as they are declared.
    /// </summary>
    public static TheoryData<Type> Bodies => [.. typeof(Launcher).Assembly.GetTypes().Where(type => !type.IsAbstract && type.GetCustomAttribute<ProtoContractAttribute>() != null)];

    [Theory, MemberData(nameof(Bodies))]
    public void Bytes_are_those_of_the_protocol(Type type)
    {
        // Seeded by the length of the name, so a type gets the same bodies on every run.
        var random = new Random(type.Name.Length);
        // Nine bodies: an untouched one, which shows how defaults are treated, and eight random
        // ones.
        foreach (object body in new[] { Activator.CreateInstance(type)! }.Concat(Enumerable.Range(0, 8).Select(_ => Fill(type, random))))
        {
            byte[] expected = Encode(body), bytes = Write(body);
            Assert.Equal(Convert.ToHexString(expected), Convert.ToHexString(bytes));
            // Reading and writing again must give the same bytes; a value lost or changed by
            // Body.Read shows up here.
            Assert.Equal(Convert.ToHexString(expected), Convert.ToHexString(Write(read.MakeGenericMethod(type).Invoke(null, [bytes])!)));
        }
    }

    static byte[] Write(object body) => (byte[])write.MakeGenericMethod(body.GetType()).Invoke(null, [body])!;

    /// <summary>
    /// Sorted by tag because fields are written in ascending number, whatever order the properties
    /// are declared in.
    /// </summary>
    static IEnumerable<(PropertyInfo Property, ProtoMemberAttribute Rule)> Members(Type type)
        => from property in type.GetProperties()
           let rule = property.GetCustomAttribute<ProtoMemberAttribute>()
           where rule != null
           orderby rule.Tag
           select (property, rule);

    // ---- Random bodies

    internal static object Fill(Type type, Random random)
    {
        object body = Activator.CreateInstance(type)!;
        foreach (var (property, rule) in Members(type))
        {
            // Lists are filled in place with up to three elements. Arrays are left out because
            // byte[] is an IList too but has to be set as a whole. Other optional members keep
            // their default one time in three, while required ones are set each time.
            if (property.GetValue(body) is IList list and not Array)
                for (int left = random.Next(4); left > 0; left--) list.Add(Value(property.PropertyType.GetGenericArguments()[0], random));
            else if (rule.IsRequired || random.Next(3) > 0) property.SetValue(body, Value(property.PropertyType, random));
        }
        return body;
    }

    static object Value(Type type, Random random)
    {
        if (type.IsEnum) return Enum.GetValues(type) is var all ? all.GetValue(random.Next(all.Length))! : 0;
        // Zero, a small number, a negative and a large one are equally likely, to reach omitted
        // defaults as well as short and long varints. Narrower types take the low bits by their
        // cast.
        long number = random.Next(4) switch { 0 => 0, 1 => random.Next(200), 2 => -random.NextInt64(), _ => random.NextInt64() };
        return Type.GetTypeCode(type) switch
        {
            TypeCode.Boolean => number > 0,
            TypeCode.Int32 => (int)number,
            TypeCode.UInt32 => (uint)number,
            TypeCode.Int64 => number,
            TypeCode.UInt64 => (ulong)number,
            TypeCode.Single => number / 1000f,
            TypeCode.Double => number / 1000d,
            TypeCode.String => number == 0 ? "" : $"小明 {number}",
            _ => type == typeof(byte[]) ? BitConverter.GetBytes(number) : Fill(type, random),
        };
    }

    // ---- The other encoder

    static byte[] Encode(object body)
    {
        // The stream is left open for ToArray, and the inner using must end first, since disposing
        // the output flushes what it still buffers.
        using var bytes = new MemoryStream();
        using (var output = new CodedOutputStream(bytes, leaveOpen: true))
        {
            foreach (var (property, rule) in Members(body.GetType()))
            {
                object? value = property.GetValue(body);
                // List elements are each written with their own tag, even when they are zero or
                // empty. Strings and byte arrays can be enumerated too, so they are excluded here
                // and written as single values.
                if (value is IEnumerable list and not string and not byte[])
                    foreach (object element in list) Put(output, rule, element);
                else if (value != null && (rule.IsRequired || !IsDefault(property, value))) Put(output, rule, value);
            }
        }
        return bytes.ToArray();
    }

    static bool IsDefault(PropertyInfo property, object value)
    {
        // A declared DefaultValue goes before the type's own: the empty string, zero for value
        // types, and null for other classes.
        object? usual = property.GetCustomAttribute<DefaultValueAttribute>()?.Value
            ?? (property.PropertyType == typeof(string) ? "" : property.PropertyType.IsValueType ? Activator.CreateInstance(property.PropertyType) : null);
        return value.Equals(usual);
    }

    static void Put(CodedOutputStream output, ProtoMemberAttribute rule, object value)
    {
        void Tag(WireType type) => output.WriteTag(rule.Tag, type);
        bool isFixed = rule.DataFormat == DataFormat.FixedSize, isZigZag = rule.DataFormat == DataFormat.ZigZag;
        // Order matters: the guarded fixed and zigzag cases must stand before the plain case of
        // the same type, which would otherwise take their values.
        switch (value)
        {
            case bool v: Tag(WireType.Varint); output.WriteBool(v); break;
            case Enum v: Tag(WireType.Varint); output.WriteEnum(Convert.ToInt32(v)); break;
            case int v when isFixed: Tag(WireType.Fixed32); output.WriteSFixed32(v); break;
            case int v when isZigZag: Tag(WireType.Varint); output.WriteSInt32(v); break;
            case int v: Tag(WireType.Varint); output.WriteInt32(v); break;
            case uint v when isFixed: Tag(WireType.Fixed32); output.WriteFixed32(v); break;
            case uint v: Tag(WireType.Varint); output.WriteUInt32(v); break;
            case long v when isFixed: Tag(WireType.Fixed64); output.WriteSFixed64(v); break;
            case long v when isZigZag: Tag(WireType.Varint); output.WriteSInt64(v); break;
            case long v: Tag(WireType.Varint); output.WriteInt64(v); break;
            case ulong v when isFixed: Tag(WireType.Fixed64); output.WriteFixed64(v); break;
            case ulong v: Tag(WireType.Varint); output.WriteUInt64(v); break;
            case float v: Tag(WireType.Fixed32); output.WriteFloat(v); break;
            case double v: Tag(WireType.Fixed64); output.WriteDouble(v); break;
            case string v: Tag(WireType.LengthDelimited); output.WriteString(v); break;
            case byte[] v: Tag(WireType.LengthDelimited); output.WriteBytes(ByteString.CopyFrom(v)); break;
            // Anything else is a nested body, encoded by the same rules and written behind its
            // length.
            default: Tag(WireType.LengthDelimited); output.WriteBytes(ByteString.CopyFrom(Encode(value))); break;
        }
    }

    // ---- By hand

    [Fact]
    public void Defaults_that_are_not_zero_and_negative_numbers_travel_as_they_should()
    {
        Assert.Empty(Body.Write(new CardInfo()));
        // 08 is field 1 as a varint, and 02 the value.
        Assert.Equal("0802", Convert.ToHexString(Body.Write(new CardInfo { type = CardType.MONTH })));
        // A negative int is widened to 64 bits and so takes ten bytes, nine FF and a 01.
        Assert.Equal("08FFFFFFFFFFFFFFFFFF01", Convert.ToHexString(Body.Write(new RoleInfo { roleId = -1 })));
        // The list is not packed: the tag 08 is repeated before each element.
        Assert.Equal("08010802", Convert.ToHexString(Body.Write(new ownModInfo { carshell = { 1, 2 } })));
    }

    /// <summary>
    /// The second and third rows claim lengths of 2147483647 and 4294967295, the latter being -1 as
    /// an int. In the first, 06 promises six bytes and one follows. 0F is field 1 with wire type 7.
    /// The last two hold the little-endian floats 7FC00000 and 7F800000. Reflection wraps the
    /// refusal, so the inner exception is the one that Body threw.
    /// </summary>
    [Theory]
    [InlineData("3A0641", typeof(IndexRespMsg))] // a text longer than the body
    [InlineData("3AFFFFFFFF07", typeof(IndexRespMsg))]
    [InlineData("22FFFFFFFF0F08", typeof(IndexRespMsg))]
    [InlineData("08FFFFFFFFFFFFFFFFFFFFFFFF01", typeof(RoleInfo))] // a number without end
    [InlineData("0F", typeof(RoleInfo))] // no such wire type
    [InlineData("150000C07F", typeof(carOwnInfo))] // not a number
    [InlineData("1A05150000807F", typeof(IndexRespMsg))] // infinite, inside a list
    public void What_is_no_body_is_refused(string bytes, Type type)
        => Assert.NotNull(Assert.Throws<TargetInvocationException>(() => read.MakeGenericMethod(type).Invoke(null, [Convert.FromHexString(bytes)])).InnerException);

    [Fact]
    public void Markup_of_others_is_a_text_like_any_other()
    {
        // Only the opening bracket is replaced, which is enough to stop the tag; the rest of the
        // text, 0_1 included, must come back as written.
        byte[] bytes = Body.Write(new IndexRespMsg { newModList = { "<size=900>0_1" } });
        Assert.Equal(["＜size=900>0_1"], Body.Read<IndexRespMsg>(bytes).newModList);
    }
}
