using System.Runtime.CompilerServices;

namespace Overdrift.Tables;

/// <summary>
/// Walks the columns of a row in file order. What happens to each column is up to the walker: the binary reader
/// fills it, the binary writer writes it, the compiler fills it from a CSV cell.
/// </summary>
public abstract class Columns
{
    public abstract void Add(ref byte value, [CallerArgumentExpression(nameof(value))] string name = "");
    public abstract void Add(ref short value, [CallerArgumentExpression(nameof(value))] string name = "");
    public abstract void Add(ref int value, [CallerArgumentExpression(nameof(value))] string name = "");
    public abstract void Add(ref float value, [CallerArgumentExpression(nameof(value))] string name = "");
    public abstract void Add(ref bool value, [CallerArgumentExpression(nameof(value))] string name = "");
    public abstract void Add(ref string value, [CallerArgumentExpression(nameof(value))] string name = "");

    /// <summary>An enumeration takes one unsigned byte in a file.</summary>
    public abstract void Add<T>(ref T value, [CallerArgumentExpression(nameof(value))] string name = "") where T : struct, Enum;
}

/// <summary>Fills a row from the next record of a table file.</summary>
public sealed class RecordReader(SReader reader) : Columns
{
    public override void Add(ref byte value, string name) => value = reader.readByte();
    public override void Add(ref short value, string name) => value = reader.readShort();
    public override void Add(ref int value, string name) => value = reader.readInt();
    public override void Add(ref float value, string name) => value = reader.readFloat();
    public override void Add(ref bool value, string name) => value = reader.readBoolean();
    public override void Add(ref string value, string name) => value = reader.readString();
    public override void Add<T>(ref T value, string name) => value = Unsafe.BitCast<int, T>(reader.readByte());
}

/// <summary>Appends a row to a table file as one record.</summary>
public sealed class RecordWriter(SWriter writer) : Columns
{
    public override void Add(ref byte value, string name) => writer.WriteByte(value);
    public override void Add(ref short value, string name) => writer.WriteShort(value);
    public override void Add(ref int value, string name) => writer.WriteInt(value);
    public override void Add(ref float value, string name) => writer.WriteFloat(value);
    public override void Add(ref bool value, string name) => writer.WriteBool(value);
    public override void Add(ref string value, string name) => writer.WriteString(value);
    public override void Add<T>(ref T value, string name) => writer.WriteByte((byte)Unsafe.BitCast<T, int>(value));
}

/// <summary>The names and types of a row's columns, in file order.</summary>
public sealed class ColumnList : Columns
{
    readonly List<(string Name, Type Type)> columns = [];

    public static List<(string Name, Type Type)> Of(Row row)
    {
        var list = new ColumnList();
        row.MapColumns(list);
        return list.columns;
    }

    public override void Add(ref byte value, string name) => columns.Add((name, typeof(byte)));
    public override void Add(ref short value, string name) => columns.Add((name, typeof(short)));
    public override void Add(ref int value, string name) => columns.Add((name, typeof(int)));
    public override void Add(ref float value, string name) => columns.Add((name, typeof(float)));
    public override void Add(ref bool value, string name) => columns.Add((name, typeof(bool)));
    public override void Add(ref string value, string name) => columns.Add((name, typeof(string)));
    public override void Add<T>(ref T value, string name) => columns.Add((name, typeof(T)));
}
