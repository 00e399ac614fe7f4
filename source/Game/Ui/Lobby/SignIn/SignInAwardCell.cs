namespace Overdrift.Game;

/// <summary>One of the chosen day's two gifts of money.</summary>
public sealed class SignInAwardCell(Node root)
{
    readonly Image _icon = root.Need("Icon")!.Get<Image>()!;
    readonly Text _prize = root.Need("Prize")!.Get<Text>()!;

    public void refresh(string description, UserConstant.PropType type)
    {
        _prize.text = description;
        _icon.Sprite = TextureAtlasManager.Instance.loadAtlasSprite(TextureAtlasManager.PROP_PATH, DaoManager.Instance._propDao._propMap[type]._icon);
        root.Active = true;
    }

    public void hide() => root.Active = false;
}
