/*
 * Builds one picture-and-amount tile from a pooled prefab; LiveGirlView makes one for each prop of
 * a gift, then calls setParent and setPosition to place it in the row.
 */
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Game;

/// <summary>One thing of the day's gift: its picture and how many.</summary>
sealed class LiveGirlProp
{
    readonly Node _root;

    public LiveGirlProp(PropType type, int num)
    {
        _root = PrefabPool.Instance.getObject("UI/Prefab/MainScene/Main/GirlDailyProp")!;
        _root.GetBelow<Image>()!.Sprite = BusinessManager.Instance._userBiz.getSprite(type);
        _root.GetBelow<Text>()!.text = Amount.Times(num);
    }

    public void setParent(Node node) => UIHelper.setParent(_root, node);
    public void setPosition(int x, int y) => _root.LocalPosition = new(x, y, 0);
}
