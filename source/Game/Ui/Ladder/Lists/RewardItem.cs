/*
 * Fills one row of the reward table: a rank, with a background on odd ranks, and the awards for it
 * as one line of text.
 */
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Game;

/// <summary>A row that tells what a place of the ladder is paid.</summary>
public sealed class RewardItem
{
    readonly Node _trans, _bg;
    readonly Text _rank, _award;

    public RewardItem()
    {
        _trans = PrefabPool.Instance.getObject("UI/Prefab/MainScene/Ladder/AwardItem")!;
        (_rank, _award, _bg) = (_trans.Need("Rank")!.Get<Text>()!, _trans.Need("Award")!.Get<Text>()!, _trans.Need("BG")!);
    }

    public void setParent(Node parent) => UIHelper.setParent(_trans, parent);

    public void setRank(int num) => (_rank.text, _bg.Active) = ($"{num}", num % 2 == 1);

    /// <summary>
    /// An award of 5 named A and one of 1 named B read "A,5;B,1;", and an empty dictionary gives an
    /// empty text.
    /// </summary>
    public void setInfo(Dictionary<PropType, int> awards) => _award.text = string.Concat(awards.Select(static award => $"{nameOf(award.Key)},{award.Value};"));

    /// <summary>
    /// A type missing from the prop table is shown by its enum name.
    /// </summary>
    static string nameOf(PropType type) => DaoManager.Instance._propDao._propMap.TryGetValue(type, out var prop) ? prop._name : $"{type}";
}
