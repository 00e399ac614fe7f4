namespace Overdrift.Game;

/// <summary>A player's picture: each <see cref="PlayerHead"/> that waits for it finds it among the room's.</summary>
public sealed class GetHeadRequest(string url) : DownLoadRequest(url)
{
    const int MostBytes = 2 << 20, MostSide = 1024;

    public override WebRequest getWWW() => WebRequest.Get(url, MostBytes);

    public override void update(WebRequest www)
        => EntityManager.Instance._roomEntity.heads.TryAdd(url, Sprite.Whole(url, Texture.Decode(www.Bytes, MostSide)));
}
