/*
 * Messages about items in an online race, read and written value by value through a ByteBuffer.
 * Nothing on the wire names a field, so the order of the calls is the layout and must match the
 * other side. Requests write from data in encodeBody; answers and broadcasts fill their fields in
 * decodeBody, and update then passes these to NotificationCenter under an event number. The kind
 * of an item is not sent but worked out from its unique number.
 */
namespace Overdrift.Game;

/// <summary>Messages of an older protocol: values one by one, and no code that would lead to them.</summary>
public abstract class LegacyMessage() : ProtocolMessage(default);

/// <summary>What happens to whose item in an online race.</summary>
public struct ItemSynData
{
    /// <summary>The items of one kind have numbers that end alike.</summary>
    const int Kinds = 1000;

    public long UID;
    public int itemUniqueID, targetItemUniqueID;
    public short itemID;

    /// <summary>
    /// The last three digits are the kind: 12021 % 1000 = 21. The remainder stays below 1000, so
    /// the cast to short loses nothing.
    /// </summary>
    public static short KindOf(int uniqueId) => (short)(uniqueId % Kinds);
}

public abstract class ItemMessage : LegacyMessage
{
    /// <summary>
    /// A field and not a property, because the struct's members are set in place; through a
    /// property that would not compile.
    /// </summary>
    public ItemSynData data;
}

public abstract class ItemRequest : ItemMessage
{
    /// <summary>
    /// The unique number is enough, since the kind follows from it.
    /// </summary>
    protected override void encodeBody(ByteBuffer buffer) => buffer.PutInt(data.itemUniqueID);
}

public sealed class ItemGetResquest : ItemRequest;
public sealed class ItemUseResquest : ItemRequest;
public sealed class ItemEnableResquest : ItemRequest;

public sealed class ItemHitResquest : ItemMessage
{
    protected override void encodeBody(ByteBuffer buffer)
    {
        buffer.PutLong(data.UID);
        buffer.PutInt(data.itemUniqueID);
    }
}

/// <summary>The race hears of it.</summary>
public abstract class ItemNews(int notification) : ItemMessage
{
    /// <summary>
    /// Sends whatever decodeBody has set; members it did not read are still 0.
    /// </summary>
    public override bool update()
    {
        NotificationCenter.getInstance().notify(notification, data);
        return false;
    }

    /// <summary>0 for success.</summary>
    protected static ushort readStatus(ByteBuffer buffer) => buffer.GetUInt16();

    /// <summary>
    /// A tuple's right side is evaluated from left to right, so itemUniqueID is read first. The
    /// kind comes from the target's number, not from the first one.
    /// </summary>
    protected void readPicked(ByteBuffer buffer)
    {
        (data.itemUniqueID, data.targetItemUniqueID) = (buffer.GetInt(), buffer.GetInt());
        data.itemID = ItemSynData.KindOf(data.targetItemUniqueID);
    }

    protected void readItemOf(ByteBuffer buffer) => (data.UID, data.itemUniqueID) = (buffer.GetLong(), buffer.GetInt());
}

public sealed class ItemGetResponse() : ItemNews(Event.NET_ITEM_GET)
{
    protected override void decodeBody(ByteBuffer buffer)
    {
        // After a failure nothing more is read, but update still notifies, so listeners then get
        // data with zeros.
        if (readStatus(buffer) != 0) return;
        readPicked(buffer);
        Log.Info($"{data.itemID}");
    }
}

public sealed class ItemGetBroadCast() : ItemNews(Event.NET_ITEM_GET_PUB)
{
    /// <summary>
    /// A broadcast has no status in front; it begins with the UID.
    /// </summary>
    protected override void decodeBody(ByteBuffer buffer)
    {
        data.UID = buffer.GetLong();
        readPicked(buffer);
    }
}

public sealed class ItemUseResponse() : ItemNews(Event.NET_ITEM_USE)
{
    protected override void decodeBody(ByteBuffer buffer)
    {
        // The pattern binds status only when it is not 0. The event goes out in either case.
        if (readStatus(buffer) is not 0 and var status) Log.Warning($"使用道具回应错误，Code:{status}");
    }
}

public sealed class ItemHitResponse() : ItemNews(Event.NET_ITEM_HIT)
{
    /// <summary>
    /// Takes the two status bytes from the buffer; the event does not depend on them.
    /// </summary>
    protected override void decodeBody(ByteBuffer buffer) => readStatus(buffer);
}

public sealed class ItemHitBroadCast() : ItemNews(Event.NET_ITEM_HIT_PUB)
{
    protected override void decodeBody(ByteBuffer buffer) => readItemOf(buffer);
}

public sealed class ItemEnableResponse() : ItemNews(Event.NET_ITEM_ENABLE)
{
    protected override void decodeBody(ByteBuffer buffer) => readStatus(buffer);
}

/// <summary>Somebody's item, and of which kind it is.</summary>
public abstract class ItemKindNews(int notification) : ItemNews(notification)
{
    protected override void decodeBody(ByteBuffer buffer)
    {
        readItemOf(buffer);
        data.itemID = ItemSynData.KindOf(data.itemUniqueID);
    }
}

public sealed class ItemUseBroadCast() : ItemKindNews(Event.NET_ITEM_USE_PUB);
public sealed class ItemEnableBroadCast() : ItemKindNews(Event.NET_ITEM_ENABLE_PUB);

/// <summary>These boxes are full again.</summary>
public sealed class ItemRefreshBroadCast : LegacyMessage
{
    public int[] PropsBoxId = [];

    /// <summary>
    /// The argument is evaluated before the call, so the count is read first and sizes the array,
    /// and the numbers are then read into it. A count of 0 gives an empty array.
    /// </summary>
    protected override void decodeBody(ByteBuffer buffer) => buffer.GetIntArray(PropsBoxId = new int[buffer.GetUInt16()]);

    public override bool update()
    {
        // Listeners get the array of box numbers here, not an ItemSynData, which is why the class
        // does not derive from ItemNews.
        NotificationCenter.getInstance().notify(Event.NET_ITEM_REFRESH_PUB, PropsBoxId);
        return false;
    }
}
