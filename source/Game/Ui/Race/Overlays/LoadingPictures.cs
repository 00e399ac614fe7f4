namespace Overdrift.Game;

/// <summary>Real drifts, photographed in the gallery's Posters: any of them fills the screen while something is loaded.</summary>
static class LoadingPictures
{
    const int Count = 6;

    public static Texture? Any() =>
        PrefabPool.Instance.getPrefab<Texture>($"UI/Texture/RaceScene/Loading/dezaZa_loading_{RandomUtil.getRandomInteger(1, Count + 1)}");
}
