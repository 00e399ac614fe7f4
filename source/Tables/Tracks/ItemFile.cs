using System.Numerics;

namespace Overdrift.Tables;

/// <summary>An item box, or any other item, that lies on the road before the start. Angles in degrees.</summary>
public readonly record struct ItemPlace(short Item, Vector3 Position, Vector3 Angles, int Index, float FreshAfter);

/// <summary>Item places of a track, "Item/NAME"; races read them as <see cref="ItemData"/>.</summary>
public static class ItemFile
{
    public static void Write(Stream stream, IReadOnlyCollection<ItemPlace> items)
    {
        var writer = new QVWriter();
        writer.init(stream, 100, "items");
        writer.write(items.Count);
        foreach (var item in items)
        {
            writer.write(item.Position);
            writer.write(item.Angles);
            writer.write(item.Item);
            writer.write(item.Index);
            writer.write(item.FreshAfter);
        }
        writer.close();
    }
}
