/*
 * Fills one face's button from a single word, which names its sprite and is its caption, and a
 * click has the chat send that word's tag.
 */
namespace Overdrift.Game;

/// <summary>A face that is sent with one click.</summary>
public sealed class Expression(ChatAbout chat, string _expressionDes)
{
    public void init(Node face)
    {
        face.Need("PhotoImg")!.Get<Image>()!.Sprite = TextureAtlasManager.Instance.loadAtlasSprite(TextureAtlasManager.ATLAS_ROOM_VIEW_EXPRESSIONS, _expressionDes);
        face.Need("Text")!.Get<Text>()!.text = _expressionDes;
        UIHelper.addListener(face.Get<Button>()!, onClickExpreBtn);
    }

    void onClickExpreBtn() => chat.sendExpression(ExpressionTag.Of(_expressionDes));
}
