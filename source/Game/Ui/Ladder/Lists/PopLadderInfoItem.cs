/*
 * Fills one row of last season's winners: rank, name and the first award with its picture. The
 * rank comes from the row's position in the list, so the list must already be in order of rank.
 */
namespace Overdrift.Game;

/// <summary>Who won what in the last season: one winner.</summary>
public sealed class PopLadderInfoItem : ScrollViewItem<PopLadderInfoScroll, LadderAwardInfo, PopLadderInfoItem>
{
    /// <summary>Places in gold.</summary>
    const int Medals = 3;
    const uint Gold = 0xFFC332, White = 0xFFFFFF;

    readonly Text _rank, _name, _items;
    readonly Image _image;
    readonly Node _bg;

    public PopLadderInfoItem(PopLadderInfoScroll list) : base(list, list._scrollViewBase, "UI/Prefab/MainScene/Ladder/LadderInfoItem")
    {
        var row = obj!.Node;
        (_rank, _name, _items) = (row.Need("Rank")!.Get<Text>()!, row.Need("Name")!.Get<Text>()!, row.Need("Info")!.Get<Text>()!);
        (_image, _bg) = (row.Need("Image")!.Get<Image>()!, row.Need("BG")!);
    }

    public override void SetInfor()
    {
        base.SetInfor();
        // Every second row has a background, starting with the first (index 0).
        _bg.Active = GetByID % 2 == 0;
        // The index counts from 0, the rank from 1.
        _rank.text = $"{GetByID + 1}";
        _name.text = Text.Plain(currentInfor._name);
        // The first award says enough.
        if (Goods.TryRead(currentInfor._items.Split(';')[0], ':', out var type, out _) && DaoManager.Instance._propDao._propMap.TryGetValue(type, out var prop))
            (_items.text, _image.Sprite) = (prop._name, BusinessManager.Instance._userBiz.getSprite(type));
        // Index 0 to 2, so ranks 1 to 3 are gold and rank 4 is the first white one. It is set both
        // ways because a row can be filled again.
        _rank.Color = Colors.Hex(GetByID < Medals ? Gold : White);
    }
}
