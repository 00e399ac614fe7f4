using System.Numerics;

namespace Overdrift.Game;

/// <summary>The look of a tab in workshop and tuning: the open one is yellow, with dark writing.</summary>
static class GarageTab
{
    static readonly Vector4 dark = Colors.Hex(0x2A1600);

    public static void Show(Button tab, string atlas, string sprite, bool isOpen)
    {
        tab.Node.Get<Image>()!.Sprite = TextureAtlasManager.Instance.loadAtlasSprite(atlas, sprite);
        tab.Node.Need("Icon")!.Get<Image>()!.Color = tab.Node.Need("Text")!.Get<Text>()!.Color = isOpen ? dark : Vector4.One;
    }
}
