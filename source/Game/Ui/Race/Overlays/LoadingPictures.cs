namespace Overdrift.Game;

/// <summary>A real drift on each track, photographed in the gallery's Posters: it fills the screen while something is loaded.</summary>
static class LoadingPictures
{
    /// <summary>The career's, which every player meets.</summary>
    const int Usual = 6;

    /// <summary>Of the place to come; 0 = anywhere.</summary>
    public static Texture? Of(int mapId) => mapId == 0 ? Any() : PrefabPool.Instance.getPrefab<Texture>($"UI/Texture/RaceScene/Loading/dezaZa_loading_{mapId}");

    public static Texture? Any() => Of(RandomUtil.getRandomInteger(1, Usual + 1));
}
