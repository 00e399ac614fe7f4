/*
 * Checks how pictures are packed, unpacked and held in memory. The first two tests send small
 * pictures through Texture.Decode, whole and forged; its second argument is a limit on size, by
 * which a 2×2 picture is refused at 1. The last one looks at how long Assets holds on to a texture
 * that it has loaded.
 */
using System.Runtime.CompilerServices;

namespace Overdrift.Tests;

public class TextureTests
{
    [Fact]
    public void Pictures_survive_their_files()
    {
        byte[] pixels = [255, 0, 0, 255, 0, 255, 0, 128, 0, 0, 255, 255, 9, 8, 7, 0];
        var picture = new Texture(2, 2, pixels);
        // PNG must return each byte, even the colour of the pixel whose alpha is 0. JPEG loses
        // detail, so only the height is compared there.
        Assert.Equal(pixels, Texture.Decode(picture.ToPng(), 2).Pixels);
        Assert.Equal(2, Texture.Decode(picture.ToJpeg(90), 2).Height);
        Assert.Throws<EngineException>(() => new Texture(2, 2).ToPng());
        Assert.Throws<InvalidDataException>(() => Texture.Decode(picture.ToPng(), 1));
    }

    /// <summary>Both would take gigabytes.</summary>
    [Fact]
    public void A_picture_that_announces_more_than_it_has_is_refused()
    {
        byte[] picture = new Texture(2, 2, new byte[16]).ToPng();
        // In a PNG the four bytes before a chunk's type are its length, highest byte first.
        // Setting the upper two to 7F FF announces about 2 GB.
        int data = picture.AsSpan().IndexOf("IDAT"u8);
        byte[] cut = [.. picture];
        (cut[data - 4], cut[data - 3]) = (0x7F, 0xFF);
        Assert.Throws<InvalidDataException>(() => Texture.Decode(cut, 2));

        using var bomb = new MemoryStream();
        // The packer must be closed before the length is read, because it writes its last bytes
        // then; true keeps the stream under it open. The megabyte of zeros packs small, yet a 2×2
        // picture of four bytes a pixel needs only 18 unpacked.
        using (var packer = new System.IO.Compression.ZLibStream(bomb, System.IO.Compression.CompressionLevel.Optimal, true)) packer.Write(new byte[1 << 20]);
        byte[] length = [(byte)(bomb.Length >> 24), (byte)(bomb.Length >> 16), (byte)(bomb.Length >> 8), (byte)bomb.Length];
        Assert.Throws<InvalidDataException>(() => Texture.Decode([.. picture[..(data - 4)], .. length, .. "IDAT"u8, .. bomb.ToArray(), 0, 0, 0, 0], 2));
    }

    /// <summary>Each weighs 8 MB, and another one comes with each track.</summary>
    [Fact]
    public void A_loading_picture_stays_as_long_as_somebody_shows_it()
    {
        // The game of another test may still show it.
        Assets.Clear();
        var (left, shown) = (Leave(1), Picture(2));
        GC.Collect();
        Assert.False(left.IsAlive);
        // Using shown after the collection also keeps it alive through it, so the same object must
        // come back.
        Assert.Same(shown, Picture(2));

        static Texture Picture(int track) => Assets.Load<Texture>($"UI/Texture/RaceScene/Loading/dezaZa_loading_{track}")!;
        // Kept out of line so that no reference to the texture lingers in the caller's frame,
        // where it would survive the collection.
        [MethodImpl(MethodImplOptions.NoInlining)]
        static WeakReference Leave(int track) => new(Picture(track));
    }
}
