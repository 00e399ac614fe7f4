/*
 * Fetches one picture, decodes it, stores it under its address and tells the views. The resource
 * bar hears of it only when the address is the player's own.
 */
namespace Overdrift.Game;

/// <summary>A player's picture: each <see cref="PlayerHead"/> that waits for it finds it among the room's.</summary>
public sealed class GetHeadRequest(string url) : DownLoadRequest(url)
{
    /// <summary>
    /// 2 &lt;&lt; 20 is 2 MiB for the transfer; the side limit goes to the decoder.
    /// </summary>
    const int MostBytes = 2 << 20, MostSide = 1024;

    public override WebRequest getWWW() => WebRequest.Get(url, MostBytes);

    public override void update(WebRequest www)
    {
        var head = Sprite.Whole(url, Texture.Decode(www.Bytes, MostSide));
        // A picture already stored under this address stays; the events below still carry the new
        // one.
        EntityManager.Instance._roomEntity.heads.TryAdd(url, head);
        if (url == EntityManager.Instance._userEntity.headURL) EventCenter.Instance.send(ViewConstant.ViewId.RESOURCE_BAR, ViewEventConstant.RES_BAR_GET_HEAD, (EventDataKey.HEAD, head));
        EventCenter.Instance.send(ViewConstant.ViewId.ROOM_VIEW, ViewEventConstant.PUT_HEAD_SPRITE_TO_ROOM_VIWE, (EventDataKey.PLAYER_HEAD, head));
    }
}
