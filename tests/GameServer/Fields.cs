/*
 * Reads and writes the protobuf wire format without a schema. Read fills a table of values by
 * member number, which the getters look into, and also keeps the raw bytes. Put only appends to
 * those bytes, so a getter does not see what was put until the result of ToBytes is read again.
 * The caller has to know each member's type, as nothing here checks it.
 */
using Google.Protobuf;

namespace Overdrift.GameServer;

/// <summary>
/// A message by the numbers of its members. The server shares no message class with the game: what one writes wrongly,
/// the other cannot read.
/// </summary>
public sealed class Fields
{
    /// <summary>
    /// Values stay in the order they came in; single getters take the last, Numbers and List take
    /// all.
    /// </summary>
    readonly Dictionary<int, List<(ulong Number, byte[] Bytes)>> members = [];
    readonly MemoryStream written = new();

    /// <summary>Throws for bytes that are no message.</summary>
    public static Fields Read(byte[] bytes)
    {
        var (fields, input) = (new Fields(), new CodedInputStream(bytes));
        // Kept whole, so that ToBytes returns a message just as it came and With can append to it.
        fields.written.Write(bytes);
        for (uint tag; (tag = input.ReadTag()) != 0;)
        {
            (ulong, byte[]) value = WireFormat.GetTagWireType(tag) switch
            {
                WireFormat.WireType.Varint => (input.ReadUInt64(), []),
                WireFormat.WireType.Fixed32 => (input.ReadFixed32(), []),
                WireFormat.WireType.Fixed64 => (input.ReadFixed64(), []),
                WireFormat.WireType.LengthDelimited => (0, input.ReadBytes().ToByteArray()),
                _ => throw new InvalidDataException("groups are not spoken here"),
            };
            int member = WireFormat.GetTagFieldNumber(tag);
            if (!fields.members.TryGetValue(member, out var values)) fields.members[member] = values = [];
            values.Add(value);
        }
        return fields;
    }

    /// <summary>0 for one that is not there.</summary>
    public ulong Number(int member) => members.TryGetValue(member, out var values) ? values[^1].Number : 0;
    public List<ulong> Numbers(int member) => members.TryGetValue(member, out var values) ? values.ConvertAll(static value => value.Number) : [];
    /// <summary>
    /// A Fixed32 holds the float's bits, so they are reinterpreted, not converted; a missing member
    /// gives 0.
    /// </summary>
    public float Fraction(int member) => BitConverter.UInt32BitsToSingle((uint)Number(member));
    public byte[] Bytes(int member) => members.TryGetValue(member, out var values) ? values[^1].Bytes : [];
    public string Text(int member) => System.Text.Encoding.UTF8.GetString(Bytes(member));
    /// <summary>
    /// Lazy: inner messages are parsed while the caller enumerates, so broken bytes throw there,
    /// and a second pass parses them again.
    /// </summary>
    public IEnumerable<Fields> List(int member) => members.TryGetValue(member, out var values) ? values.Select(value => Read(value.Bytes)) : [];

    // ---- Writing: members in the order of their numbers

    public Fields Put(int member, ulong number) => Put(member, WireFormat.WireType.Varint, output => output.WriteUInt64(number));
    public Fields Put(int member, int number) => Put(member, WireFormat.WireType.Varint, output => output.WriteInt32(number));
    public Fields Put(int member, float number) => Put(member, WireFormat.WireType.Fixed32, output => output.WriteFloat(number));
    public Fields Put(int member, string text) => Put(member, WireFormat.WireType.LengthDelimited, output => output.WriteString(text));
    public Fields Put(int member, byte[] bytes) => Put(member, WireFormat.WireType.LengthDelimited, output => output.WriteBytes(ByteString.CopyFrom(bytes)));
    /// <summary>
    /// Takes the inner message as it is now; what is put into it later does not get here.
    /// </summary>
    public Fields Put(int member, Fields inner) => Put(member, inner.ToBytes());

    public Fields PutAll(int member, IEnumerable<Fields> list)
    {
        foreach (var inner in list) Put(member, inner);
        return this;
    }

    Fields Put(int member, WireFormat.WireType type, Action<CodedOutputStream> write)
    {
        // Disposing flushes the buffer into the stream, which has to stay open for the next Put.
        using var output = new CodedOutputStream(written, leaveOpen: true);
        output.WriteTag(member, type);
        write(output);
        return this;
    }

    /// <summary>The same with another number in one place: of two, readers take the last.</summary>
    public Fields With(int member, float number) => Read(ToBytes()).Put(member, number);

    public byte[] ToBytes() => written.ToArray();
}
