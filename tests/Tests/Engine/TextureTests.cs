namespace Overdrift.Tests;

public class TextureTests
{
    [Fact]
    public void Pictures_survive_their_files()
    {
        byte[] pixels = [255, 0, 0, 255, 0, 255, 0, 128, 0, 0, 255, 255, 9, 8, 7, 0];
        var picture = new Texture(2, 2, pixels);
        Assert.Equal(pixels, Texture.Decode(picture.ToPng(), 2).Pixels);
        Assert.Equal(2, Texture.Decode(picture.ToJpeg(90), 2).Height);
        Assert.Throws<EngineException>(() => new Texture(2, 2).ToPng());
        Assert.Throws<InvalidDataException>(() => Texture.Decode(picture.ToPng(), 1));
    }
}
