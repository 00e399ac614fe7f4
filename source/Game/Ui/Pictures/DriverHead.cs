namespace Overdrift.Game;

/// <summary>The drivers' faces as the ladder shows them.</summary>
static class DriverHead
{
    public static Sprite? Of(int role) => TextureAtlasManager.Instance.loadAtlasSprite(TextureAtlasManager.ATLAS_LADDER_PATH, $"duoRen_mingXingTouXiang{role + 1}.png");
}
