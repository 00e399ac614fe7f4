/*
 * Shows one gift's icon and text; SignInView hides its cells first and then refreshes as many as
 * the day has gifts.
 */
namespace Overdrift.Game;

/// <summary>One of the chosen day's two gifts of money.</summary>
public sealed class SignInAwardCell(Node root)
{
    readonly Image _icon = root.Need("Icon")!.Get<Image>()!;
    readonly Text _prize = root.Need("Prize")!.Get<Text>()!;

    public void refresh(string description, UserConstant.PropType type)
    {
        _prize.text = description;
        _icon.Sprite = BusinessManager.Instance._userBiz.getSprite(type);
        root.Active = true;
    }

    public void hide() => root.Active = false;
}
