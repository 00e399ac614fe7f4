namespace Overdrift.Game;

/// <summary>A driver has the same face in the list of places and in reports of hits: the own picture, or that of the profile.</summary>
public static class DriverFace
{
    public static Sprite? Of(CarInfo car)
    {
        if (!string.IsNullOrEmpty(car._headUrl) && BusinessManager.Instance._roomBiz.getHeadInMemory(car._headUrl) is { } own) return own;
        return DaoManager.Instance._userDao._head.Find(row => row._id == car._headId) is { } head ? Sprites.Find(Path.ChangeExtension(head._racePictureName, null)) : null;
    }

    /// <summary>Whoever has none gets one that nobody else in this race has, and keeps it.</summary>
    public static void Choose(CarInfo car, List<CarInfo> others)
    {
        var heads = DaoManager.Instance._userDao._head;
        if (heads.Exists(row => row._id == car._headId)) return;
        if (heads.Find(row => !others.Exists(other => other._headId == row._id)) is { } free) car._headId = free._id;
    }
}
