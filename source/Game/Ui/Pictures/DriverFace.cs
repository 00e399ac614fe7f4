namespace Overdrift.Game;

/// <summary>A driver has the same face in the list of places and in reports of hits: the own picture, or that of the profile.</summary>
public static class DriverFace
{
    public static Sprite? Of(CarInfo car)
    {
        if (!string.IsNullOrEmpty(car._headUrl) && BusinessManager.Instance._roomBiz.getHeadInMemory(car._headUrl) is { } own) return own;
        return Row(car._headId) is { } head ? Sprites.Find(Path.ChangeExtension(head._racePictureName, null)) : null;
    }

    internal static HeadData? Row(int id) => DaoManager.Instance._userDao._head.Find(row => row._id == id);
}
