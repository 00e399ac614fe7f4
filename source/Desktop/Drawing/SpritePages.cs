using Silk.NET.OpenGL;

namespace Overdrift.Desktop;

/// <summary>The graphics card's copies of the sprites' pages. They come a few rows a picture, so that no new screen waits for one.</summary>
sealed class SpritePages
{
    const int RowsAtOnce = 128;

    static GL Gl => Gpu.Gl;

    readonly Dictionary<SpritePage, uint> ready = [];
    SpritePage? coming;
    uint comingId;
    byte[] pixels = [];
    int rows;

    /// <summary>The texture's id; what is still missing of it comes now.</summary>
    public uint IdOf(SpritePage page)
    {
        if (ready.TryGetValue(page, out uint id)) return id;
        if (coming != null && coming != page) Bring(coming.Height);
        if (coming == null) Begin(page);
        Bring(page.Height);
        return ready[page];
    }

    /// <summary>Once a picture. The first page that a player sees comes first: only it keeps him from his first picture.</summary>
    public void BringAhead()
    {
        if (coming == null)
        {
            if (ready.Count == 0 || ready.Count == Sprites.Pages.Count) return;
            for (int i = 0; i < Sprites.Pages.Count && coming == null; i++)
                if (Sprites.Pages[i] is { IsAtHand: true } page && !ready.ContainsKey(page)) Begin(page);
            if (coming == null) return;
        }
        Bring(RowsAtOnce);
    }

    unsafe void Begin(SpritePage page)
    {
        (coming, comingId, pixels, rows) = (page, Gl.GenTexture(), page.Read(), 0);
        Gpu.Bind(Shader.Picture, TextureTarget.Texture2D, comingId);
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMaxLevel, SpritePage.Halvings);
        GlTexture.Filter(TextureTarget.Texture2D, GLEnum.LinearMipmapLinear, GLEnum.ClampToEdge);
        Gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)page.Width, (uint)page.Height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, null);
    }

    unsafe void Bring(int most)
    {
        var page = coming!;
        int count = Math.Min(most, page.Height - rows);
        Gpu.Bind(Shader.Picture, TextureTarget.Texture2D, comingId);
        fixed (byte* first = &pixels[rows * page.Width * 4])
            Gl.TexSubImage2D(TextureTarget.Texture2D, 0, 0, rows, (uint)page.Width, (uint)count, PixelFormat.Rgba, PixelType.UnsignedByte, first);
        rows += count;
        if (rows < page.Height) return;

        Gl.GenerateMipmap(TextureTarget.Texture2D);
        ready[page] = comingId;
        (coming, pixels) = (null, []);
    }
}
