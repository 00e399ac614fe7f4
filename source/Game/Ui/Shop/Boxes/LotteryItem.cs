/*
 * Builds the card of one part from a prefab, with the picture, offset and scale that the part's
 * data gives, and hangs it in the pool at the given place. The cards start in colour; setGray()
 * marks one as won, and nothing here turns it back.
 */
using System.Numerics;

namespace Overdrift.Game;

/// <summary>A part that the box may hold; grey with a mark once it was won.</summary>
sealed class LotteryItem
{
    readonly Node _index;
    readonly Image _bg, _mod;

    public LotteryItem(ModData data, Vector3 place, Node pool)
    {
        _data = data;
        var card = PrefabPool.Instance.getObject("UI/Prefab/MainScene/Garage/LotteryItem")!;
        UIHelper.setParent(card, pool);
        card.LocalPosition = place;
        (_index, _bg, _mod) = (card.Need("LotteryItem/Index")!, card.Need("LotteryItem/BG")!.Get<Image>()!, card.Need("LotteryItem/BG/Mod")!.Get<Image>()!);
        _mod.Sprite = TextureAtlasManager.Instance.loadAtlasSprite(TextureAtlasManager.ATLAS_GARAGE_UI_PATH_MOD, data._iconName + ".png");
        _mod.Node.LocalPosition = data._lotteryPosition;
        // Only X and Y of the data's scale count; depth stays 1.
        _mod.Node.LocalScale = data._lotteryScale with { Z = 1 };
    }

    public ModData _data { get; }

    public void setGray()
    {
        _bg.Grey = _mod.Grey = true;
        _index.Active = true;
    }
}
