namespace Overdrift.Game;

/// <summary>A real drift on each track, photographed in the gallery's Posters: it fills the screen while something is loaded.</summary>
static class LoadingPictures
{
    /// <summary>Of the place to come.</summary>
    public static Texture? Of(byte mapId) => PrefabPool.Instance.getPrefab<Texture>($"UI/Texture/RaceScene/Loading/dezaZa_loading_{mapId}");

    /// <summary>Before any table is read: one of the career's first six.</summary>
    public static Texture? Any() => Of((byte)RandomUtil.getRandomInteger(1, 7));
}
